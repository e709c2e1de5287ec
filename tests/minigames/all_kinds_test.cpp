// Tests the rules that every kind of puzzle must follow.
#include "minigames/ToyTest.h"

#include "input/Mouse.h"
#include "loading/Saver.h"
#include "ui/PanelManager.h"

#include <numeric>
#include <regex>

namespace {
// If true, a win closes all panels at once.
bool travelsAtWin = false;
// Keeps a test that sets the flag from changing the wins of later tests.
const ResetAfterServices reset([] { travelsAtWin = false; });

// Adds the early closing to a puzzle class without changing the class. The puzzle's own reaction
// to the win runs first, because the panels it may use are closed afterwards.
template <class Puzzle>
struct Travelling : Puzzle {
    void OnWin() override
    {
        Puzzle::OnWin();
        // Read at the moment of the win, so a test can set it before or after it opens the board.
        if (travelsAtWin)
            PanelManager::Instance().CloseAllPanels(false);
    }
};

template <class Puzzle>
mgBase* Make()
{
    // Returns the base type, so that the functions for all puzzle classes have one signature and
    // fit into Kind::make.
    return new Travelling<Puzzle>;
}

// Describes one puzzle for the parameterized tests. `board` names the panel, is part of the
// profile keys and names the test, so it must be unique. `solve` is a member function of the
// fixture and is called on the running test.
struct Kind {
    const char* board;
    mgBase* (*make)();
    void (ToyTest::*solve)();
    // The node where a move begins.
    const char* handle;
};

const Kind KINDS[] = {
    {"jigsaw", Make<ToyJigsaw>, &ToyTest::SolveJigsaw, "item_a"},
    {"trash", Make<ToyTrash>, &ToyTest::SolveTrash, "item_can"},
    {"mechanism", Make<ToyMechanism>, &ToyTest::SolveMechanism, "controller_heat"},
    {"lamps", Make<mgSwitches>, &ToyTest::SolveLamps, "switch_2"},
    {"tracks", Make<ToyTracks>, &ToyTest::SolveTracks, "dummy_red"},
    {"boxes", Make<ToyBoxes>, &ToyTest::SolveBoxes, "item_upper"},
    {"rails", Make<mgPlaceItemOnGrid>, &ToyTest::SolveRails, "item_1"},
    {"blocks", Make<ToyBlocks>, &ToyTest::SolveBlocks, "block_bolt_x"},
    {"pipes", Make<ToyPipes>, &ToyTest::SolvePipes, "item_10"},
    {"rings", Make<ToyRings>, &ToyTest::SolveRings, "item_sun"},
    {"pose", Make<mgRotateParts>, &ToyTest::SolvePose, "item_wheel"},
    {"emblems", Make<ToyEmblems>, &ToyTest::SolveEmblems, "place_1"},
    {"differences", Make<mgFindDifference>, &ToyTest::SolveDifferences, "click_zone_1"},
    {"lock", Make<ToyLock>, &ToyTest::SolveLock, "zone_item_1"},
    {"melody", Make<ToyMelody>, &ToyTest::SolveMelody, "item_do"},
    {"pairs", Make<mgSelectPairs>, &ToyTest::SolvePairs, "place_1"},
    {"memory", Make<mgBlindSelectPairs>, &ToyTest::SolvePairs, "place_1"},
    {"swap", Make<ToySwap>, &ToyTest::SolveSwap, "item_1"},
    {"mail", Make<ToyMail>, &ToyTest::SolveMail, "editbox_name"},
    {"paint", Make<mgPaint>, &ToyTest::SolvePaint, "brush1"},
    {"rubbing", Make<mgHatching>, &ToyTest::SolveRubbing, "item_pencil"},
};

// GoogleTest finds this function by its name and argument type. PrintToStringParamName uses the
// output as the end of the test's name, so a board name may contain only letters, digits and
// underscores.
void PrintTo(const Kind& kind, std::ostream* out)
{
    *out << kind.board;
}

class KindTest : public ToyTest, public testing::WithParamInterface<Kind>
{
protected:
    int GetWidth() const override { return GetBoard() == "rubbing" ? 320 : 0; }
    static std::string GetBoard() { return GetParam().board; }
    // Reads the profile and not the puzzle, so it also works after the level has closed. For the
    // lock, the key is Toys_lock_Completed.
    static bool IsCompleted()
    {
        return Profile::Instance().GetGlobalInt("Toys_" + GetBoard() + "_Completed") > 0;
    }

