/*
 * Plays two small puzzles the way a player would and checks the place, the bag, the saved flags
 * and the remarks after each step. The tables COINS, a full-screen puzzle that lacks an item, and
 * DIAL, a close-up, become levels that Start registers before it goes to the Hall, where the tests
 * begin. State lives in shared objects such as the inventory and the profile, which the helpers
 * read directly. A step shows its effect only after the game has run on, so tests wait with
 * WaitUntilFree, RunSeconds or ArrivesIn before they look.
 */
#include "adventure/inventory/advInventory.h"
#include "game/CheatNames.h"
#include "minigames/moving/mgPuzzle.h"
#include "puzzles/FramedPuzzle.h"
#include "shell/bar/krGamePlayMenu.h"
#include "shell/diary/krDiary.h"
#include "shell/krUnique.h"
#include "support/ShellTest.h"

namespace {
// The coin is missing until it is put into zone_slot, which sets coin_in in the chapter. The other
// piece, item_other, isn't listed because it can be moved from the start. The clue number 3 is the
// diary page that a replay opens, and returnTo is where a win leads, whatever scene the player was
// in before.
const PuzzleTable COINS = {
    .exitInReplay = true,
    .items = {{.name = "coin",
               .added = {PuzzleFlag::Level, "coin_Added"},
               .mirror = {PuzzleFlag::Chapter, "coin_in"},
               .node = "item_coin",
               .slot = "zone_slot",
               .hint = "$ID_TUT_OK",
               .target = "zone_slot"}},
    .clue = 3,
    .finished = {PuzzleFlag::Chapter, "coins_finished"},
    .lockTime = PuzzleTable::NEVER,
    .returnTo = "Hall",
};
struct Coins : FramedPuzzle<mgPuzzle> {
    Coins() : FramedPuzzle(COINS) {}
};

// Has no items, so nothing must be put in before it can be finished. Fields that aren't named here
// keep the defaults of PuzzleTable.
const PuzzleTable DIAL = {.kind = PuzzleTable::CloseUp, .finished = {PuzzleFlag::Global, "dial_finished"}};
struct Dial : FramedPuzzle<GameLevel> {
    Dial() : FramedPuzzle(DIAL) {}
    // The dial has no moves of its own, so the tests finish it with Skip(), which must be allowed
    // at any time.
    bool CanSkip() const override { return true; }
};

class PuzzleFrameTest : public ShellTest
{
protected:
    void SetUp() override { Start({}); }
    // Takes the settings as a parameter so that the narrow fixture can reuse the same steps. The
    // levels are registered before the tests open them by the names "Coins" and "Dial".
    void Start(const Settings& settings)
    {
        StartShell(settings);
        RegisterLevel<Coins>("Coins", "Lodge");
        RegisterLevel<Dial>("Dial", "Lodge");
        SkipIntroduction();
        GoTo("Hall");
    }

    static advInventory& Inventory() { return advInventory::Instance(); }
    // A flag that was never set may be zero or less, so a positive value alone counts as finished.
    static bool IsFinished() { return Profile::Instance().GetChapterInt("coins_finished", "Lodge") > 0; }

    void Give(const std::string& item)
    {
        Inventory().AddItem(item, false);
        WaitUntilFree();
    }
    // The extra second matters for the tests that click beside the dial:
    // ASlowDoubleClickOnACloseUpsZoneLeavesTheCloseUpOpen expects such a click to be ignored 0.8
    // seconds after the start.
    void OpenDial()
    {
        Game().StartMinigameZoom("Dial", "Lodge", false);
        WaitUntilFree();
        RunSeconds(1);
    }
    void Replay(const std::string& puzzle)
    {
        Game().StartMinigame(puzzle, "Lodge", false, false, true);
        WaitUntilFree();
    }
    // Gives false if the place isn't reached before RunUntil gives up.
    // EXPECT_FALSE(ArrivesIn(...)) therefore also catches a change of place that comes late.
    bool ArrivesIn(const std::string& place)
    {
        return RunUntil([&] { return GetPlace() == place; });
    }
};

class NarrowPuzzleFrameTest : public PuzzleFrameTest
{
    void SetUp() override { Start({.narrow = true}); }
};
} // namespace

