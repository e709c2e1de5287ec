// Tests the puzzles of the cemetery and its temple with simple boards.
#include "core/math/Scalar.h"
#include "game/CheatNames.h"
#include "game/Cursors.h"
#include "puzzles/CemeterySolvers.h"
#include "scene/particles/ParticleEmitter.h"
#include "shell/bonus/krCollectionOfFigures.h"
#include "shell/diary/krDiary.h"
#include "ui/PanelManager.h"

namespace {
// More moves than these boards need, so a solver that gets this number plays on until nothing is
// left to do. A small number such as 1 leaves a board half done.
constexpr int ALL_MOVES = 100;

// Starts at the table of the chapter "Mothers". The solvers are made public here so that the Board
// list, which stands outside the class, can store pointers to them.
class CemeteryPuzzleTest : public CemeterySolvers<ShellTest>
{
public:
    using CemeterySolvers::SolveCode, CemeterySolvers::SolveMosaic, CemeterySolvers::SolveRings;

protected:
    void SetUp() override
    {
        StartShell({});
        SkipIntroduction();
        GoTo("Table", "Mothers");
    }

    static advInventory& Inventory() { return advInventory::Instance(); }
    // Puts the chapter's prefix before each name: "Scull" becomes "Mothers_Scull". UseItem and
    // TakeItem don't do this, so tests pass them the full name.
    void Give(const std::vector<std::string>& items)
    {
        for (const std::string& item : items)
            Inventory().AddItem("Mothers_" + item, false);
        WaitUntilFree();
    }
    static int Value(const std::string& key) { return Profile::Instance().GetChapterInt(key, "Mothers"); }
    // A node that doesn't exist counts as not seen, so tests can also ask for nodes that come and
    // go during play.
    static bool IsSeen(const std::string& node)
    {
        return FindModel(node) && FindModel(node)->IsVisible(true);
    }
    bool ArrivesIn(const std::string& place)
    {
        return RunUntil([&] { return GetPlace() == "Mothers_" + place; });
    }
    // Waits until no remark is visible, and then calls `deed`. True if this causes a new remark.
    bool Remarks(const std::function<void()>& deed)
    {
        EXPECT_TRUE(RunUntil(
            [] { return !CurrentLevel()->GetTutorialTextPanel() && !CurrentLevel()->IsTutorialTextFading(); },
            20));
        deed();
        // Looks directly after the deed, so a remark that starts some time later isn't counted.
        return CurrentLevel()->GetTutorialTextPanel() != nullptr;
    }
    bool RemarksOn(const char* zone)
    {
        return Remarks([&] { ClickOn(zone); });
    }
};

// --- All puzzles that fill the screen ---

struct Board {
    // Serves as the level name, as the end of the panel name "Main_Mothers_..." and as the name of
    // the test case.
    std::string name;
    std::vector<std::string> items;
    // A pointer to a member, so that one test body can play different boards; Solve calls it on
    // the running fixture.
    void (CemeteryPuzzleTest::*solve)(int);
    std::string finished;
    // Written without "Mothers_", which ArrivesIn adds. It may be another puzzle: a win at
    // "Sculls" leads straight to "CrossMG".
    std::string leadsTo;
};

// Runs the same three tests on each of the four boards, twelve runs in all.
class TempleBoardTest : public CemeteryPuzzleTest, public testing::WithParamInterface<Board>
{
protected:
    void Open() { GoToPuzzle(GetParam().name, "Mothers"); }
    void Solve(int moves) { (this->*GetParam().solve)(moves); }
    // The flag and the empty bag are checked before the wait, because the win must be saved at
    // once and not when the player leaves. The panel can be gone only after the arrival.
    void ExpectTheWin()
    {
        EXPECT_EQ(Value(GetParam().finished), 1);
        EXPECT_EQ(Inventory().GetItemCount(), 0);
        EXPECT_TRUE(ArrivesIn(GetParam().leadsTo));
        EXPECT_FALSE(FindPanel("Main_Mothers_" + GetParam().name));
        EXPECT_FALSE(HasLogged("Null ptr"));
    }
};

// A board with an item in its list can't be finished without it; an empty list means that the
// board can be played and skipped at once. The last argument names the runs, so board names must
// be unique and free of spaces.
INSTANTIATE_TEST_SUITE_P(
    , TempleBoardTest,
    testing::Values(
        Board{
            "Mosaic", {"MosaicPiece"}, &CemeteryPuzzleTest::SolveMosaic, "mothers_mosaic_finished", "Table"},
        Board{"Sculls", {"Scull"}, &CemeteryPuzzleTest::SolveCode, "mothers_sculls_finished", "CrossMG"},
        Board{"CrossMG", {}, &CemeteryPuzzleTest::SolveCode, "mothers_cross_mg_finished", "Temple Doors"},
        Board{"4Demons", {}, &CemeteryPuzzleTest::SolveRings, "mothers_4demons_finished", "Mace"}),
    [](const auto& board) { return board.param.name; });

TEST_P(TempleBoardTest, CanBeLeftUnfinishedAndSolvedLater)
{
    Give(GetParam().items);
    Open();
    Solve(1);
    WaitUntilFree();
    ClickOn("zone_goto_Table");
    ASSERT_TRUE(ArrivesIn("Table"));
    EXPECT_LE(Value(GetParam().finished), 0);
    // The item went into the board on the first visit. The second visit gets no new one, so the
    // board must remember it.
    EXPECT_EQ(Inventory().GetItemCount(), 0);

    Open();
    Solve(ALL_MOVES);
    ExpectTheWin();
}

TEST_P(TempleBoardTest, IsSkippedOnceItsItemIsHeld)
{
    Open();
    // Both checks turn on the item list: a board that needs an item refuses the skip and shows a
    // remark as soon as it opens, while the others do neither.
    EXPECT_EQ(CurrentLevel()->CanSkip(), GetParam().items.empty());
    EXPECT_EQ(CurrentLevel()->GetTutorialTextPanel() != nullptr, !GetParam().items.empty())
        << "the puzzle must say that an item is missing, but only if one is";
    Give(GetParam().items);
    // The item is in the bag but not yet on the board. The skip has to take it from there, or
    // ExpectTheWin would find it left over.
    EXPECT_TRUE(CurrentLevel()->Skip());
    ExpectTheWin();
}

TEST_P(TempleBoardTest, CanBeReplayedWithoutItemsAndWithoutChangingTheSavedGame)
{
    Game().StartMinigame(GetParam().name, "Mothers", false, true, true);
    ASSERT_TRUE(RunUntil([] { return GetPlace() == "Mothers_" + GetParam().name && IsFree(); }, 20));
    // A click away from the pieces must not end the replay; the solver goes on with the same board
    // afterwards.
    ClickOn({100, 500});
    Solve(ALL_MOVES);
    ASSERT_TRUE(CurrentLevel()->IsWon());
    // The solved board stays in view for at least two seconds before the book opens.
    RunSeconds(2);
    EXPECT_EQ(GetPlace(), "Mothers_" + GetParam().name);
    ASSERT_TRUE(WaitForPanel("Dairy_Puzzles_HO"));
    EXPECT_LE(Value(GetParam().finished), 0);
}

// --- The mosaic ---

TEST_F(CemeteryPuzzleTest, TheMosaicsGapShowsARemarkOnceAllOtherPiecesArePlaced)
{
    // A fresh board has other pieces to place, so its gap stays silent. It gives a remark once the
    // solver has placed everything but the missing piece, and goes on doing so while that piece is
    // merely in the bag.
    GoToPuzzle("Mosaic", "Mothers");
    EXPECT_FALSE(IsSeen("item_pazl8"));
    EXPECT_FALSE(RemarksOn("zone_missing_piece"));
    SolveMosaic(ALL_MOVES);
    EXPECT_TRUE(RemarksOn("zone_missing_piece"));
    GoTo("Table", "Mothers");
    Give({"MosaicPiece"});
    GoToPuzzle("Mosaic", "Mothers");
    EXPECT_TRUE(RemarksOn("zone_missing_piece"));

    // Too far from the gap: the item is refused and stays in the bag.
    UseItem("Mothers_MosaicPiece", {600, 300});
    EXPECT_EQ(Inventory().GetItemCount(), 1);
    // Accepted, but not snapped in. Solved pieces stand at x 900, so this drop is 40 off and the
    // piece stays where it was let go, while the test with 909 is only 9 off and wins.
    UseItem("Mothers_MosaicPiece", {940, 240});
    EXPECT_LT((FindModel("item_pazl8")->GetWorldPosition() - math::vector2(940, 240)).Length(), 1);
    EXPECT_FALSE(CurrentLevel()->IsWon());
    // The piece is on the board now, though loose, so the gap must no longer say that it is
    // missing.
    EXPECT_FALSE(Remarks([&] { ClickOn({860, 160}); }));
    SolveMosaic(1);
    EXPECT_TRUE(CurrentLevel()->IsWon());
}

TEST_F(CemeteryPuzzleTest, TheMosaicsSolveTimeRunsWhileAPieceCanBePlaced)
{
    // Returns how much solve time two seconds of play add: close to 2 while the clock runs, and
    // exactly 0 while it stands still. The limit of 1.5 leaves room for a short delay.
    const auto measure = [this] {
        const float before = CurrentLevel()->GetSolveTime();
        RunSeconds(2);
        return CurrentLevel()->GetSolveTime() - before;
    };
    GoToPuzzle("Mosaic", "Mothers");
    EXPECT_GT(measure(), 1.5f);
    SolveMosaic(ALL_MOVES);
    EXPECT_EQ(measure(), 0) << "the time must stop when only the gap is left";
    Give({"MosaicPiece"});
    // Dropped off its place, the piece is one more move to make, so the clock must run again.
    UseItem("Mothers_MosaicPiece", {940, 240});
    EXPECT_GT(measure(), 1.5f);
}

TEST_F(CemeteryPuzzleTest, TheMissingPieceSnapsInWhenItIsDroppedOnItsPlace)
{
    GoToPuzzle("Mosaic", "Mothers");
    SolveMosaic(ALL_MOVES);
    Give({"MosaicPiece"});
    UseItem("Mothers_MosaicPiece", {909, 209});
    EXPECT_TRUE(ArrivesIn("Table"));
}

TEST_F(CemeteryPuzzleTest, TheMissingPieceDroppedOnTheMosaicJoinsTheOtherPieces)
{
    Give({"MosaicPiece"});
    // The item is picked up in the scene and carried into the puzzle, so the drag begins before
    // the board exists and ends on it.
    TakeItem("Mothers_MosaicPiece");
    GoToPuzzle("Mosaic", "Mothers");
    Release();
    EXPECT_FALSE(CurrentLevel()->GetRunningDrag());
    EXPECT_EQ(Inventory().GetItemCount(), 0);
    EXPECT_TRUE(IsSeen("item_pazl8"));
    EXPECT_EQ(FindModel("item_pazl8")->GetWorldPosition(), math::vector2(300, 200));
    // The piece must be saved with the board.
    GoTo("Table", "Mothers");
    GoToPuzzle("Mosaic", "Mothers");
    EXPECT_TRUE(IsSeen("item_pazl8"));
    SolveMosaic(ALL_MOVES);
    EXPECT_TRUE(CurrentLevel()->IsWon());
}

TEST_F(CemeteryPuzzleTest, ASkippedMosaicAlsoShowsTheMissingPiece)
{
    Give({"MosaicPiece"});
    GoToPuzzle("Mosaic", "Mothers");
    CurrentLevel()->Skip();
    RunSeconds(1.5f);
    // The pattern also finds item_pazl8, which was hidden until the skip. Once the animation is
    // over, no piece may keep a tint or stand away from the solved position.
    for (Model* piece : FindAll("item_*")) {
        EXPECT_TRUE(piece->IsVisible()) << piece->GetName();
        EXPECT_EQ(piece->GetColor(), COLOR_PLAIN) << piece->GetName();
        EXPECT_EQ(piece->GetPosition().x, 900) << piece->GetName();
    }
}

// --- Skulls and cross ---

TEST_F(CemeteryPuzzleTest, WithoutTheSkullsTheWallOnlyShowsRemarks)
{
    // The dictionary is the wrong item for the wall but the right one for the runes, so the same
    // item tests both answers. It is never used up.
    Give({"Dictionary"});
    GoToPuzzle("Sculls", "Mothers");
    EXPECT_FALSE(IsSeen("bg_scull_mg1"));
    EXPECT_EQ(CursorOver("zone_item_*"), CURSOR_QUESTION);
    // Pressing the whole code must have no effect while the skulls are missing: no glow and no
    // win.
    SolveCode(ALL_MOVES);
    EXPECT_FALSE(CurrentLevel()->IsWon());
    EXPECT_FALSE(IsSeen("item_scull3_glow"));
    for (const char* zone : {"zone_set_sculls", "zone_runes_HINT", "zone_cross_HINT"})
        EXPECT_TRUE(RemarksOn(zone)) << zone;
    EXPECT_TRUE(Remarks([&] { UseItem("Mothers_Dictionary", {640, 200}); })) << "no remark about the skulls";
    // Checked between the two uses, to show that the runes open the clue page and the wall
    // doesn't.
    EXPECT_FALSE(krDiary::IsPageOpened("Mothers", 5, krDiary::CLUES));
    EXPECT_TRUE(Remarks([&] { UseItem("Mothers_Dictionary", "zone_runes_HINT"); }));
    EXPECT_EQ(Read("Text"),
              WideToUtf8(PanelManager::Instance().GetText("ID_HINT_MOTHERS_TEMPLE_LOOK_RUNES_DICTIONARY")));
    EXPECT_TRUE(krDiary::IsPageOpened("Mothers", 5, krDiary::CLUES));
    EXPECT_EQ(Inventory().GetItemCount(), 1);
}

TEST_F(CemeteryPuzzleTest, TheSkullsAppearOneByOneAndAWrongOneTurnsAllGlowsOff)
{
    Give({"Scull"});
    GoToPuzzle("Sculls", "Mothers");
    UseItem("Mothers_Scull", "zone_set_sculls");
    // At 0.1 seconds the first skull is there and the third is not; a second later both are.
    RunSeconds(0.1f);
    EXPECT_TRUE(IsSeen("bg_scull_mg1"));
    EXPECT_FALSE(IsSeen("bg_scull_mg3"));
    RunSeconds(1);
    EXPECT_TRUE(IsSeen("bg_scull_mg3"));

    // A wrong first press has no glows to turn off, so a remark is the only sign that it was
    // noticed. The code starts with 2, which lights a skull, and the 1 after it is wrong again.
    EXPECT_TRUE(Remarks([&] { PressDigit(1); }))
        << "without a remark, it looks as if the first skull couldn't be pressed";
    PressDigit(2);
    RunSeconds(0.5f);
    EXPECT_TRUE(IsSeen("item_scull3_glow"));
    PressDigit(1);
    RunSeconds(0.5f);
    EXPECT_FALSE(IsSeen("item_scull3_glow"));
    EXPECT_FALSE(IsSeen("bg_cross_up"));

    SolveCode(ALL_MOVES);
    RunSeconds(0.2f);
    EXPECT_TRUE(CurrentLevel()->IsWon());
    EXPECT_TRUE(IsSeen("bg_cross_up"));
}

TEST_F(CemeteryPuzzleTest, TheCrossTurnsAtARightStepAndFallsAtAWrongOne)
{
    GoToPuzzle("CrossMG", "Mothers");
    EXPECT_FALSE(IsSeen("cross_down"));
    // The first step is right. While the cross turns, cross_rotation stands in for cross_up; 0.3
    // seconds later it has been removed and cross_up is back.
    PressDigit(1);
    EXPECT_TRUE(IsSeen("cross_rotation"));
    EXPECT_FALSE(IsSeen("cross_up"));
    // The emitter may be destroyed while the test still holds this reference, so the checks below
    // ask whether it is still there before they use it.
    const ref<ParticleEmitter> sparks(FindModel("scull1")->FindChild<ParticleEmitter>("*"));
    ASSERT_TRUE(sparks);
    RunSeconds(0.3f);
    EXPECT_FALSE(FindModel("cross_rotation"));
    EXPECT_TRUE(IsSeen("cross_up"));
    EXPECT_TRUE(sparks && !sparks->IsStopped());

    // The code is 1, 2, 2, 1, so a second 1 is wrong: the cross falls and the sparks stop. A
    // further click on 1 sets it up again.
    PressDigit(1);
    RunSeconds(0.7f);
    EXPECT_TRUE(IsSeen("cross_down"));
    EXPECT_FALSE(IsSeen("cross_up"));
    EXPECT_TRUE(!sparks || sparks->IsStopped());
    ClickOn("zone_item_1");
    RunSeconds(1);
    EXPECT_TRUE(IsSeen("cross_up"));
    EXPECT_FALSE(IsSeen("cross_down"));

    SolveCode(ALL_MOVES);
    EXPECT_TRUE(CurrentLevel()->IsWon());
}

TEST_F(CemeteryPuzzleTest, TheCrossTurnsAtEachQuickClickAndTwiceAtADoubleClick)
{
    // Plays 1, 2, 2, 1 without a pause, where PressAgain and Release make the second 2 the end of
    // a double click. No click may be lost because the cross is still turning, neither with the
    // mouse nor with a finger.
    for (const bool finger : {false, true}) {
        if (finger)
            UseFinger();
        GoToPuzzle("CrossMG", "Mothers");
        ClickOn("zone_item_1");
        ClickOn("zone_item_2");
        PressAgain();
        Release();
        ClickOn("zone_item_1");
        EXPECT_TRUE(CurrentLevel()->IsWon()) << (finger ? "finger" : "mouse");
        RunSeconds(0.3f);
        EXPECT_TRUE(IsSeen("cross_up"));
        EXPECT_FALSE(FindModel("cross_rotation"));
    }
}

// --- The rings ---

TEST_F(CemeteryPuzzleTest, ARingLocksAndTurnsGreyNearUprightAndAllLightUpAtTheWin)
{
    constexpr std::uint32_t grey = 0xFFAAAAAA;
    GoToPuzzle("4Demons", "Mothers");
    EXPECT_TRUE(FindPanel("Main_Mothers_4Demons"));
    // This ring can't be turned and is grey from the start, like one that has locked.
    EXPECT_EQ(FindModel("not_rotate_ring_7")->GetColor(), grey);
    Model* ring = FindModel("item_ring_1");
    // At 12 degrees the ring is still free; at 8 it locks and turns to exactly 0. The last turn, 1
    // radian or about 57 degrees, must then have no effect.
    TurnRing(ring, DegToRad(12));
    EXPECT_EQ(ring->GetColor(), COLOR_PLAIN);
    TurnRing(ring, DegToRad(8));
    EXPECT_EQ(ring->GetColor(), grey);
    TurnRing(ring, 1);
    EXPECT_EQ(ring->GetRotation(), 0);

    CurrentLevel()->Skip();
    RunSeconds(1);
    // The pattern covers the fixed ring as well as those that turn, since all of them lose the
    // grey at the win.
    for (const Model* each : FindAll("*ring_*")) {
        EXPECT_EQ(each->GetColor(), COLOR_PLAIN) << each->GetName();
        EXPECT_EQ(each->GetRotation(), 0) << each->GetName();
    }
}

// --- The pillars ---

class PillarsTest : public CemeteryPuzzleTest
{
protected:
    // Opens the pillar as a close-up over the table: "King" leads to "Mothers_PilarsKing". The
    // extra second lets it settle before a test clicks beside it.
    void Open(const std::string& figure)
    {
        Game().StartMinigameZoom("Pilars" + figure, "Mothers", false);
        ASSERT_TRUE(ArrivesIn("Pilars" + figure));
        RunSeconds(1);
    }
    void Leave()
    {
        ClickOn({100, 300});
        ASSERT_TRUE(ArrivesIn("Table"));
        RunSeconds(1);
    }
    static bool HasFigurine() { return krCollectionOfFigures::Find()->HasItem("DarkDahlia"); }
};

TEST_F(PillarsTest, TheArrowRisesWithItsFigureAndTurnsWithTheCompass)
{
    // The common beginning of two panel names: START is the arrow before its figure is set, and UP
    // is the arrow while it rises.
    const std::string panels = "Main_Mothers_Pilar_Bishop_Pilar_Bishop_arrow";
    Give({"Bishop", "King", "Compass"});
    Open("Bishop");
    EXPECT_TRUE(FindPanel(panels + "START"));
    EXPECT_TRUE(IsSeen("instruction_bar"));
    for (const char* node : {"glass", "compas", "chess_figure", "arrow_3"})
        EXPECT_FALSE(IsSeen(node)) << node;
    // Another pillar's figure and an item in the wrong zone are both refused, so all three items
    // stay in the bag.
    UseItem("Mothers_King", "zone_chess_figure");
    UseItem("Mothers_Bishop", "zone_compass");
    EXPECT_EQ(Inventory().GetItemCount(), 3);

    UseItem("Mothers_Bishop", "zone_chess_figure");
    RunSeconds(1.3f);
    EXPECT_FALSE(Find(panels + "START") || Find(panels + "UP"));
    // Without the compass, a click doesn't turn the arrow and its value stays at 3.
    ClickOn("zone_arrow");
    EXPECT_TRUE(IsSeen("arrow_3"));
    EXPECT_EQ(GetArrow(), 3);

    UseItem("Mothers_Compass", "zone_compass");
    // Each click lowers the value by one, and after 2 comes 9: from 3 the arrow goes to 2, 9, 8
    // and 7. The flag is set at 8 alone and goes back to 0 when the arrow is turned past it.
    for (const int value : {2, 9, 8, 7}) {
        ClickOn("zone_arrow");
        RunSeconds(0.3f);
        for (const Model* arrow : FindAll("arrow_*"))
            EXPECT_EQ(arrow->IsVisible(), arrow->GetName() == "arrow_" + std::to_string(value));
        EXPECT_EQ(Value("PilarsBishop_finished"), value == 8);
    }

    Leave();
    // One compass serves all pillars, but each needs its own figure. The King's pillar therefore
    // has the first and lacks the second.
    Open("King");
    EXPECT_TRUE(IsSeen("compas"));
    EXPECT_FALSE(IsSeen("chess_figure"));
    Leave();
    EXPECT_FALSE(Find("Main_Mothers_Pilar_King_Pilar_King_arrowSTART"));
    Open("Bishop");
    EXPECT_TRUE(IsSeen("arrow_7"));
    EXPECT_EQ(Profile::Instance().GetLocalInt("ArrowValue", "MothersPilarsBishop"), 7);
}

TEST_F(PillarsTest, ThePlayerCanLeaveWhileAnArrowRises)
{
    Give({"Bishop", "King", "Compass"});
    Open("Bishop");
    UseItem("Mothers_Bishop", "zone_chess_figure");
    // Leaves while the arrow is still rising. On the next visit it must be up, without playing the
    // rise again or asking for the figure.
    Leave();
    Open("Bishop");
    EXPECT_TRUE(IsSeen("arrow_3"));
    EXPECT_TRUE(Remarks([&] { UseItem("Mothers_Compass", "zone_compass"); }))
        << "no remark says that the other pillars now have a compass too";
    Leave();

    Open("King");
    UseItem("Mothers_King", "zone_chess_figure");
    // Turns the arrow during its rise. The value is checked again after two seconds because the
    // end of the rise must not overwrite the turn.
    ClickOn(GetArrowRim(FindModel("zone_arrow")));
    EXPECT_EQ(GetArrow(), 4);
    RunSeconds(2);
    EXPECT_EQ(GetArrow(), 4);
}

TEST_F(PillarsTest, AClickOnTheCompassDoesNotTurnTheArrowAroundIt)
{
    Give({"King", "Compass"});
    Open("King");
    // Puts in the figure and the compass but makes no turn, so the arrow keeps its first value.
    SolvePillar(0);
    RunSeconds(1);
    const int before = GetArrow();
    ClickOn("compas");
    EXPECT_EQ(GetArrow(), before);
    ClickOn(GetArrowRim(FindModel("zone_arrow")));
    EXPECT_EQ(GetArrow(), before - 1);
}

TEST_F(PillarsTest, TheFourthArrowWinsAndTheFigurineCanBeTakenLater)
{
    Give({"Bishop", "King", "Knight", "Queen", "Compass"});
    // Three pillars at their right values don't win yet. The fourth completes the puzzle, and the
    // flag is set before the player is back at the table.
    for (const char* figure : {"Queen", "Bishop", "Knight"}) {
        Open(figure);
        SolvePillar(ALL_MOVES);
        EXPECT_FALSE(CurrentLevel()->IsWon());
        Leave();
    }
    Open("King");
    SolvePillar(ALL_MOVES);
    EXPECT_EQ(Value("mothers_pilars_finished"), 1);
    ASSERT_TRUE(ArrivesIn("Table"));
    RunSeconds(1);

    Open("Queen");
    // After the win the pillars open again just for the figurine: the level doesn't count as won
    // anew, can't be skipped, and its arrow no longer turns.
    EXPECT_FALSE(CurrentLevel()->IsWon());
    EXPECT_FALSE(CurrentLevel()->CanSkip());
    EXPECT_FALSE(IsSeen("instruction_bar"));
    const int arrow = GetArrow();
    ClickOn(GetArrowRim(FindModel("zone_arrow")));
    EXPECT_EQ(GetArrow(), arrow);
    EXPECT_FALSE(HasFigurine());
    ClickOn("zone_figurka");
    EXPECT_TRUE(HasFigurine());
    GoTo("Table", "Mothers");
    Open("Queen");
    EXPECT_FALSE(IsSeen("figurka"));
}

TEST_F(PillarsTest, ASkipNeedsAllFiveItemsAndTakesThem)
{
    Give({"Bishop", "King", "Knight", "Compass"});
    Open("King");
    // The King and the compass are in the pillar by now and the others in the bag. Both kinds
    // count towards the five, so the Queen is all that is missing.
    SolvePillar(0);
    EXPECT_FALSE(CurrentLevel()->Skip());
    Give({"Queen"});
    EXPECT_TRUE(CurrentLevel()->Skip());
    EXPECT_EQ(Value("mothers_pilars_finished"), 1);
    EXPECT_EQ(Inventory().GetItemCount(), 0);
    // A skip solves the pillars but leaves the figurine for the player to take.
    EXPECT_FALSE(HasFigurine());
    EXPECT_TRUE(ArrivesIn("Table"));
}

TEST_F(PillarsTest, ASkipAtOnePillarSolvesAllFour)
{
    // The right value differs between pillars, so it is read from the attribute of the open panel.
    // No arrow panel may be left over from before the skip.
    const auto expectSolved = [&](const char* figure) {
        SCOPED_TRACE(figure);
        EXPECT_TRUE(IsSeen("compas") && IsSeen("chess_figure"));
        EXPECT_EQ(GetArrow(), CurrentLevel()->GetGamePanel()->GetAttributeInt("RightValue"));
        EXPECT_FALSE(FindPanel("Main_Mothers_Pilar*"));
    };
    Give({"Bishop", "King", "Knight", "Queen", "Compass"});
    Open("King");
    UseItem("Mothers_King", "zone_chess_figure");
    CurrentLevel()->Skip();
    RunSeconds(1.5f);
    expectSolved("King");
    ASSERT_TRUE(ArrivesIn("Table"));
    RunSeconds(1);
    for (const char* figure : {"Queen", "Bishop"}) {
        // In older versions of the game, a skip didn't set this flag.
        if (figure == std::string_view("Bishop"))
            Profile::Instance().SetChapterInt("Mothers_Bishop_Added", 0, "Mothers");
        Open(figure);
        expectSolved(figure);
        // Holds for the Bishop too, whose flag was just cleared: the finished puzzle decides that
        // the figure is there, not the flag.
        EXPECT_FALSE(RemarksOn("zone_chess_figure"));
        Leave();
    }
}

TEST_F(PillarsTest, AutomaticPlayTakesTheFigurineAtAnyPillar)
{
    Give({"Bishop", "King", "Knight", "Queen", "Compass"});
    Open("King");
    Game().AddCheat(CHEAT_AUTO_PLAY, "", false, true);
    Game().SetCheatActive(CHEAT_AUTO_PLAY, true);
    // With automatic play on, the skip also takes the figurine, which a plain skip leaves behind.
    // It must work at the King's pillar as at any other.
    CurrentLevel()->Skip();
    EXPECT_TRUE(HasFigurine());
    EXPECT_EQ(Value("Mothers_Pilars_takefigure"), 1);
}
} // namespace
