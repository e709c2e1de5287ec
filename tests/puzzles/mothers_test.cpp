// Tests the puzzles of the old house with simple boards.
#include "game/Cursors.h"
#include "puzzles/MothersSolvers.h"
#include "scene/particles/ParticleEmitter.h"
#include "scene/sprites/Sprite.h"
#include "shell/bar/krGamePlayMenu.h"

namespace {
constexpr int ALL_MOVES = 60;

// Starts the game at the table of the old house and gives the tests short commands to enter a
// puzzle, leave it and read the saved game. The moves that solve a puzzle come from
// MothersSolvers.
class MothersPuzzleTest : public MothersSolvers<ShellTest>
{
protected:
    void SetUp() override { Start({}); }
    void Start(const Settings& settings)
    {
        StartShell(settings);
        SkipIntroduction();
        GoTo("Table", "Mothers");
    }
    // Puts the item into the inventory before the puzzle opens, so that the puzzle finds it there
    // from the start. Without an item the inventory stays as it is, which suits a second visit.
    void Open(const std::string& puzzle, const char* item = nullptr)
    {
        if (item)
            advInventory::Instance().AddItem(item, false);
        GoToPuzzle(puzzle, "Mothers");
    }
    // Opens the puzzle, and hides the remark that it shows at first. Otherwise, this remark could be taken
    // for the answer to a click.
    void OpenAndListen(const std::string& puzzle, const char* item = nullptr)
    {
        Open(puzzle, item);
        EXPECT_TRUE(Level().GetTutorialTextPanel()) << puzzle << " doesn't say which item is missing";
        Level().HideTutorialText();
        // Hiding takes time because the remark fades, so the test waits until that is over. A
        // failed ASSERT only ends this function, and the calling test goes on.
        ASSERT_TRUE(RunUntil([] { return !Level().IsTutorialTextFading(); }));
    }
    void Leave()
    {
        ClickOn("zone_goto_Table");
        ASSERT_TRUE(ArrivesIn("Table"));
    }
    // Takes the name without its prefix: "Table" waits for the place "Mothers_Table". Puzzles are
    // places too, so "Junk" also works.
    bool ArrivesIn(const std::string& room)
    {
        return RunUntil([&] { return GetPlace() == "Mothers_" + room && IsFree(); }, 20);
    }
    static bool IsSet(const char* flag) { return Profile::Instance().GetChapterInt(flag, "Mothers") > 0; }
    // Sets only the saved flag that a solved music box leaves, without playing that puzzle. The
    // portraits can't be moved before it is set.
    static void HearMusicBox()
    {
        Profile::Instance().SetChapterInt("mothers_musicbox_finished", 1, "Mothers");
    }
    static bool IsShown(const char* node) { return Node(node)->IsVisible(); }
};

// Draws the frames, because frame animations only advance while they are drawn.
class DrawnMothersPuzzleTest : public MothersPuzzleTest
{
    void SetUp() override { Start({.pictures = true}); }
};

// One row describes a puzzle for the tests that run with each of them. A null in needs or gives
// means that the puzzle takes or yields no item.
struct Puzzle {
    const char* name;
    void (MothersSolvers<ShellTest>::*solve)(int);
    const char* needs;
    const char* gives;
    const char* finished;
    const char* leadsTo;
    // How many moves the puzzle still needs after the player has made two, left and come back. 0 if the
    // puzzle starts again from the beginning.
    int movesLeft;
};
using Solvers = MothersSolvers<ShellTest>;
// For example, Painting is won by one more move after the first two, while Junk needs two more.
// MusicBox and PaintingsOrder have 0, because they don't keep the moves of an earlier visit.
const Puzzle PUZZLES[] = {
    {"Junk", &Solvers::SolveJunk, nullptr, "Mothers_Crowbar", "Mothers_crowbar_found", "2nd_Floor", 2},
    {"Boxes", &Solvers::SolveBoxes, nullptr, "Mothers_PostalEmblem", "mothers_boxes_finished", "Kitchen", 2},
    {"Painting", &Solvers::SolvePainting, "Mothers_GreenPaint", "Mothers_Painting",
     "mothers_painting_finished", "Atelier", 1},
    {"Railroad", &Solvers::SolveRailroad, "Mothers_RailroadPiece", nullptr, "mothers_railroad_finished",
     "Play-Room", 2},
    {"MusicBox", &Solvers::SolveMusicBox, "Mothers_MusicBoxKey", nullptr, "mothers_musicbox_finished",
     "Grandmother", 0},
    {"AtomicMemory", &Solvers::SolveAtomicMemory, "Mothers_Game_Handle", nullptr, "safe_lock_code_found",
     "Mother", 2},
    {"Pairs", &Solvers::SolvePairs, nullptr, "Mothers_Oil", "Mothers_pairs_finished", "Bathroom", 2},
    {"PaintingsOrder", &Solvers::SolvePaintingsOrder, "Mothers_RepairedFrame", nullptr,
     "mothers_paintings_order_finished", "Atelier", 0},
};

class EachMothersPuzzleTest : public MothersPuzzleTest, public testing::WithParamInterface<Puzzle>
{
protected:
    void SetUp() override
    {
        MothersPuzzleTest::SetUp();
        // The portraits stay fixed until the music box has been heard, so without the flag their
        // solver couldn't move them.
        if (GetParam().solve == &Solvers::SolvePaintingsOrder)
            HearMusicBox();
    }
    void Solve(int moves) { (this->*GetParam().solve)(moves); }
    // Waits for the room first, because the way back from a won puzzle takes time. The item count
    // also shows that the needed item was used up: Painting takes the green paint and gives a
    // picture, so exactly 1 item may remain, and Railroad must leave 0.
    void ExpectTheWin()
    {
        const Puzzle& puzzle = GetParam();
        EXPECT_TRUE(ArrivesIn(puzzle.leadsTo));
        EXPECT_TRUE(IsSet(puzzle.finished));
        EXPECT_EQ(advInventory::Instance().GetItemCount(), puzzle.gives ? 1 : 0);
        EXPECT_TRUE(!puzzle.gives || advInventory::Instance().IsItemComplete(puzzle.gives));
        EXPECT_FALSE(HasLogged("Null ptr"));
        EXPECT_FALSE(HasLogged("Puzzle Mothers_"));
        EXPECT_FALSE(FindPanel("Main_Mothers_Music*") || FindPanel("Main_Mothers_atomic*"));
    }
};
INSTANTIATE_TEST_SUITE_P(All, EachMothersPuzzleTest, testing::ValuesIn(PUZZLES),
                         [](const auto& each) { return std::string(each.param.name); });
} // namespace