    // Makes a new puzzle at each call. A different name lets the same class play a changed panel.
    mgBase& OpenBoard(const std::string& name = GetBoard())
    {
        mgBase* puzzle = GetParam().make();
        OpenToy(*puzzle, name);
        return *puzzle;
    }
    // Leaves the button pressed, so that a test can interrupt the move. The caller has to release
    // it.
    void BeginMove()
    {
        // Looked up once before the grab, so the pointer ends 90 and 40 units from where the move
        // began, even if the node follows it.
        const Place handle(GetParam().handle);
        Grab(handle);
        CarryTo(handle.point + math::vector2(90, 40));
    }
    // Solves the board from whatever state it is in, then expects the completion in the profile
    // and no logged mistakes.
    void ExpectSolvable()
    {
        // Gives movements that are still running time to end before the solver looks for its
        // nodes.
        RunSeconds(1);
        // Random play may already have solved the puzzle by chance. Then there is nothing left to
        // solve.
        if (!IsDone())
            (this->*GetParam().solve)();
        EXPECT_TRUE(RunUntil(IsCompleted, 2));
        EXPECT_THAT(GetMistakes(), IsEmpty());
    }

    // Presses, releases, double-clicks, moves and pauses at random, on the board's nodes and elsewhere.
    void PlayRoughly(int actions)
    {
        for (int i = 0; i < actions; ++i) {
            const std::vector<Model*> nodes = CurrentLevel()->GetGamePanel()->FindChildren<Model>("*");
            // Of the 12 values, 0 to 2 point at a node, 3 and 4 at a random place, 5 to 9 press or
            // release, 10 lets time pass and 11 pauses. While the button is up, 9 presses as a
            // double-click does.
            const int action = m_dice.NextBelow(12);
            // On a panel without nodes, the values 0 to 2 fall through to the random place, so
            // NextBelow is never called with 0.
            if (action < 3 && !nodes.empty())
                PointAt(nodes[m_dice.NextBelow(static_cast<int>(nodes.size()))]->GetWorldRect().GetCenter());
            else if (action < 5)
                PointAt(math::vector2(m_dice.NextBelow(1280), m_dice.NextBelow(720)));
            else if (action < 10 && Mouse::Instance().IsDown(0))
                Release();
            else if (action < 10)
                action == 9 ? PressAgain() : Press();
            else if (action == 10)
                RunFrames(3, 0.1f);
            else
                PauseAndResume();
        }
        // The last action may have left the button down. Releasing and pausing keeps an unfinished
        // move out of the caller's checks.
        Release();
        PauseAndResume();
    }

    // Describes all nodes of the board: their positions, angles, visibility and colours.
    static std::string Describe()
    {
        std::vector<std::string> lines;
        for (Model* node : CurrentLevel()->GetGamePanel()->FindChildren<Model>("*")) {
            const math::vector2 place = node->GetPositionIn(nullptr);
            // Rounding hides tiny differences between floats. The mask drops the top byte of the
            // colour, so 80FF0000 and FFFF0000 are both written as FF0000.
            lines.push_back(FormatString("%s %ld %ld %.2f %d %06X\n", node->GetName().c_str(),
                                         std::lround(place.x), std::lround(place.y), node->GetRotation(),
                                         node->IsVisible(), node->GetColor() & 0xFFFFFF));
        }
        // Sorted, so that nodes that merely changed their order in the panel give the same text.
        std::ranges::sort(lines);
        return std::accumulate(lines.begin(), lines.end(), std::string());
    }

    // Resets the saved times to 0, and returns all saved values of the player.
    std::string DescribeProfile() const
    {
        Profile& profile = Profile::Instance();
        // These clocks run on between two calls and would make equal profiles look different. The
        // reset changes the live profile, so read the times before calling this.
        profile.SetGlobalInt("TotalPlayTime", 0);
        for (const char* clock : {"TimeCount", "SkipTimer_time"})
            profile.SetLocalInt(clock, 0, "Toys_" + GetBoard());
        Saver values;
        values.OpenMemory();
        profile.GetUnique()->WriteValues(values);
        // The values take a detour through a temporary file to become a string that EXPECT_EQ can
        // compare and print.
        values.WriteTo(TempPath("values"));
        return ReadFile(TempPath("values"));
    }

private:
    math::Random m_dice;
};

INSTANTIATE_TEST_SUITE_P(All, KindTest, testing::ValuesIn(KINDS), testing::PrintToStringParamName());
} // namespace

