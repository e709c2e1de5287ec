// Tests the hints, the penalties for wrong clicks, and the achievements of a search.
#include "SearchTest.h"
#include "input/Mouse.h"

// --- Hints and wrong clicks ---

TEST_F(SearchTest, HintsShowFreeObjectsFirstAndThenCloseUpsAndLocks)
{
    StartList({"thimble", "cup"});
    Scene()->SetItemLock(FindModel("thimble"), true, "zone_drawer");
    // Waits until the previous hint must have ended, then asks for a new one. The answer "none"
    // means that the scene refused, which differs from a hint that shows no node.
    const auto ask = [this] {
        RunSeconds(1.1f);
        EXPECT_EQ(Hinted(), "") << "a hint must end after a second";
        return Scene()->ShowHint() ? Hinted() : "none";
    };
    // A single request could name the cup by chance, so it is repeated.
    for (int i = 0; i < 5; ++i)
        EXPECT_EQ(ask(), "cup");
    ClickZone("cup");
    EXPECT_EQ(ask(), "zone_zoom_Desk");
    Scene()->SetItemLock(FindModel("thimble"), true, "bg_desk");
    EXPECT_EQ(ask(), "bg_desk")
        << "the node that opens the lock is in the scene, so the hint must show this node";

    Scene()->SetItemLock(FindModel("thimble"), true, "zone_drawer", "no such node");
    ClickZone("zone_zoom_Desk");
    EXPECT_EQ(ask(), "zone_drawer");
    ClickZone("zone_drawer");
    EXPECT_EQ(ask(), "thimble");
    ClickOn("thimble");
    EXPECT_FALSE(Scene()->ShowHint()) << "the last object is already in flight, so there must be no hint";
}

TEST_F(SearchTest, AHintToLeaveTheCloseUpDoesNotCountAsUsed)
{
    StartList({"cup", "hammer", "nail", "thimble"});
    EXPECT_FALSE(FindModel("zone_zoom_Desk")->IsVisible())
        << "the close-up's object isn't listed yet, so its zone must be hidden";
    // The zone is hidden and can't be clicked, so the close-up is opened directly. Nothing on the
    // list lies in it, so the only possible advice is to leave it.
    Scene()->OpenZoom(FindModel("zone_zoom_Desk"));
    EXPECT_FALSE(Scene()->ShowHint());
    EXPECT_EQ(TheShed().leaveHints, 1);
    EXPECT_FALSE(Scene()->GetSearch().achievements.IsHintUsed());
}

TEST_F(SearchTest, SixQuickWrongClicksBlockThePointerForAMoment)
{
    // Clicks an empty spot the given number of times and tells whether the pointer is blocked now.
    // With 0 it only asks.
    const auto miss = [this](int times) {
        for (int i = 0; i < times; ++i)
            Click(1000, 50);
        return Find("CrazyCursor") != nullptr;
    };
    Enter();
    EXPECT_FALSE(miss(10)) << "clicks before the search must not count";
    StartList({"cup", "hammer"});
    EXPECT_FALSE(miss(5));
    ClickOn("cup");
    EXPECT_FALSE(miss(5)) << "a find must reset the number of wrong clicks";
    RunSeconds(4);
    EXPECT_FALSE(miss(1)) << "old wrong clicks must no longer count";
    for (int i = 0; i < 5; ++i)
        Click(1000, 700);
    EXPECT_FALSE(miss(0)) << "clicks on the bar must not count";

    ASSERT_TRUE(miss(1));
    EXPECT_TRUE(Scene()->IsInputLocked());
    MovePointer(10, 10);
    RunSeconds(2.1f);
    EXPECT_FALSE(Find("CrazyCursor"));
    EXPECT_FALSE(Scene()->IsInputLocked());
    // The pointer was moved to 10, 10 during the block, but must be back at the place where the
    // block began.
    EXPECT_EQ(Mouse::Instance().GetPosition(), math::vector2(1000, 50));
}

TEST_F(SearchTest, ADoubleClickThatFindsAnObjectDoesNotCountAsAWrongClick)
{
    StartList({"cup", "hammer", "nail"});
    ClickOn("cup");
    PressAgain();
    Release();
    // The place is taken before the first click, because the second click must hit the same spot
    // after the hammer has been found.
    const Place hammer("hammer");
    for (int click = 0; click < 2; ++click) {
        ClickOn(hammer);
        RunSeconds(0.7f);
    }
    EXPECT_EQ(TheShed().wrongClicks, 0);
    // A single click on an empty spot must still count, which shows that the zero above isn't due
    // to a counter that never moves.
    Click(1000, 50);
    EXPECT_EQ(TheShed().wrongClicks, 1);
}