TEST_P(EachMothersPuzzleTest, CanBeLeftUnfinishedAndSolvedLater)
{
    Open(GetParam().name, GetParam().needs);
    Solve(2);
    WaitUntilFree();
    ASSERT_FALSE(Level().IsWon());
    Leave();
    // No item is given this time. Whether the first visit used it or left it in the inventory,
    // that state must have survived the way to the table and back.
    Open(GetParam().name);
    Solve(GetParam().movesLeft > 0 ? GetParam().movesLeft : ALL_MOVES);
    ExpectTheWin();
}

TEST_P(EachMothersPuzzleTest, IsSkippedOnlyWithItsItem)
{
    Open(GetParam().name);
    if (GetParam().needs) {
        EXPECT_FALSE(Level().Skip());
        Leave();
        Open(GetParam().name, GetParam().needs);
    }
    ASSERT_TRUE(Level().Skip());
    // In AtomicMemory, skipping only opens the box. The puzzle counts as finished when the clue
    // inside is taken.
    if (Node("clue_08"))
        ClickOn("clue_08");
    ExpectTheWin();
}

TEST_P(EachMothersPuzzleTest, CanBeReplayedWithoutChangingTheSavedGame)
{
    // A replay begins without the needed item and still has to be solvable. It ends at a panel
    // instead of in a room, and a prize such as the oil from Pairs mustn't reach the inventory.
    Game().StartMinigame(GetParam().name, "Mothers", false, false, true);
    ASSERT_TRUE(ArrivesIn(GetParam().name));
    WaitUntilFree();
    Solve(ALL_MOVES);
    ASSERT_TRUE(WaitForPanel("Dairy_Puzzles_HO"));
    EXPECT_FALSE(IsSet(GetParam().finished));
    EXPECT_EQ(advInventory::Instance().GetItemCount(), 0);
}