TEST_F(PuzzleFrameTest, AClickOnTheGapOfAMissingItemShowsARemark)
{
    GoToPuzzle("Coins");
    EXPECT_FALSE(FindModel("item_coin")->IsVisible());
    EXPECT_FALSE(FindModel("instruction_bar")->IsVisible());
    // The coin is hidden while it is missing, and a drag across the board must not move it into
    // its place.
    DragTo({300, 200}, {900, 200});
    EXPECT_FALSE(mgPuzzle::IsPlaced(FindModel("item_coin")));
    ClickOn("zone_slot");
    EXPECT_TRUE(CurrentLevel()->GetTutorialTextPanel());

    // The old remark has to go first, or the check after the skip would find it and pass without a
    // new one.
    CurrentLevel()->HideTutorialText();
    RunSeconds(1);
    // With no waiting time left, the missing item is the reason that remains for refusing the
    // skip.
    CurrentLevel()->SetSkipTimeLeft(0);
    EXPECT_FALSE(krGamePlayMenu::Current()->OnSkipPressed());
    EXPECT_TRUE(CurrentLevel()->GetTutorialTextPanel()) << "the doll doesn't say that an item is missing";
    EXPECT_FALSE(IsFinished());
}

TEST_F(PuzzleFrameTest, AnItemCanBePutIntoItsSlotAndStaysThere)
{
    Give("coin");
    GoToPuzzle("Coins");
    UseItem("coin", "zone_slot");
    EXPECT_EQ(Inventory().GetItemCount(), 0);
    EXPECT_TRUE(FindModel("instruction_bar")->IsVisible());
    EXPECT_EQ(Profile::Instance().GetChapterInt("coin_in", "Lodge"), 1);
    ClickOn("zone_slot");
    EXPECT_FALSE(CurrentLevel()->GetTutorialTextPanel());

    // Leaving and coming back builds the board from the saved state, so the coin must still be in
    // the puzzle although the bag is empty.
    ClickOn("zone_goto_Attic");
    ASSERT_TRUE(ArrivesIn("Lodge_Attic"));
    GoToPuzzle("Coins");
    DragTo("item_coin", {900, 200});
    DragTo("item_other", {900, 400});
    EXPECT_TRUE(IsFinished());
    EXPECT_FALSE(FindModel("instruction_bar")->IsVisible());
    // The last scene was the Attic, but returnTo in the table sends the player to the Hall.
    EXPECT_TRUE(ArrivesIn("Lodge_Hall"));
    EXPECT_FALSE(HasLogged("Null ptr"));
}

TEST_F(PuzzleFrameTest, ARefusedItemGoesBackToTheBar)
{
    Give("coin");
    Give("ring");
    GoToPuzzle("Coins");
    const std::size_t zones = CurrentLevel()->GetZones().size();
    // Tries a wrong item at the place of a piece, then the right item away from its slot. The
    // first entry fixes the element type as a pair of const char* and vector2, which lets the
    // second be written in plain braces.
    for (const auto& [item, place] : {std::pair{"ring", math::vector2(900, 200)}, {"coin", {600, 300}}}) {
        const advInventoryItem* object = Inventory().FindItemObject(item);
        const TransformNode* slot = object->GetParent();
        UseItem(item, place);
        // Compares pointers, since the very same object must return to the bar and to the same
        // parent, not a new one with the same name.
        ASSERT_EQ(Inventory().FindItemObject(item), object) << item;
        EXPECT_EQ(object->GetParent(), slot) << item;
        EXPECT_TRUE(CurrentLevel()->GetTutorialTextPanel())
            << item << ": no remark says which item the puzzle needs";
        CurrentLevel()->HideTutorialText();
        RunSeconds(1);
    }
    // A refused item must not leave an extra zone behind on the board.
    EXPECT_EQ(CurrentLevel()->GetZones().size(), zones);
    EXPECT_FALSE(FindModel("item_coin")->IsVisible());
}

// The exit wins over the use of the item: the player leaves at once, and the item returns to the
// bag instead of being lost.
TEST_F(PuzzleFrameTest, ThePlayerCanLeaveWithAnItemInHand)
{
    Give("coin");
    GoToPuzzle("Coins");
    UseItem("coin", "zone_goto_Attic");
    EXPECT_TRUE(ArrivesIn("Lodge_Attic"));
    EXPECT_TRUE(Inventory().FindItemObject("coin"));
}

