// Tests the messages about mistakes in the panel of a puzzle.
#include "minigames/ToyTest.h"

#include "support/Examples.h"

namespace {
// One way to spoil a panel: `text` is exchanged for `replacement` in the XML of `board`, and
// `line` is the start of the message expected for it. Choose a text that occurs in the panel, or
// nothing is spoiled. An empty replacement removes the text, as where controller_heat loses its
// animation.
struct Mistake {
    mgBase* (*make)();
    const char* board;
    const char* text;
    const char* replacement;
    const char* line;
};

// Gives the puzzle classes one function type, so that a table can hold them.
template <class Puzzle>
mgBase* Make()
{
    return new Puzzle;
}

// clang-format off
const Mistake MISTAKES[] = {
    {Make<ToyMechanism>, "mechanism", R"(animation="toy_slide")", "", "controller_heat has no animation"},
    {Make<ToyMechanism>, "mechanism", R"("RightValue" type="INT" val="75")", R"("RightValue" type="FLOAT" val="75")",
     "controller_heat has an attribute RightValue that isn't of the type INT"},
    {Make<ToyTracks>, "tracks", "target_slot", "goal", "dummy_red has no text attribute target_slot"},
    {Make<ToyTracks>, "tracks", R"(easy" val="slot_west")", R"(easy" val="slot_cross")", "dummy_red can't be placed on its start_slot_easy"},
    {Make<ToyTracks>, "tracks", R"(val="slot_cross")", R"(val="slot_gone")", "slot_west has an unknown slot in next_slot_1"},
    {Make<ToyBoxes>, "boxes", R"("FLOAT")", R"("INT")", "grid_1 has an attribute CellSizeX that isn't of the type FLOAT"},
    {Make<ToyBoxes>, "boxes", R"(val="60")", R"(val="0")", "grid_1 can't be divided into cells"},
    {Make<mgPlaceItemOnGrid>, "rails", R"(x="100" y="160")", R"(x="900" y="160")", "item_bridge isn't on a free cell"},
    {Make<ToyBlocks>, "blocks", "game_area", "field", "the panel has no node game_area"},
    {Make<ToyBlocks>, "blocks", R"(toy_box" x="400" y="200")", R"(toy_box" x="400" y="260")", "block_stone lies outside game_area or on"},
    {Make<ToyPipes>, "pipes", R"("PointX1" type="INT" val="2")", R"("PointX1" type="INT" val="3")", "grid_board has its point 1 outside"},
    {Make<ToyPipes>, "pipes", R"("CellX" type="INT" val="2")", R"("CellX" type="INT" val="3")", "item_21 has a CellX and CellY that aren't a free cell"},
    {Make<mgRotateParts>, "pose", "TargetAngle", "Angle", "item_arm has no INT attribute TargetAngle"},
    {Make<mgRotateParts>, "pose", R"(val="60")", R"(val="50")", "item_arm can't be turned to its TargetAngle"},
    {Make<ToyEmblems>, "emblems", R"(val="item_3")", R"(val="item_2")", "place_2 has an InitialItem that isn't a free item"},
    {Make<mgFindDifference>, "differences", "click_zone_1", "zone_1", "click_zone_1 doesn't appear exactly twice in Stage1"},
    {Make<ToyLock>, "lock", R"(val="3")", R"(val="10")", "the panel has a CodeLength that isn't between 1 and 9"},
    {Make<ToyLock>, "lock", R"(val="21")", R"(val="1021")", "the panel has a ControlValue that is longer"},
    {Make<mgSelectPairs>, "pairs", R"(val="item_key")", R"(val="item_cap")", "place_5 has an ItemName that isn't a free item"},
    {Make<mgPaint>, "paint", "true_blue_2", "true_blue_4", "white_2 has no true_* with the same number"},
    {Make<mgHatching>, "rubbing", "zone_cover", "zone", "the panel has no node zone_cover"},
};
// clang-format on
} // namespace

TEST_F(ToyTest, AMistakeInAPanelIsLoggedOnceWithItsNode)
{
    for (const Mistake& mistake : MISTAKES) {
        // The list of mistakes grows with each round of the loop, so only the lines after this
        // index belong to the current panel.
        const std::size_t before = GetMistakes().size();
        const std::string board = ChangeBoard(mistake.board, mistake.text, mistake.replacement);
        OpenToy(*mistake.make(), board);
        // Lets some frames pass, so that a message repeated in each frame would show up as extra
        // lines.
        RunSeconds(0.1f);
        // A puzzle that can't be set up must not count as solved, for example because it has no
        // pieces to place.
        EXPECT_FALSE(IsDone()) << mistake.line;
        // Closed before the lines are read, so that messages written while closing are counted
        // too.
        CloseLevel();
        const std::vector<std::string> lines = GetMistakes();
        // ElementsAre with a single matcher demands exactly one new line. Only its start is
        // compared, so the message may continue after the text in the table.
        EXPECT_THAT(std::vector(lines.begin() + before, lines.end()),
                    ElementsAre(testing::StartsWith("Puzzle Toys_" + board + ": " + mistake.line)));
    }
}

TEST_F(ToyTest, TheExampleOfThePageOnPuzzlesCanBeSolved)
{
    const std::vector<std::string> examples = GetExamples("Panel", "puzzles.md");
    // Stops here if the page has no example, since examples[0] would then be read outside the
    // vector. A second example fails as well, because it would go untested.
    ASSERT_EQ(examples.size(), 1u);
    LoadXml(examples[0]);
    // Uses mgPuzzle itself and not a toy, so the example has to work without the help of a
    // subclass.
    OpenLevel<mgPuzzle>("plate", "Attic");
    // If the puzzle were solved from the start, the check after SolveJigsaw would prove nothing.
    ASSERT_FALSE(IsDone());
    SolveJigsaw();
    EXPECT_TRUE(IsDone());
    EXPECT_THAT(GetMistakes(), IsEmpty());
}