TEST_F(MothersPuzzleTest, APieceInHandReturnsToItsPlaceWhenThePlayerLeaves)
{
    // These are the pieces that the test picks up. For Railroad it is a pile whose text is the
    // number of its rails, so a rail lost from the hand would show as a smaller number.
    const struct {
        const char* puzzle;
        const char* needs;
        const char* piece;
    } cases[] = {{"Junk", nullptr, "item_*"},
                 {"Boxes", nullptr, "item_*"},
                 {"Railroad", nullptr, "zone_reils_2"},
                 {"Painting", "Mothers_GreenPaint", "brush1"}};
    for (const auto& [puzzle, needs, piece] : cases) {
        SCOPED_TRACE(puzzle);
        Open(puzzle, needs);
        // Only Painting gets here. Its brush is hidden until the paint has been put in its place.
        if (needs)
            UseItem(needs, "zone_set_paint_green");
        RunSeconds(1);
        const math::vector2 place = Middle(Node(piece));
        const std::u16string count = Node(piece)->GetText();
        ClickOn(piece);
        ASSERT_TRUE(Level().GetRunningDrag());
        Leave();
        Open(puzzle);
        EXPECT_LT((Middle(Node(piece)) - place).Length(), 1);
        EXPECT_EQ(Node(piece)->GetText(), count);
    }
}

TEST_F(MothersPuzzleTest, ThePictureCannotBePaintedUntilThePaintIsThere)
{
    OpenAndListen("Painting");
    EXPECT_FALSE(IsShown("brush1") || IsShown("true_red_1") || IsShown("paint_green"));
    EXPECT_EQ(Read("Percent"), "0%");
    Grab("brush1");
    EXPECT_FALSE(Level().GetRunningDrag());
    Release();
    ClickOn("zone_hint_molbert");
    EXPECT_TRUE(Level().GetTutorialTextPanel());
}

TEST_F(MothersPuzzleTest, TheFinishedPictureShowsNoRemarkAboutMissingColours)
{
    Open("Painting", "Mothers_GreenPaint");
    SolvePainting(ALL_MOVES);
    ASSERT_TRUE(Level().IsWon());
    Level().HideTutorialText();
    ClickOn("zone_hint_molbert");
    EXPECT_FALSE(Level().GetTutorialTextPanel());
}

TEST_F(MothersPuzzleTest, APileShowsItsNumberOfRailsAndTheMissingRailCanBeTheLast)
{
    Open("Railroad", "Mothers_RailroadPiece");
    EXPECT_TRUE(Level().GetTutorialTextPanel()) << "no remark says that a rail is missing";
    EXPECT_EQ(Read("zone_reils_1"), "1");
    // The blocker accepts no rail. The only rail of this pile is then on its way back, so the pile
    // is hidden at first, and a second later it shows 1 again.
    DragTo("zone_reils_1", "blocker_1");
    EXPECT_FALSE(IsShown("zone_reils_1"));
    RunSeconds(1);
    EXPECT_EQ(Read("zone_reils_1"), "1");

    // These three rails leave a single gap. The rail from the inventory closes it, so the win has
    // to be noticed for an item as well as for a rail from a pile.
    DragTo("zone_reils_1", GetCell(0, 0));
    DragTo("zone_reils_2", GetCell(2, 0));
    DragTo("zone_reils_2", GetCell(2, 1));
    ASSERT_FALSE(Level().IsWon());
    UseItem("Mothers_RailroadPiece", GetCell(1, 0));
    EXPECT_TRUE(IsSet("mothers_railroad_finished"));
}

TEST_F(MothersPuzzleTest, ARailSparklesWhereItIsRight)
{
    Open("Railroad");
    const auto sparkles = [] { return Level().GetGamePanel()->FindChild<ParticleEmitter>("*") != nullptr; };
    DragTo("zone_reils_2", GetCell(0, 1));
    EXPECT_FALSE(sparkles());
    DragTo("zone_reils_2", GetCell(2, 1));
    EXPECT_TRUE(sparkles());
    RunSeconds(2);
    EXPECT_FALSE(sparkles());
}