TEST_F(PuzzleFrameTest, OneClickLeavesThePuzzleEvenWithAnItemInHand)
{
    Give("ring");
    // Runs with both click settings, because what a click does with something in hand could differ
    // between them. The asserts on GetRunningDrag make sure that something really is in hand
    // before the exit is clicked.
    for (const bool twice : {false, true}) {
        SetClicksTwice(twice);
        GoToPuzzle("Coins");
        ClickOn("item_other");
        ASSERT_TRUE(CurrentLevel()->GetRunningDrag());
        ClickOn("zone_goto_Attic");
        EXPECT_TRUE(ArrivesIn("Lodge_Attic")) << "with a piece in hand";

        GoToPuzzle("Coins");
        TakeItem("ring");
        ASSERT_TRUE(CurrentLevel()->GetRunningDrag());
        ClickOn("zone_goto_Attic");
        EXPECT_TRUE(ArrivesIn("Lodge_Attic")) << "with an item from the drawer in hand";
        WaitUntilFree();
        EXPECT_FALSE(CurrentLevel()->GetRunningDrag());
        EXPECT_TRUE(Inventory().FindItemObject("ring"));
    }
    UseFinger();
    GoToPuzzle("Coins");
    UseItem("ring", "zone_goto_Attic");
    EXPECT_TRUE(ArrivesIn("Lodge_Attic")) << "with an item that a finger has tapped";
    EXPECT_TRUE(Inventory().FindItemObject("ring"));
}

TEST_F(PuzzleFrameTest, APieceDroppedOnTheExitStaysThereAndTheExitStillWorks)
{
    GoToPuzzle("Coins");
    DragTo("item_other", "zone_goto_Attic");
    RunSeconds(1);
    ASSERT_EQ(GetPlace(), "Lodge_Coins");
    // Without this overlap the clicks below would hit a free exit and prove nothing.
    EXPECT_TRUE(FindModel("item_other")->Intersects(*FindModel("zone_goto_Attic")));
    // The first click picks up the item that lies there.
    ClickOn("zone_goto_Attic");
    RunSeconds(0.6f);
    // The piece is in hand again by now, and a click on the exit leaves in spite of that, as in
    // the test above.
    ClickOn("zone_goto_Attic");
    EXPECT_TRUE(ArrivesIn("Lodge_Attic"));
}

// Having the coin in the bag isn't enough to start the clock. The tolerance of 0.3 covers the time
// that UseItem itself takes.
TEST_F(PuzzleFrameTest, TheSolveTimeStartsWhenTheMissingItemIsPutIn)
{
    Give("coin");
    GoToPuzzle("Coins");
    RunSeconds(2);
    EXPECT_EQ(CurrentLevel()->GetSolveTime(), 0);
    UseItem("coin", "zone_slot");
    RunSeconds(2);
    EXPECT_NEAR(CurrentLevel()->GetSolveTime(), 2, 0.3f);
}

TEST_F(PuzzleFrameTest, ASkipUsesUpTheItemAndTheGameResumesOutsideThePuzzle)
{
    Give("coin");
    GoToPuzzle("Coins");
    // Brings up the remark on purpose, to check that the skip takes it away.
    ClickOn("zone_slot");
    ASSERT_TRUE(CurrentLevel()->GetTutorialTextPanel());
    ASSERT_TRUE(CurrentLevel()->Skip());
    EXPECT_FALSE(CurrentLevel()->GetTutorialTextPanel()) << "the puzzle still says which item is missing";
    EXPECT_TRUE(IsFinished());
    EXPECT_EQ(Inventory().GetItemCount(), 0);
    // The resume point moves to the Hall at the win itself, before the player has left, so a game
    // continued from here doesn't open the solved puzzle again.
    EXPECT_EQ(krUnique::Current()->GetResumeLocation(), "Hall");
    EXPECT_EQ(krUnique::Current()->GetResumeKind(), krUnique::RESUME_SCENE);
}