TEST_P(KindTest, ItNeverStartsSolvedAndCanBeSolvedWithThePointer)
{
    // A board with a random start might be solved only now and then, so a single opening would
    // prove little.
    for (int i = 0; i < 20; ++i) {
        OpenBoard();
        CloseLevel();
    }
    // One check after the loop is enough, because a win in one of the 20 visits would still be in
    // the profile.
    ASSERT_FALSE(IsCompleted());
    OpenBoard();
    ExpectSolvable();
}

TEST_P(KindTest, ItCanBeSolvedOnAShiftedAndScaledBoard)
{
    TransformNode* view = OpenBoard().GetZoomNode();
    // The factors differ, so code that mixes up the axes or uses one factor for both would miss
    // its nodes.
    view->SetScale({0.9f, 0.7f});
    view->SetPosition({70, 45});
    ExpectSolvable();
}

TEST_P(KindTest, APauseDuringAMoveLeavesThePuzzleSolvable)
{
    const mgBase& puzzle = OpenBoard();
    BeginMove();
    PauseAndResume();
    // The pause itself must end the drag, as the button is still down here. The release that
    // follows then has nothing to drop.
    EXPECT_FALSE(puzzle.GetRunningDrag());
    Release();
    ExpectSolvable();
}

TEST_P(KindTest, LeavingDuringAMoveKeepsTheTimersAndLeavesItSolvable)
{
    OpenBoard().SetSolveTime(100);
    // Comes back as about 7, because the fraction is lost. A value rounded to 8 would fail the
    // check below.
    CurrentLevel()->SetSkipTimeLeft(7.9f);
    BeginMove();
    CloseLevel();
    // The button is still down when the level closes, so this release arrives while no level is
    // open.
    Release();
    const mgBase& puzzle = OpenBoard();
    EXPECT_NEAR(puzzle.GetSolveTime(), 100, 1);
    EXPECT_NEAR(puzzle.GetSkipTimeLeft(), 7, 0.5f);
    ExpectSolvable();
}

TEST_P(KindTest, AMoveIsSavedAfterAFewSecondsAsWhenThePlayerLeaves)
{
    OpenBoard();
    RunSeconds(1);
    PlayRoughly(100);
    // Long enough for the puzzle to save by itself before the level is closed.
    RunSeconds(7);
    CloseLevel();
    const std::string left = DescribeProfile();
    ASSERT_TRUE(Profile::Instance().RevertToSaved());
    // RevertToSaved returns to the values last saved. If leaving had added something unsaved, the
    // two descriptions would differ.
    EXPECT_EQ(DescribeProfile(), left);
}

TEST_P(KindTest, AfterASkipDuringAMoveNothingMoves)
{
    mgBase& puzzle = OpenBoard();
    ASSERT_TRUE(puzzle.CanSkip());
    BeginMove();
    EXPECT_TRUE(puzzle.Skip());
    EXPECT_TRUE(IsCompleted());
    EXPECT_FALSE(puzzle.GetRunningDrag());
    EXPECT_FALSE(puzzle.Skip());
    // After this time the input must be free again. Otherwise the rough play below would prove
    // nothing, as a locked board ignores it anyway.
    RunSeconds(1.1f);
    EXPECT_FALSE(puzzle.IsInputLocked());

    const std::string picture = Describe();
    PlayRoughly(100);
    EXPECT_EQ(Describe(), picture);
}

TEST_P(KindTest, RoughPlayLeavesItSolvable)
{
    // Each visit continues from what the last one left in the profile. The third stays open for
    // ExpectSolvable.
    for (int visit = 0; visit < 3; ++visit) {
        if (visit > 0)
            CloseLevel();
        OpenBoard();
        PlayRoughly(150);
    }
    ExpectSolvable();
}

TEST_P(KindTest, AnItemOfTheInventoryGoesBackAndChangesNothing)
{
    mgBase& puzzle = OpenBoard();
    RunUntil([&puzzle] { return !puzzle.IsInputLocked(); });
    // Lets the start of the board come to rest, so that later movement doesn't count as a change
    // of the picture.
    RunSeconds(0.5f);
    const std::string picture = Describe();
    const Place handle(GetParam().handle);
    // Tries both ways to carry an item. With true it follows the released pointer and the next
    // press drops it; with false it is held with the button and the release drops it.
    for (const bool pickUp : {true, false}) {
        Grab("bar_match");
        ASSERT_TRUE(puzzle.TryStartDrag(Find("bar_match"), 0, pickUp));
        if (pickUp)
            Release();
        CarryTo(handle);
        if (pickUp)
            Press();
        Release();
        RunSeconds(1);
        EXPECT_FALSE(puzzle.GetRunningDrag());
        // The item must return to its own place and also to its own depth, or it would lie above
        // or below its neighbours.
        EXPECT_THAT(Find("bar_match")->GetPositionIn(nullptr), IsNear(300, 680));
        EXPECT_EQ(Find("bar_match")->GetSort(false, false), 60);
    }
    EXPECT_EQ(Describe(), picture);
}