TEST_F(SearchTest, AClickJustBesideAnObjectAlsoFindsIt)
{
    StartList({"cup", "hammer", "nail"});
    const math::rect cup = FindModel("cup")->GetWorldRect();
    // Twelve pixels beside the cup is a wrong click, while six pixels still finds it. The counter
    // therefore stays at 1 after the second click.
    Click(cup.left - 12, cup.GetCenter().y);
    EXPECT_EQ(TheShed().wrongClicks, 1);
    Click(cup.left - 6, cup.GetCenter().y);
    RunSeconds(2);
    EXPECT_FALSE(FindModel("cup")->IsVisible());
    EXPECT_EQ(TheShed().wrongClicks, 1);
}

TEST_F(SearchTest, ADoubleClickFindsOnlyOneOfTwoThingsThatLieCloseTogether)
{
    StartList({"cup", "hammer", "nail", "rope", "saw"});
    // The values are the object to click, the neighbour that is moved beside it, whether the
    // second click is slow, and whether a finger is used.
    const std::tuple<const char*, const char*, bool, bool> cases[] = {
        {"cup", "hammer", false, false},
        {"hammer", "nail", true, false},
        {"nail", "rope", false, true},
        {"rope", "saw", true, true},
    };
    for (const auto& [name, next, isSlow, byFinger] : cases) {
        SCOPED_TRACE(name);
        Application::Current()->SetTouchScreen(byFinger);
        Model* neighbour = FindModel(next);
        const math::rect thing = FindModel(name)->GetWorldRect();
        const math::rect box = neighbour->GetWorldRect();
        // Puts the neighbour two pixels to the right of the object, with both centres at the same
        // height. If the object ends at 200, the neighbour begins at 202 and the click is at 198,
        // near enough for the second click to find the neighbour by mistake.
        neighbour->SetPosition(
            neighbour->GetPosition() +
            math::vector2(thing.right + 2 - box.left, thing.GetCenter().y - box.GetCenter().y));
        const int left = List().CountLeft();
        Click(thing.right - 2, thing.GetCenter().y);
        isSlow ? Press() : PressAgain();
        Release();
        RunSeconds(2);
        EXPECT_EQ(List().CountLeft(), left - 1);
    }
}

TEST_F(SearchTest, TooManyWrongTapsLockATouchScreenForThreeSeconds)
{
    Enter();
    Application::Current()->SetTouchScreen(true);
    Scene()->ShowCrazyCursor();
    RunSeconds(2.9f);
    // Shortly before the three seconds are over, the picture must still be fully opaque. It may
    // fade only afterwards, and is gone after 3.4 seconds.
    EXPECT_EQ(Find("CrazyCursor")->GetColor(), 0xFFFFFFFF);
    EXPECT_TRUE(Scene()->IsInputLocked());
    RunSeconds(0.5f);
    EXPECT_FALSE(Find("CrazyCursor"));
    EXPECT_FALSE(Scene()->IsInputLocked());
}

// --- Achievements ---

TEST_F(SearchTest, FiveFindsWithinTenSecondsAreAnAchievement)
{
    const Achievement& speed = Offer("HO_CollectSpeed_1");
    StartList({"cup", "hammer", "nail", "rope", "saw", "boot", "comb"});
    ClickZone("cup");
    // The cup is now too old to count. The next four finds make five in all, but only four within
    // ten seconds, so the boot is the one that completes the achievement.
    RunSeconds(10);
    for (const char* object : {"hammer", "nail", "rope", "saw"})
        ClickZone(object);
    EXPECT_FALSE(speed.IsUnlocked());
    ClickZone("boot");
    EXPECT_TRUE(speed.IsUnlocked());
}

TEST_F(SearchTest, TimeAndHintsCountOverAllVisitsButForOneStageOnly)
{
    const Achievement& quick = Offer("HO_FinishTime_All", 9);
    const Achievement& unaided = Offer("HO_WithoutHint_All", 9);
    EnterStage(1);
    Scene()->ShowHint();
    // The hint and the long wait belong to the first visit. Leaving and coming back must not erase
    // them, so finishing this stage earns neither achievement.
    RunSeconds(61);
    GoTo("Yard");
    GoTo("Shed_HO");
    SearchScene();
    WaitUntilFree();
    EXPECT_EQ(quick.GetValue(), 0);
    EXPECT_EQ(unaided.GetValue(), 0);

    // The next stage starts with its own time and without a used hint, so both values rise to 1.
    EnterStage(2);
    SearchScene();
    EXPECT_EQ(quick.GetValue(), 1);
    EXPECT_EQ(unaided.GetValue(), 1);
}