TEST_F(PuzzleFrameTest, TheReturnWaitsWhileInputIsBlocked)
{
    Give("coin");
    GoToPuzzle("Coins");
    CurrentLevel()->Skip();
    Game().BlockInput(5);
    // Stops half a second before the block of 5 ends. The return must be put off until then, but
    // not dropped.
    RunSeconds(4.5f);
    EXPECT_EQ(GetPlace(), "Lodge_Coins");
    EXPECT_TRUE(ArrivesIn("Lodge_Hall"));
}

TEST_F(PuzzleFrameTest, ASolvedPuzzleIsLeftOnceEvenAfterAClickOnTheExit)
{
    Give("coin");
    GoToPuzzle("Coins");
    CurrentLevel()->Skip();
    RunSeconds(2.85f);
    // The exit is clicked while the automatic return to the Hall is still to come. If both took
    // effect, the player would be taken out of the Attic again.
    ClickOn("zone_goto_Attic");
    RunSeconds(3);
    EXPECT_EQ(GetPlace(), "Lodge_Attic");
}

TEST_F(PuzzleFrameTest, AReplayHasAllItemsChangesNoProgressAndReturnsToTheBook)
{
    Give("coin");
    Manager().AddCheat(CHEAT_ADD_ITEMS, "", true, true);
    // The first pass leaves by the exit and the second by a skip. Both must end in the book, keep
    // the single coin in the bag and close the clue page again.
    for (const bool solved : {false, true}) {
        Replay("Coins");
        EXPECT_TRUE(krDiary::IsPageOpened("Lodge", 3, krDiary::CLUES));
        EXPECT_TRUE(FindModel("item_coin")->IsVisible());
        if (solved)
            EXPECT_TRUE(CurrentLevel()->Skip());
        else
            ClickOn("zone_goto_Attic");
        EXPECT_EQ(Inventory().GetItemCount(), 1);
        ASSERT_TRUE(WaitForPanel("Dairy_Puzzles_HO"));
        EXPECT_FALSE(IsFinished());
        EXPECT_FALSE(krDiary::IsPageOpened("Lodge", 3, krDiary::CLUES));
        EXPECT_EQ(krUnique::Current()->GetResumeLocation(), "Hall");
    }
}

// The close-up gives way to the scene below it. From Coins, the step back is the Attic, where its
// exit leads, and not the Hall, where the player was before. The pause panel must not open along
// the way.
TEST_F(PuzzleFrameTest, EscapeGoesOneStepBack)
{
    constexpr int escape = 27;
    OpenDial();
    PressKey(escape);
    ASSERT_TRUE(ArrivesIn("Lodge_Hall"));
    WaitUntilFree();
    GoToPuzzle("Coins");
    PressKey(escape);
    ASSERT_TRUE(ArrivesIn("Lodge_Attic"));
    EXPECT_FALSE(FindPanel("Pause"));
}

TEST_F(PuzzleFrameTest, ACloseUpClosesByAClickBesideItAndGivesTheBarBack)
{
    // Kept to show that the scene stays alive under the close-up: the same object must be the
    // current level afterwards.
    GameLevel* scene = CurrentLevel();
    OpenDial();
    EXPECT_TRUE(Game().GetGamePlayMenuPane()->GetName().starts_with("Minigame"));
    Click(640, 300);
    WaitUntilFree();
    Click(15, 700);
    WaitUntilFree();
    ASSERT_EQ(GetPlace(), "Lodge_Dial") << "a click on the picture or the bar must not close the close-up";

    Click(100, 150);
    ASSERT_TRUE(ArrivesIn("Lodge_Hall"));
    WaitUntilFree();
    EXPECT_EQ(CurrentLevel(), scene);
    EXPECT_TRUE(Game().GetGamePlayMenuPane()->GetName().starts_with("Inventory"));
    EXPECT_EQ(scene->GetMenuZoneRoot(), Game().GetGamePlayMenuPane());
    // Picking up the key and using it proves that the bar takes clicks again, and doesn't merely
    // look right.
    ClickZone("item_key");
    UseItem("key", "zone_desk");
    EXPECT_EQ(Inventory().GetItemCount(), 0);
    EXPECT_FALSE(HasLogged("Null ptr"));
}

