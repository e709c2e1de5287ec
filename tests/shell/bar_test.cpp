// Tests the real bars of the game with simple levels.

#include "adventure/inventory/advInventory.h"
#include "input/Mouse.h"
#include "scene/sprites/SpriteAnim.h"
#include "shell/bar/krGamePlayMenu.h"
#include "shell/diary/krDiary.h"
#include "support/Allocations.h"
#include "support/ShellTest.h"
#include "ui/PanelManager.h"

#include <limits>

namespace {
using Bar = krGamePlayMenu;
// The screen measures 1280 by 720, and y grows downwards. LOWER_EDGE is 8 pixels above the bottom,
// where the pointer opens the drawer. FAR_AWAY is close to the top, where nothing holds the drawer
// open.
constexpr math::vector2 LOWER_EDGE(640, 712);
constexpr math::vector2 FAR_AWAY(640, 60);

// Starts in the Hall with a closed drawer. The helpers look up the controls in the current bar at
// each call, because a puzzle shows another panel (Minigame_wide) than a scene (Inventory_wide).
class BarTest : public ShellTest
{
protected:
    void SetUp() override { Begin({}); }
    void Begin(const Settings& settings)
    {
        StartShell(settings);
        SkipIntroduction();
        // Start with the hint and the skip button fully charged.
        Profile::Instance().SetLocalInt("HintTimer_time", -2, "Lodge");
        // The hint time is stored for the chapter and the skip time for the single puzzle. Both
        // are written before GoTo, so that the Hall already starts with them.
        Profile::Instance().SetLocalInt("SkipTimer_time", -2, "Lodge_Riddle");
        GoTo("Hall");
    }

    static Bar& TheBar() { return *Bar::Current(); }
    template <class T = Model>
    static T* InBar(const char* name)
    {
        return TheBar().GetPane()->FindChild<T>(name);
    }
    // A smaller value means a drawer that is further open.
    static float GetDrawerY() { return InBar("DockingPane")->GetWorldPosition().y; }
    // A control such as the doll has one child for each pose and shows one of them at a time. The
    // result is null if none is visible, so callers that use it directly need a control that shows
    // a pose.
    static const Model* GetPose(const char* control)
    {
        for (const Model* pose : InBar(control)->FindChildren<Model>("*", false))
            if (pose->HasFlags(TransformNode::Visible))
                return pose;
        return nullptr;
    }