TEST_P(KindTest, TheWinMayEndTheLevelAtOnce)
{
    travelsAtWin = true;
    OpenBoard();
    ExpectSolvable();
    // ExpectSolvable works although the level vanishes during it, because it waits for the value
    // in the profile.
    EXPECT_FALSE(CurrentLevel());
}

TEST_P(KindTest, ASkipMayEndTheLevelAtOnce)
{
    travelsAtWin = true;
    // The skip has to return true even if its win closes the panels.
    EXPECT_TRUE(OpenBoard().Skip());
    RunSeconds(1);
    EXPECT_FALSE(CurrentLevel());
}

TEST_P(KindTest, AReplayNeitherReadsNorChangesTheSavedPuzzle)
{
    OpenBoard();
    ExpectSolvable();
    CloseLevel();
    const int seconds = Profile::Instance().GetLocalInt("TimeCount", "Toys_" + GetBoard());
    // ToyBlocks keeps its positions outside the profile, so the replay would otherwise load the
    // solved blocks.
    ToyBlocks::stored.clear();

    mgBase* replay = GetParam().make();
    // Must be set before the board is opened, since opening already reads saved values. This is
    // why OpenBoard isn't used here.
    replay->SetBonusReplay(true);
    OpenToy(*replay, GetBoard());
    RunSeconds(2);
    // The saved puzzle is solved, so a replay that read it would be won by now.
    EXPECT_FALSE(replay->IsWon());
    // The replay has a scope of its own, so its clock can't overwrite the saved TimeCount.
    EXPECT_EQ(Profile::Instance().GetLocalScope(), "Toys_test_" + GetBoard());
    CloseLevel();
    EXPECT_EQ(Profile::Instance().GetLocalInt("TimeCount", "Toys_" + GetBoard()), seconds);
}

TEST_P(KindTest, AnEmptyOrMissingPanelIsLoggedAndCanBeSkipped)
{
    for (const std::string& board : {LoadBoard("<Panel></Panel>"), std::string("missing")}) {
        mgBase& puzzle = OpenBoard(board);
        ClickOn({640, 360});
        puzzle.Skip();
        EXPECT_TRUE(puzzle.IsWon());
        CloseLevel();
        EXPECT_FALSE(CurrentLevel());
    }
    EXPECT_THAT(GetMistakes(), testing::Contains(HasSubstr("Toys_changed1: the panel ")));
}

// Removes each attribute and each node without children in turn. Also sets each attribute to 0, to a negative
// number and to a huge number.
TEST_P(KindTest, NoMistakeInThePanelCausesACrash)
{
    const std::string board = ReadBoard(GetBoard());
    // Matches elements that close themselves, so nodes with children stay. In an attribute that
    // ends with type="INT" val="75", group 2 ends with the type and group 3 holds the val, which
    // can then be exchanged alone.
    const std::regex leaf(R"(<(Attribute|PanelControl) ([^>]*?)( val="[^"]*")?/>)");
    for (auto match = std::sregex_iterator(board.begin(), board.end(), leaf); match != std::sregex_iterator();
         ++match) {
        // The empty replacement removes the element.
        std::vector<std::string> replacements{""};
        // The last number is the largest 32-bit int, so adding to it without care would overflow.
        for (const char* value : {"0", "-7", "2147483647"}) {
            if ((*match)[3].matched)
                replacements.push_back("<Attribute " + match->str(2) + " val=\"" + value + "\"/>");
        }
        for (const std::string& replacement : replacements) {
            SCOPED_TRACE(match->str() + " -> " + replacement);
            // The panel is built from the unchanged text each time, so it has one mistake at a
            // time. The iterator also points into that text, which therefore must not change.
            mgBase& puzzle = OpenBoard(
                LoadBoard(board.substr(0, match->position()) + replacement + match->suffix().str()));
            PlayRoughly(25);
            puzzle.Skip();
            ASSERT_TRUE(puzzle.IsWon());
            CloseLevel();
        }
    }
}