TEST_F(PuzzleFrameTest, ASlowDoubleClickOnACloseUpsZoneLeavesTheCloseUpOpen)
{
    Model* wayIn = FindModel("zone_DoorOpenAction");
    // Moves the zone to a spot that the close-up leaves free, so one point is both the way in and
    // a place beside the close-up. The second click of a slow double click must not undo the
    // first, while a third one closes as usual.
    wayIn->SetPosition({60, 110});
    const Place beside(wayIn);
    ClickOn(beside);
    Game().StartMinigameZoom("Dial", "Lodge", false);
    RunSeconds(0.8f);
    ClickOn(beside);
    RunSeconds(1);
    EXPECT_EQ(GetPlace(), "Lodge_Dial");
    ClickOn(beside);
    EXPECT_TRUE(ArrivesIn("Lodge_Hall"));
}

TEST_F(PuzzleFrameTest, ASlowDoubleClickBesideTheCloseUpOnlyClosesTheCloseUp)
{
    Model* wayOn = FindModel("zone_goto_Attic");
    wayOn->SetPosition({60, 110});
    const Place beside(wayOn);
    OpenDial();
    ASSERT_EQ(GetPlace(), "Lodge_Dial");
    // The first click closes the dial. The second hits the exit now lying open at the same point,
    // and must not carry the player on to the Attic.
    for (int click = 0; click < 2; ++click) {
        ClickOn(beside);
        RunSeconds(0.8f);
    }
    EXPECT_FALSE(ArrivesIn("Lodge_Attic"));
    EXPECT_EQ(GetPlace(), "Lodge_Hall");
}

TEST_F(PuzzleFrameTest, ASlowDoubleClickBesideTheDiaryDoesNotLeaveThePuzzle)
{
    GoToPuzzle("Coins");
    Model* exit = FindModel("zone_goto_Attic");
    exit->SetPosition({40, 400});
    ClickButton("Minigame_wide", "DiaryButton");
    ASSERT_TRUE(WaitForPanel("Diary3"));
    RunSeconds(1);
    const Place beside(exit);
    for (int click = 0; click < 2; ++click) {
        ClickOn(beside);
        RunSeconds(0.7f);
    }
    EXPECT_FALSE(FindPanel("Diary3"));
    EXPECT_EQ(GetPlace(), "Lodge_Coins");
    // After another second the same click leaves the puzzle, so the exit is blocked for a short
    // time only.
    RunSeconds(1);
    ClickOn(beside);
    EXPECT_TRUE(ArrivesIn("Lodge_Attic"));
}

TEST_F(PuzzleFrameTest, ACloseUpStaysOpenWhereATutorialTakesNoClicks)
{
    OpenDial();
    Mouse::Instance().AddInputArea({500, 200, 700, 300});
    // This click closes the dial in other tests. While input is limited to an area elsewhere, it
    // must do nothing.
    Click(100, 150);
    Click(640, 350);
    RunSeconds(1);
    EXPECT_EQ(GetPlace(), "Lodge_Dial");
}

TEST_F(PuzzleFrameTest, ASolvedCloseUpClosesButAReplayReturnsToTheBook)
{
    OpenDial();
    CurrentLevel()->Skip();
    EXPECT_TRUE(ArrivesIn("Lodge_Hall"));
    WaitUntilFree();

    Replay("Dial");
    // The node outlives the level, which is why it can still be read after the replay has ended. A
    // scale left on it would carry over to whatever uses it next.
    const TransformNode* sharedRoot = CurrentLevel()->GetZoomNode();
    CurrentLevel()->Skip();
    ASSERT_TRUE(WaitForPanel("Dairy_Puzzles_HO"));
    EXPECT_EQ(sharedRoot->GetScale().x, 1);
}

// Scaling 400 once gives about 338.9, twice about 287.1; for 60 it is 50.8 against 43.1. The
// tolerance of 0.1 tells these apart.
TEST_F(NarrowPuzzleFrameTest, APuzzleIsScaledOnlyOnce)
{
    OpenDial();
    EXPECT_NEAR(FindModel("bg_background")->GetWorldRect().GetHeight(), 400 * 0.8472222f, 0.1f);
    GoToPuzzle("Coins");
    EXPECT_NEAR(FindModel("item_other")->GetWorldRect().GetHeight(), 60 * 0.8472222f, 0.1f);
}