TEST_F(MothersPuzzleTest, SkippingTheMusicBoxWhileItOpensPreventsItsMelody)
{
    OpenAndListen("MusicBox", "Mothers_MusicBoxKey");
    UseItem("Mothers_MusicBoxKey", "zone_box");
    // item_Blue appears while the box opens, when the melody is still to come. The skip falls into
    // this gap, and the 2.5 seconds afterwards give a melody that wasn't cancelled time to begin.
    ASSERT_TRUE(RunUntil([] { return IsShown("item_Blue"); }));
    Level().Skip();
    RunSeconds(2.5f);
    EXPECT_TRUE(Level().IsInputLocked());
    EXPECT_FALSE(IsShown("instruction_bar"));
    EXPECT_EQ(Node("3_1.png")->GetSprite(5)->GetColor(), 0xFFFFFFFF);
}

TEST_F(MothersPuzzleTest, ASkippedMusicBoxShowsItsKnightsAtAnyMoment)
{
    // Seconds since the key was inserted. Below 0 if the player hasn't inserted it.
    for (const float seconds : {-1.0f, 0.2f, 1.5f, 3.2f, 3.7f}) {
        SCOPED_TRACE(seconds);
        // The five rounds share one saved game. These flags are put back so that each round finds
        // a closed box that hasn't been won.
        Profile::Instance().SetChapterInt("Music_box_opened", 0, "Mothers");
        Profile::Instance().SetChapterInt("mothers_musicbox_finished", 0, "Mothers");
        Profile::Instance().SetLocalInt("box_opened", 0, "Mothers_MusicBox");
        Open("MusicBox", "Mothers_MusicBoxKey");
        if (seconds > 0) {
            UseItem("Mothers_MusicBoxKey", "zone_box");
            RunSeconds(seconds);
        }
        Level().Skip();
        // Looks twice, one and two seconds after the skip, because a step of the opening that was
        // already on its way could undo the final picture later.
        for (int moment = 0; moment < 2; ++moment) {
            RunSeconds(1);
            EXPECT_TRUE(IsShown("bg_cover_open") && IsShown("bg_key") && IsShown("end_blue"));
            EXPECT_FALSE(IsShown("bg_cover_close") || IsShown("begin_blue") || IsShown("item_Blue"));
            EXPECT_FALSE(FindPanel("Main_Mothers_Music Box_Mothers*"));
        }
        ASSERT_TRUE(ArrivesIn("Grandmother"));
    }
}

TEST_F(MothersPuzzleTest, TheMusicBoxShowsItsDanceAgainWhenTheKeyIsTouched)
{
    OpenAndListen("MusicBox", "Mothers_MusicBoxKey");
    UseItem("Mothers_MusicBoxKey", "zone_box");
    // A knight that dances is hidden at its usual place, so a dance is running as long as one
    // item_* node is invisible.
    const auto isAway = [](const Model* knight) { return !knight->IsVisible(); };
    const auto dances = [&] { return std::ranges::any_of(Nodes("item_*"), isAway); };
    ASSERT_TRUE(RunUntil([] { return IsShown("instruction_bar"); }));
    // Waits for the first dance to begin and then to end. The three quiet seconds after it show
    // that the puzzle doesn't repeat the dance by itself, so the next one must come from the key.
    ASSERT_TRUE(RunUntil(dances) && RunUntil([&] { return !dances() && !Level().IsInputLocked(); }));
    RunSeconds(3);
    ASSERT_FALSE(dances());
    ClickOn("bg_key");
    EXPECT_TRUE(RunUntil(dances, 2));
}

TEST_F(MothersPuzzleTest, EachKnightCountsOnceHoweverQuicklyTheDanceIsRepeated)
{
    OpenAndListen("MusicBox", "Mothers_MusicBoxKey");
    UseItem("Mothers_MusicBoxKey", "zone_box");
    // Ignore this phrase, because the test may have missed its beginning.
    WatchDance();
    ClickOn("bg_key");
    for (const auto& [length, pause] : {std::pair(1u, 0.f), {2u, 0.f}, {1u, 0.f}, {2u, 0.3f}, {3u, 0.8f}}) {
        const std::vector<Model*> phrase = WatchDance();
        ASSERT_EQ(phrase.size(), length);
        for (Model* knight : phrase) {
            // The second press comes right after the first click. If it counted, then in a phrase
            // of two knights the first would also be taken for the second, and the puzzle would
            // report a mistake.
            ClickOn(knight);
            PressAgain();
            Release();
            RunSeconds(pause);
        }
        EXPECT_FALSE(Level().GetTutorialTextPanel())
            << "the puzzle reports a mistake, but every click was right";
    }
}