    // Returns the seconds until the bar reaches this state, or a number below 0 if that takes more than ten
    // seconds.
    float SecondsUntil(Bar::State state)
    {
        // The condition counts its own calls, and the first call comes before any frame has run,
        // hence the minus 1. If the state is reached at the 16th call, 15 frames have passed,
        // which is 0.25 seconds. A state that already holds gives 0, so tests that only ask
        // whether it comes compare with >= 0. Some tests ignore the result and use the call just
        // to let the time pass.
        int frames = 0;
        return RunUntil([&] { return ++frames, TheBar().GetState() == state; })
                   ? static_cast<float>(frames - 1) / 60
                   : -1;
    }
    // Works in scenes only, since the lock button of a puzzle is in another panel. The pointer
    // moves away afterwards, so that from then on the pin alone holds the drawer open.
    void Pin()
    {
        ClickButton("Inventory_wide", "LockButton");
        PointAt(FAR_AWAY);
        ASSERT_TRUE(TheBar().IsPinned());
    }
};

// --- The drawer ---

TEST_F(BarTest, TheDrawerOpensForThePointerAndClosesAfterItsHoldTime)
{
    const float shut = GetDrawerY();
    PointAt(LOWER_EDGE);
    EXPECT_NEAR(SecondsUntil(Bar::OPEN), 0.25, 0.06);
    EXPECT_LT(GetDrawerY(), shut - 50);
    // Three seconds are well over the hold time of 0.9, so it is the pointer that keeps the drawer
    // open.
    RunSeconds(3);
    EXPECT_EQ(TheBar().GetState(), Bar::OPEN);

    PointAt(FAR_AWAY);
    EXPECT_NEAR(SecondsUntil(Bar::CLOSING), 0.9, 0.06);
    EXPECT_GE(SecondsUntil(Bar::CLOSED), 0);
    // The comparison is exact, so that a drawer which drifts a little each time would be noticed.
    EXPECT_EQ(GetDrawerY(), shut);

    // If the pointer only touches the edge, the drawer must still stay open for the whole time.
    PointAt(LOWER_EDGE);
    PointAt(FAR_AWAY);
    // The hold time must count from the moment when the drawer is open, although the pointer left
    // while it was still shut or sliding.
    SecondsUntil(Bar::OPEN);
    EXPECT_NEAR(SecondsUntil(Bar::CLOSING), 0.9, 0.06);
    EXPECT_THAT(GetLogProblems(), testing::IsEmpty());
}

TEST_F(BarTest, AClosingDrawerCanOpenAgainFromWhereItIs)
{
    TheBar().ShowFor(0.1f);
    SecondsUntil(Bar::CLOSING);
    // After five frames the drawer is between its two ends, so a jump to either end can be told
    // from a smooth turn.
    RunFrames(5);
    const float turning = GetDrawerY();
    TheBar().ResetOpenTimer();
    EXPECT_EQ(TheBar().GetState(), Bar::OPENING);
    while (TheBar().GetState() == Bar::OPENING) {
        RunFrames();
        // If the drawer first jumped back to its shut position, y would exceed the turning point.
        // One pixel is allowed for the frame in which it turns.
        EXPECT_LE(GetDrawerY(), turning + 1);
    }
}

TEST_F(BarTest, ShowForAddsUpAndThePointerOnlyStopsTheTime)
{
    // The two calls give 2 seconds, counted from when the drawer is open. After half a second 1.5
    // are left, and the 3 seconds under the pointer use up none of them. One more second makes the
    // 2.5 that are expected at the end.
    TheBar().ShowFor(1);
    TheBar().ShowFor(1);
    SecondsUntil(Bar::OPEN);
    const float open = GetDrawerY();
    RunSeconds(0.5f);
    PointAt(LOWER_EDGE);
    RunSeconds(3);
    TheBar().ShowFor(1);
    PointAt(FAR_AWAY);
    EXPECT_EQ(GetDrawerY(), open) << "The drawer has jumped";
    EXPECT_NEAR(SecondsUntil(Bar::CLOSING), 2.5, 0.1);
}

TEST_F(BarTest, APinnedDrawerStaysThroughCloseUpsScenesAndRuns)
{
    Pin();
    const float open = GetDrawerY();
    // Tries what would make an unpinned drawer close: a very short time to show it, and then two
    // seconds without the pointer. The check box and the position are compared as well, because
    // each could be wrong while IsPinned is still true.
    const auto expectPinned = [&] {
        TheBar().ResetOpenTimer();
        TheBar().ShowFor(0.1f);
        RunSeconds(2);
        EXPECT_TRUE(TheBar().IsPinned());
        EXPECT_TRUE(InBar<PanelControlCheckBox>("LockButton")->IsChecked());
        EXPECT_EQ(GetDrawerY(), open);
    };
    ClickZone("zone_gomini_chest_zoom");
    expectPinned();
    GoTo("Attic");
    expectPinned();
    Crash();
    GoTo("Hall");
    expectPinned();

    // A second click on the same button takes the pin off. The pointer must leave too, or it would
    // hold the drawer open.
    ClickButton("Inventory_wide", "LockButton");
    PointAt(FAR_AWAY);
    EXPECT_GE(SecondsUntil(Bar::CLOSED), 0);
}

TEST_F(BarTest, IfTheDrawerCannotBePinnedTheCheckBoxStaysOff)
{
    auto* box = InBar<PanelControlCheckBox>("LockButton");
    // Press is called on the box itself, while the drawer is shut. The box has to go back to off,
    // or it would show a pin that does not exist.
    box->Press();
    EXPECT_FALSE(box->IsChecked());
    EXPECT_EQ(TheBar().GetState(), Bar::CLOSED);
}

TEST_F(BarTest, PinningAPuzzlesDrawerDoesNotPinTheScenes)
{
    GoToPuzzle("Riddle");
    ClickButton("Minigame_wide", "LockButton");
    EXPECT_TRUE(TheBar().IsPinned());
    PointAt(FAR_AWAY);
    GoTo("Hall");
    EXPECT_FALSE(TheBar().IsPinned());
}

TEST_F(BarTest, TheDrawerClosesIfACloseUpOpensWhileItSlides)
{
    const float shut = GetDrawerY();
    TheBar().ShowFor(1);
    // Seven frames are about 0.12 seconds, roughly half of the 0.25 that the drawer needs to open,
    // so the close-up starts in the middle of the slide.
    RunFrames(7);
    Game().StartMiniAdventure("chest_zoom", "Lodge", false);
    RunSeconds(1);
    EXPECT_EQ(TheBar().GetState(), Bar::CLOSED);
    EXPECT_EQ(GetDrawerY(), shut);
    // The interrupted slide must not leave the drawer stuck: the edge has to open it as before.
    PointAt(LOWER_EDGE);
    EXPECT_GE(SecondsUntil(Bar::OPEN), 0);
}

TEST_F(BarTest, TheDrawerStaysOpenWhileATappedItemIsInHand)
{
    advInventory& items = advInventory::Instance();
    items.AddItem("key", false);
    UseFinger();
    GoTo("Hall");
    OpenBar();
    ClickOn(items.FindItemObject("key")->GetParent());
    // Three seconds exceed the hold time, so the drawer would have closed without the item in
    // hand. The key must also be seen: its lower end is on the screen, and it is raised above its
    // slot, which is its parent.
    const auto expectToWait = [&] {
        RunSeconds(3);
        const DragRecord* drag = CurrentLevel()->GetRunningDrag();
        ASSERT_TRUE(drag && drag->item.Get() == items.FindItemObject("key")) << GetPlace();
        EXPECT_LT(drag->item->AsModel()->GetWorldRect().bottom, 720) << GetPlace();
        EXPECT_LT(drag->item->GetWorldPosition().y, drag->item->GetParent()->GetWorldPosition().y)
            << GetPlace() << ": the item looks as if it had been put back";
    };
    expectToWait();
    ClickOn("zone_gomini_chest_zoom");
    expectToWait();
    EXPECT_EQ(GetPlace(), "Lodge_chest_zoom");
    // The next tap on the key puts it back. After that, the drawer can close.
    ClickOn(items.FindItemObject("key")->GetParent());
    PointAt(FAR_AWAY);
    ClickOn(FAR_AWAY);
    EXPECT_GE(SecondsUntil(Bar::CLOSED), 0);
}

TEST_F(BarTest, TheLowerEdgeDoesNotOpenTheDrawerBehindTheDiary)
{
    constexpr int escape = 27;
    for (const bool byFinger : {false, true}) {
        if (byFinger) {
            UseFinger();
            GoTo("Hall");
        }
        ClickOn(InBar("DiaryButton"));
        ASSERT_TRUE(WaitForPanel("Diary3"));
        // While the diary is open, this click must not reach the edge. The same click is repeated
        // after the diary has closed, to show that the diary was the reason.
        ClickOn(LOWER_EDGE);
        RunSeconds(0.5f);
        EXPECT_EQ(TheBar().GetState(), Bar::CLOSED);
        PressKey(escape);
        // The key press alone is not enough. The level must have left the dialog before the edge
        // can react again.
        ASSERT_TRUE(RunUntil([] { return !CurrentLevel()->IsUnderDialog(); }));
        ClickOn(LOWER_EDGE);
        EXPECT_GE(SecondsUntil(Bar::OPEN), 0);
        PointAt(FAR_AWAY);
        // With the mouse, the drawer has to be shut again before the second round, which expects
        // it closed. By finger the wait is left out, and no round follows.
        EXPECT_TRUE(byFinger || SecondsUntil(Bar::CLOSED) >= 0);
    }
}

TEST_F(BarTest, ADoubleTapThatOpensTheDrawerTakesNoItem)
{
    advInventory::Instance().AddItem("key", false);
    UseFinger();
    GoTo("Hall");
    // The tap is made at the x of the key, so that the opening drawer brings the key to the
    // finger. Anywhere else the second tap could not pick up an item, and the test would prove
    // nothing.
    const math::vector2 key = advInventory::Instance().FindItemObject("key")->GetWorldPosition();
    ClickOn({key.x, LOWER_EDGE.y});
    // Tap again while the drawer is opening.
    ClickOn({key.x, LOWER_EDGE.y});
    RunSeconds(0.15f);
    PressAgain();
    RunSeconds(0.1f);
    Release();
    EXPECT_EQ(TheBar().GetState(), Bar::OPEN);
    EXPECT_FALSE(CurrentLevel()->GetRunningDrag());
}

TEST_F(BarTest, ATapOnTheLowerEdgeOpensAndClosesTheDrawer)
{
    advInventory::Instance().AddItem("key", false);
    UseFinger();
    GoTo("Hall");
    OpenBar();
    const ref<advInventoryItem> key(advInventory::Instance().FindItemObject("key"));
    // Here the edge and the key lie on top of each other, so each tap could mean either of them.
    const math::vector2 edge(key->GetWorldPosition().x, LOWER_EDGE.y);
    // Each call starts from the state that the one before has left, so the expected states must
    // alternate. The second of waiting covers the slide and keeps the taps far enough apart to
    // count as two.
    const auto expectAfterTap = [&](Bar::State state) {
        ClickOn(edge);
        RunSeconds(1);
        EXPECT_EQ(TheBar().GetState(), state);
        EXPECT_FALSE(CurrentLevel()->GetRunningDrag());
    };
    expectAfterTap(Bar::CLOSED);
    expectAfterTap(Bar::OPEN);
    // A double tap must count as one tap.
    SetClicksTwice(true);
    expectAfterTap(Bar::CLOSED);
    expectAfterTap(Bar::OPEN);
    SetClicksTwice(false);
    // Two taps 0.7 seconds apart still count as one. The drawer is open at first, so the first
    // pair must leave it closed; if both taps counted, it would be open again. The second pair
    // then opens it.
    for (const Bar::State state : {Bar::CLOSED, Bar::OPEN}) {
        ClickOn(edge);
        RunSeconds(0.7f);
        expectAfterTap(state);
    }
    // The tap must also work while a tutorial blocks the upper part of the screen.
    Mouse::Instance().AddInputArea({0, 300, 1280, 720});
    expectAfterTap(Bar::CLOSED);
    expectAfterTap(Bar::OPEN);
    // The input area belongs to the mouse and not to the level, so it would also block the taps
    // that follow.
    Mouse::Instance().ClearInputAreas();
    // If a tutorial waits for an item in the drawer, the drawer must stay open.
    TheBar().ShowFor(std::numeric_limits<float>::infinity());
    ClickOn(edge);
    EXPECT_TRUE(CurrentLevel()->GetRunningDrag());
    RunSeconds(1);
    expectAfterTap(Bar::OPEN);
    TheBar().ResetOpenTimer();

    // A tap a little higher picks up the key. On a touch screen, the key stays near its slot until the next
    // tap, so the drawer must stay open.
    ClickOn({edge.x, edge.y - 15});
    ASSERT_TRUE(CurrentLevel()->GetRunningDrag());
    RunSeconds(1);
    ClickOn(edge);
    RunSeconds(1);
    EXPECT_EQ(TheBar().GetState(), Bar::OPEN);
    Pin();
    // A tap on the edge must not undo a pin.
    ClickOn(edge);
    EXPECT_TRUE(TheBar().IsPinned());
}

TEST_F(BarTest, AfterAnItemIsUsedByFingerTheDrawerStaysOpenUntilTheNextTap)
{
    advInventory& items = advInventory::Instance();
    for (const char* item : {"coin", "ring"})
        items.AddItem(item, false);
    UseFinger();
    GoTo("Hall");
    const auto tap = [&](const char* item) {
        ClickOn(items.FindItemObject(item)->GetParent());
        RunSeconds(0.5f);
        EXPECT_TRUE(CurrentLevel()->GetRunningDrag());
    };
    // The item is no longer in hand, yet the drawer must stay open well beyond its hold time, so
    // that the player can try another item at once.
    const auto expectRefused = [&](const char* how) {
        RunSeconds(3);
        EXPECT_FALSE(CurrentLevel()->GetRunningDrag()) << how;
        EXPECT_EQ(TheBar().GetState(), Bar::OPEN) << how;
    };
    for (const bool twice : {false, true}) {
        SetClicksTwice(twice);
        OpenBar();
        tap("coin");
        ClickOn("zone_desk");
        expectRefused("used on a zone");
        // A click on a notification must not close the drawer.
        PanelManager::Instance().AddPanel("Notification1_Figures");
        RunSeconds(2);
        ClickButton("Notification1_Figures", "Close");
        expectRefused("after a notification");
        // A tap that the game ignores must not count as the next tap, which would close the
        // drawer.
        CurrentLevel()->LockInput(0.5f);
        ClickOn(FAR_AWAY);
        expectRefused("after a tap while input was locked");
        tap("ring");
        ClickOn(FAR_AWAY);
        expectRefused("used where there is no zone");
        // The next tap on the scene closes the drawer.
        ClickOn(FAR_AWAY);
        EXPECT_NEAR(SecondsUntil(Bar::CLOSING), 0.8, 0.2);
        // Lets the slide end, so that the second round, with double taps, starts from a closed
        // drawer.
        SecondsUntil(Bar::CLOSED);
    }
    SetClicksTwice(false);

    OpenBar();
    PointAt(items.FindItemObject("coin")->GetParent());
    Press();
    CarryTo({400, 450});
    Release();
    // Carrying an item with the finger held down must end in the same way as tapping the item and
    // then a zone.
    expectRefused("dragged");
    ClickOn(LOWER_EDGE);
    EXPECT_GE(SecondsUntil(Bar::CLOSED), 0);
    RunSeconds(1);

    // If the player drags an item over the scene for some time, the drawer closes, because it covers a part
    // of the scene.
    OpenBar();
    PointAt(items.FindItemObject("coin")->GetParent());
    Press();
    CarryTo({400, 450});
    EXPECT_GE(SecondsUntil(Bar::CLOSED), 0);
    Release();
    // The drawer was closed a moment ago, but expectRefused asks for an open one. So the return of
    // the coin has to open it again.
    expectRefused("dragged for a long time");
}

TEST_F(BarTest, AnItemTakenByFingerToAnotherPlaceKeepsTheDrawerOpen)
{
    advInventory& items = advInventory::Instance();
    items.AddItem("coin", false);
    UseFinger();
    GoTo("Hall");
    OpenBar();
    ClickOn(items.FindItemObject("coin")->GetParent());
    ClickOn("zone_goto_Attic");
    // Five seconds cover the change of scene and the hold time after it.
    RunSeconds(5);
    ASSERT_EQ(CurrentLevel()->GetLevelName(), "Attic");
    EXPECT_EQ(TheBar().GetState(), Bar::OPEN);

    // The player no longer holds the coin, so this tap on an exit closes the drawer.
    ClickOn("zone_goto_Hall");
    RunSeconds(5);
    ASSERT_EQ(CurrentLevel()->GetLevelName(), "Hall");
    EXPECT_EQ(TheBar().GetState(), Bar::CLOSED);
}

TEST_F(BarTest, TheDrawerClosesOnceAFingerHasUsedTheLastItem)
{
    advInventory::Instance().AddItem("key", false);
    UseFinger();
    GoTo("Hall");
    UseItem("key", "zone_desk");
    ASSERT_EQ(advInventory::Instance().GetItemCount(), 0);
    // Unlike after a refused item, there is nothing left to choose from, so the drawer closes
    // without another tap.
    EXPECT_GE(SecondsUntil(Bar::CLOSED), 0);
}

TEST_F(BarTest, AnItemsNameMovesWithItWhileTheDrawerOpens)
{
    advInventory::Instance().AddItem("key", false);
    GoTo("Hall");
    const ref<advInventoryItem> key(advInventory::Instance().FindItemObject("key"));
    PointAt({key->GetWorldPosition().x, LOWER_EDGE.y});
    SecondsUntil(Bar::OPEN);
    RunFrames();
    Model* name = InBar("text");
    ASSERT_TRUE(name->IsVisible());
    // The name must end above the key. A name that had stayed at the height of the shut drawer
    // would be below it.
    EXPECT_LT(name->GetWorldRect().bottom, key->GetWorldRect().top);
}

class NarrowBarTest : public BarTest
{
    // Replaces the SetUp of BarTest and does not call it, because that would start the shell with
    // the normal settings first.
    void SetUp() override { Begin({.narrow = true}); }
};

TEST_F(NarrowBarTest, TheDrawerNeverMoves)
{
    EXPECT_EQ(TheBar().GetPane()->GetName(), "Inventory");
    TheBar().ShowFor(1);
    TheBar().Open();
    TheBar().Close();
    PointAt(LOWER_EDGE);
    EXPECT_EQ(TheBar().GetState(), Bar::CLOSED);
}

// --- Hint and skip ---

TEST_F(BarTest, TheDollGivesAHintAndGrowsBackWithTheRecharge)
{
    ClickOn(InBar("HintButton"));
    EXPECT_EQ(Profile::Instance().GetGlobalInt("Hint_Use"), 1);
    EXPECT_EQ(TheBar().GetDollState(), Poses::USE);
    // The first hint has used up the charge, so a second one is refused.
    EXPECT_FALSE(TheBar().OnHintPressed());

    TheBar().SetDollState(Bar::DOLL_RECHARGING);
    // The recharge takes 30 seconds. With 18.75 left, 37.5 percent are done, and the expected
    // frame uses the whole number 37. With 41 frames this would be 40 * 37 / 100 = 14 and not 15.
    Scene()->SetHintTimeLeft(30 * 0.625f);
    RunFrames();
    const SpriteAnim* growing = Poses::GetFlipBook(GetPose("doll"));
    EXPECT_EQ(growing->GetFrame(), (growing->GetFrameCount() - 1) * 37 / 100);

    // These are 19 seconds in steps of 0.1, just more than the 18.75 that were left.
    RunFrames(190, 0.1f);
    EXPECT_EQ(GetPose("doll")->GetName(), "interface_doll_idle1");
    EXPECT_TRUE(TheBar().OnHintPressed());
}

TEST_F(BarTest, AClickThatIsTooLateToSkipAFilmUsesNoHint)
{
    Game().PlayMovie("Main_Lodge_Film", "Lodge", false, true, false, false);
    ASSERT_TRUE(WaitForFilm("Main_Lodge_Film"));
    // The pointer is placed while the film still runs and does not move again. So the press comes
    // down where the skip button was, but after the film has ended.
    PointAt("VideoSkip");
    ASSERT_TRUE(RunUntil([&] { return !Game().IsMoviePlaying(); }));
    Press();
    RunSeconds(1);
    Release();
    // A value of -1 means that no hint has been used. The next click shows that the hint was
    // available all the time.
    EXPECT_EQ(Profile::Instance().GetGlobalInt("Hint_Use"), -1);
    ClickOn(InBar("HintButton"));
    EXPECT_EQ(Profile::Instance().GetGlobalInt("Hint_Use"), 1);
}

TEST_F(BarTest, APlainHintButtonIsShownUntilTheDollIsFound)
{
    for (const char* value : {"gameplay_doll_found", "gameplay_map_found"})
        Profile::Instance().SetGlobalInt(value, -1);
    // The values change while the Hall is open, so the scene is entered again for the bar to take
    // them up.
    GoTo("Hall");
    for (const char* hidden : {"doll", "HintButton", "MapButton", "expert_mode"})
        EXPECT_FALSE(InBar(hidden)->IsVisible()) << hidden;

    ClickOn(InBar("HintButton2"));
    EXPECT_EQ(InBar("HintButton2")->GetDescriptor()->name, "inventory2_button_hint_grow");
    // About 30.2 seconds pass, just over the full recharge time.
    RunFrames(302, 0.1f);
    EXPECT_EQ(InBar("HintButton2")->GetDescriptor()->name, "inventory2_button_hint_full");
}

TEST_F(BarTest, AnExpertGetsNoHelp)
{
    Game().SetGameDifficulty(krGameManager::EXPERT);
    GoTo("Hall");
    EXPECT_TRUE(InBar("expert_mode")->IsVisible());
    // SetUp has charged both the hint and the skip, so a refusal can only come from the
    // difficulty.
    EXPECT_FALSE(TheBar().OnHintPressed());
    GoToPuzzle("Riddle");
    RunSeconds(1);
    EXPECT_EQ(GetPose("skip_plate")->GetName(), "interface_skip_button_grow");
    EXPECT_FALSE(TheBar().OnSkipPressed());
    EXPECT_EQ(Profile::Instance().GetGlobalInt("Hint_Use"), -1);
}

TEST_F(BarTest, TheDollSleepsWhenThePlayerChoosesTheExpertMode)
{
    const auto isAwake = [] { return GetPose("doll")->GetName() != "interface_doll_grow"; };
    for (const std::string puzzle : {"", "Riddle"}) {
        if (!puzzle.empty())
            GoToPuzzle(puzzle);
        // Tries a hint that is ready and one that is half charged. In both cases the doll has to
        // stay at frame 0 for 20 seconds, which is longer than the 15 left. Back in the casual
        // mode, the same 20 seconds are enough for it to wake up.
        for (const float secondsLeft : {0.0f, 15.0f}) {
            SCOPED_TRACE(testing::Message() << GetPlace() << ", " << secondsLeft << " seconds left");
            CurrentLevel()->SetHintTimeLeft(secondsLeft);
            CurrentLevel()->SetSkipTimeLeft(secondsLeft);
            Game().SetGameDifficulty(krGameManager::EXPERT);
            RunSeconds(1);
            EXPECT_FALSE(RunUntil(isAwake, 20));
            EXPECT_EQ(Poses::GetFlipBook(GetPose("doll"))->GetFrame(), 0);

            Game().SetGameDifficulty(krGameManager::CASUAL);
            EXPECT_TRUE(RunUntil(isAwake, 20));
        }
    }
}

TEST_F(BarTest, TheExpertsMarkFollowsTheDifficultyDuringAPuzzle)
{
    Game().SetGameDifficulty(krGameManager::EXPERT);
    GoToPuzzle("Riddle");
    ASSERT_TRUE(InBar("expert_mode")->IsVisible());
    PanelManager::Instance().AddPanel("Options");
    RunSeconds(1);
    ClickButton("Options", "button_diff_up");
    // The mark must go at once, while the puzzle is still open, and not only when the bar is next
    // set up.
    EXPECT_FALSE(InBar("expert_mode")->IsVisible());
}

TEST_F(BarTest, InAPuzzleTheBarShowsTheSkipTimer)
{
    GoToPuzzle("Riddle");
    CurrentLevel()->LoadHintTimer();
    // After 5 of the 10 seconds the plate has begun to grow, but a click must not win the puzzle
    // yet. After 5 more the same click skips it and leads back to the Hall.
    CurrentLevel()->SetSkipTime(10);
    RunSeconds(5);
    EXPECT_EQ(GetPose("skip_plate")->GetName(), "interface_skip_button_grow");
    EXPECT_GT(Poses::GetFlipBook(GetPose("skip_plate"))->GetFrame(), 0);
    ClickOn(InBar("SkipButton"));
    EXPECT_FALSE(CurrentLevel()->IsWon());

    RunSeconds(5);
    ClickOn(InBar("SkipButton"));
    EXPECT_TRUE(RunUntil([] { return GetPlace() == "Lodge_Hall"; }));
}

TEST_F(BarTest, TheHintButtonOfAComputersBarWorksAtOnce)
{
    LoadXml(R"(<Panels><Panel name="Terminal_bar"><Attribute name="bComputer" type="INT" val="1"/>
        <PanelControl name="doll" mdl_idx="interface_doll_idle0"/>
        <PanelControl type="Button" name="HintButton2" mdl_idx="inventory2_button_hint_full"/></Panel></Panels>)");
    // The panel is bound by hand, because no scene here opens such a bar. It has just the controls
    // that the test needs.
    TheBar().Bind(PanelManager::Instance().AddPanel("Terminal_bar"));
    EXPECT_TRUE(TheBar().OnHintPressed());
    EXPECT_EQ(TheBar().GetDollState(), Poses::GROW);
    EXPECT_TRUE(InBar("HintButton2")->IsVisible());
}

TEST_F(BarTest, TheDiaryOnTheBarStaysOpenUntilItHasBeenRead)
{
    const auto hand = [] { return Poses::GetFlipBook(InBar("Diary")); };
    const auto liesOpen = [] { return InBar("DiaryButton")->GetDescriptor()->name.ends_with("opened"); };
    krDiary::OpenPage("Sisters", 0, krDiary::CLUES);
    krDiary::OpenPage("Sisters", 0, krDiary::STORY);
    EXPECT_TRUE(liesOpen());
    EXPECT_TRUE(hand()->IsPlaying()) << "The second new page must not end the animation at once";
    EXPECT_EQ(hand()->GetFrame(), 0);

    GoTo("Attic");
    EXPECT_TRUE(liesOpen());
    // In the new scene the diary still lies open, but the animation must not play again, so it
    // stands at its last frame.
    EXPECT_EQ(hand()->GetFrame(), hand()->GetFrameCount() - 1);

    ClickOn(InBar("DiaryButton"));
    ClickButton("Diary3", "button_close");
    EXPECT_FALSE(liesOpen());
    EXPECT_EQ(hand()->GetFrame(), 0);
}

// A click on the bar also closes an open diary. So the second click could close the diary that the first has
// opened, or press the button after the first has closed the diary.
TEST_F(BarTest, ASlowDoubleClickOnlyOpensOrClosesTheDiary)
{
    const auto clickTwice = [this](const char* button) {
        const Place place(InBar(button));
        for (int click = 0; click < 2; ++click) {
            ClickOn(place);
            // The second click comes too late for a usual double click, but it must still not
            // count.
            RunSeconds(0.7f);
        }
        RunSeconds(1);
    };
    for (const bool finger : {false, true}) {
        if (finger)
            UseFinger();
        for (const char* below : {"DiaryButton", "MenuButton", "HintButton"}) {
            SCOPED_TRACE(testing::Message() << below << (finger ? " by finger" : ""));
            clickTwice("DiaryButton");
            EXPECT_TRUE(FindPanel("Diary3"));
            // The first click closes the diary, and the second lands on the button below it. No
            // dialog may be open afterwards, neither the diary nor the menu, and the hint must
            // still be unused.
            clickTwice(below);
            EXPECT_FALSE(CurrentLevel()->IsUnderDialog());
            EXPECT_TRUE(CurrentLevel()->IsHintReady());
        }
    }
}

TEST_F(BarTest, TheIdleDollAllocatesNothingAndSleepsAfterAHint)
{
    // Flip-books only advance while they are drawn, so the test advances them.
    const std::vector<Model*> poses = InBar("doll")->FindChildren<Model>("*", false);
    // Plays until the doll changes its state, and returns the new one. The limit of 1000 frames
    // ends the loop if the doll is stuck; the old state is then returned, and the comparison
    // fails.
    const auto playPose = [&] {
        const Bar::DollState state = TheBar().GetDollState();
        for (int frame = 0; frame < 1000 && TheBar().GetDollState() == state; ++frame) {
            for (const Model* pose : poses)
                if (pose->IsVisible())
                    Poses::GetFlipBook(pose)->Update();
            RunFrames(1, 0.1f);
        }
        return TheBar().GetDollState();
    };
    // Remove the glints, because they allocate memory when they first appear.
    Scene()->ClearHighlights();
    RunSeconds(3);
    const long before = CountAllocations();
    // The calls in the braces run from left to right, so the array holds the states in the order
    // of time. It needs no memory from the heap, which would spoil the count.
    const std::array states = {playPose(), playPose(), playPose(), playPose()};
    EXPECT_EQ(CountAllocations(), before);
    const auto another = testing::AnyOf(Poses::IDLE1, Poses::IDLE2);
    // After each special movement the doll goes back to IDLE0, and either of the two movements may
    // come next.
    EXPECT_THAT(states, testing::ElementsAre(another, Poses::IDLE0, another, Poses::IDLE0));

    ASSERT_TRUE(TheBar().OnHintPressed());
    EXPECT_EQ(playPose(), Poses::GROW);
}
} // namespace