TEST_F(MothersPuzzleTest, TheDancesDoNotCountAsSolveTime)
{
    Game().SetGameDifficulty(krGameManager::EXPERT);
    Open("MusicBox", "Mothers_MusicBoxKey");
    UseItem("Mothers_MusicBoxKey", "zone_box");
    // Each round watches a phrase and repeats it. HasFailure ends the loop when a check has
    // failed, since the win might then never come.
    while (!Level().IsWon() && !HasFailure()) {
        const std::vector<Model*> phrase = WatchDance();
        ASSERT_FALSE(phrase.empty());
        // The player needs some time to find the first knight.
        RunSeconds(0.5f);
        for (Model* knight : phrase) {
            ClickOn(knight);
            RunSeconds(0.4f);
        }
    }
    // The level time includes the dances and the solve time leaves them out, so the same game
    // gives a large number for one and a small number for the other.
    EXPECT_GT(Level().GetLevelTime(), 120);
    EXPECT_LT(Level().GetSolveTime(), 60);
}

TEST_F(MothersPuzzleTest, ACardThatHasJustBeenSeenCanBeTheFirstOfTheNextPair)
{
    Open("AtomicMemory", "Mothers_Game_Handle");
    // With 0 moves the solver only prepares the box, which includes fitting the handle.
    SolveAtomicMemory(0);
    std::vector<Model*> ones = Nodes("item_1");
    ClickOn(Node("item_2")->GetParent());
    ClickOn(ones[0]->GetParent());
    PressAgain();
    Release();
    for (const float pause : {0.6f, 1.4f}) {
        RunSeconds(pause);
        ClickOn(ones[0]->GetParent());
        ClickOn(Node("item_2")->GetParent());
    }
    ClickOn(ones[0]->GetParent());
    ClickOn(ones[1]->GetParent());
    Leave();
    Open("AtomicMemory");
    RunSeconds(3);
    // A tag above 0 marks a card that has been found. Exactly one pair counts, and it has to
    // survive leaving and coming back.
    EXPECT_EQ(std::ranges::count_if(Nodes("item_*"), [](const Model* card) { return card->GetTag() > 0; }),
              2);
}

TEST_F(DrawnMothersPuzzleTest, DifferentCardsTurnBackAndAnOpenLidStaysOpen)
{
    OpenAndListen("AtomicMemory");
    EXPECT_EQ(CursorOver("place_0"), CURSOR_QUESTION);
    ClickOn("place_0");
    EXPECT_TRUE(Level().GetTutorialTextPanel());
    Leave();
    Open("AtomicMemory", "Mothers_Game_Handle");
    SolveAtomicMemory(0);
    EXPECT_TRUE(IsShown("ruchka"));
    ClickOn(Node("item_1")->GetParent());
    ClickOn(Node("item_2")->GetParent());
    // Different cards stay visible for at least one second and are turned back before two have
    // passed.
    RunSeconds(1);
    EXPECT_TRUE(IsShown("item_1") && IsShown("item_2"));
    RunSeconds(1);
    EXPECT_FALSE(IsShown("item_1") || IsShown("item_2"));

    ClickOn(Node("item_1")->GetParent());
    Level().Skip();
    RunSeconds(1);
    EXPECT_FALSE(IsShown("item_1"));
    EXPECT_TRUE(Level().GetTutorialTextPanel()) << "no remark says that the player must take the clue";
    Leave();
    // The open lid is kept in the saved game, but the code isn't found until the clue is taken on
    // the next visit.
    EXPECT_FALSE(IsSet("safe_lock_code_found"));
    Open("AtomicMemory");
    EXPECT_TRUE(IsShown("top_open"));
    ClickOn("clue_08");
    EXPECT_TRUE(IsSet("mothers_atomic_memory_finished"));
}

TEST_F(MothersPuzzleTest, ASkippedCardBoxStaysOpenWithoutItsHandle)
{
    Open("AtomicMemory", "Mothers_Game_Handle");
    ASSERT_TRUE(Level().Skip());
    Leave();
    Open("AtomicMemory");
    ASSERT_TRUE(IsShown("top_open"));
    // No waiting time remains, so the doll would now offer a skip if the puzzle weren't already
    // won.
    Level().SetSkipTimeLeft(0);
    RunSeconds(1);
    EXPECT_EQ(krGamePlayMenu::Current()->GetDollState(), krGamePlayMenu::DOLL_RECHARGING)
        << "the doll offers to skip a puzzle that is already won";
    EXPECT_FALSE(IsShown("ruchka")) << "the handle is still in the bar, so the box must not show it";
    ASSERT_TRUE(RunUntil([] { return !Level().GetTutorialTextPanel(); }));
    Level().SetSkipTime(60);
    EXPECT_FALSE(krGamePlayMenu::Current()->OnSkipPressed());
    EXPECT_TRUE(Level().GetTutorialTextPanel()) << "the doll doesn't say what is left to do";
    EXPECT_EQ(krGamePlayMenu::Current()->GetDollState(), krGamePlayMenu::DOLL_RECHARGING);
    ClickOn("clue_08");
    EXPECT_TRUE(ArrivesIn("Mother"));
    EXPECT_TRUE(IsSet("safe_lock_code_found"));
    // The skip left the handle in the inventory, so taking the clue has to remove it.
    EXPECT_EQ(advInventory::Instance().GetItemCount(), 0);
}

TEST_F(MothersPuzzleTest, AClickOnTheGapAmongThePortraitsShowsARemark)
{
    OpenAndListen("PaintingsOrder");
    ClickOn("item_picture_1");
    EXPECT_TRUE(Level().GetTutorialTextPanel());
}

TEST_F(MothersPuzzleTest, PortraitsCanBeMovedAfterTheMusicBoxEvenIfOneIsMissing)
{
    OpenAndListen("PaintingsOrder", "Mothers_RepairedFrame");
    EXPECT_EQ(CursorOver("item_picture_2"), CURSOR_QUESTION);
    DragTo("item_picture_2", "item_picture_3");
    EXPECT_LT(Middle(Node("item_picture_2")).x, Middle(Node("item_picture_3")).x);
    EXPECT_TRUE(Level().GetTutorialTextPanel());
    EXPECT_FALSE(Level().CanSkip());

    // The puzzle stays open here, so it has to notice the new flag without being entered again.
    HearMusicBox();
    EXPECT_EQ(CursorOver("item_picture_2"), CURSOR_TAKE);
    // Each round puts a portrait where the gap is. After 4, 3 and 2 the order is right, but the
    // win waits for the missing portrait.
    for (const char* picture : {"item_picture_4", "item_picture_3", "item_picture_2"}) {
        ClickOn(picture);
        ClickOn("item_picture_1");
    }
    ASSERT_FALSE(Level().IsWon());
    UseItem("Mothers_RepairedFrame", "item_picture_1");
    EXPECT_TRUE(IsSet("mothers_paintings_order_finished"));
}

TEST_F(MothersPuzzleTest, ThePortraitsInstructionsAppearOnlyAfterTheMusicBoxHasPlayed)
{
    Open("PaintingsOrder", "Mothers_RepairedFrame");
    UseItem("Mothers_RepairedFrame", "item_picture_1");
    RunSeconds(0.5f);
    EXPECT_FALSE(IsShown("instruction_bar"));
    EXPECT_TRUE(Level().GetTutorialTextPanel());
    Leave();
    OpenAndListen("PaintingsOrder");
    EXPECT_FALSE(IsShown("instruction_bar"));
    Leave();
    HearMusicBox();
    Open("PaintingsOrder");
    EXPECT_TRUE(IsShown("instruction_bar"));
}

TEST_F(DrawnMothersPuzzleTest, ASelectedBottleIsLiftedUntilADifferentOneIsSelected)
{
    Open("Pairs");
    Model* oil = Node("item_flacon_2");
    const float standing = Middle(oil).y;
    // y grows downwards, so a lifted bottle has a smaller y.
    ClickOn(oil->GetParent());
    EXPECT_LT(Middle(oil).y, standing - 15);
    // The click must go to a different bottle, so the test takes place_1 if the oil itself stands
    // in place_0.
    ClickOn(oil->GetParent() == Node("place_0") ? "place_1" : "place_0");
    EXPECT_NEAR(Middle(oil).y, standing, 0.01f);
}
