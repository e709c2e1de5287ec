// Plays the chapter Sisters from start to end, and tests details of its rooms, mostly on the ground floor.
#include "adventure/inventory/advInventory.h"
#include "adventure/scene/HOStage.h"
#include "game/CheatNames.h"
#include "game/Cursors.h"
#include "game/profile/Profile.h"
#include "shell/diary/krDiary.h"
#include "ui/PanelManager.h"
#include "world/sisters/SistersTest.h"

namespace {
class GroundFloorTest : public SistersTest
{
protected:
    void OpenFuseboxWithFuse()
    {
        SkipIntroduction();
        GoTo("corridor_02", "Sisters");
        advInventory::Instance().AddItem("sisters_fuse", false);
        ClickZone("zone_gomg_Fusebox");
        ASSERT_EQ(GetPlace(), "Sisters_Fusebox");
    }
};
} // namespace

CHAPTER_TESTS(SistersTest)

TEST_F(GroundFloorTest, TheCompassComesWithThePlanOfTheHouse)
{
    GoTo("entrance", "Sisters");
    const Model* compass = Game().GetGamePlayMenuPane()->FindChild<Model>("MapButton");
    EXPECT_FALSE(compass->IsVisible(false));
    ClickZone("zone_plan");
    EXPECT_TRUE(compass->IsVisible(false));
}

TEST_F(GroundFloorTest, TheFirstSearchIsExplainedOnce)
{
    SetHOStage("aquarium_HO", "Sisters", 1);
    for (const bool isNew : {true, false}) {
        GoTo("aquarium_HO", "Sisters");
        EXPECT_EQ(FindPanel("Tutorial") != nullptr, isNew);
        // A click on the tutorial's card must not reach the objects behind it.
        MovePointer(400, 450);
        EXPECT_EQ(CurrentLevel()->IsTouchFree(0, true), !isNew);
        MovePointer(700, 450);
        EXPECT_TRUE(CurrentLevel()->IsTouchFree(0, true));
        // If the player opens the diary, the tutorial must still be there afterwards.
        ClickOn("DiaryButton");
        ASSERT_TRUE(WaitForPanel("Diary3"));
        constexpr int escape = 27;
        PressKey(escape);
        RunSeconds(1);
        EXPECT_FALSE(FindPanel("Diary3"));
        EXPECT_EQ(FindPanel("Tutorial") != nullptr, isNew);
        // The card must not cover an object that a hint shows.
        EXPECT_TRUE(CurrentLevel()->ShowHint());
        MovePointer(400, 450);
        EXPECT_TRUE(CurrentLevel()->IsTouchFree(0, true));
    }
}

TEST_F(GroundFloorTest, APlayerWhoQuitsAfterTheMessageStillGetsItsPage)
{
    SkipIntroduction();
    SetValue("sisters_fusebox_finished");
    Profile::Instance().SetLocalInt("PutTape_executed", 1, "Sisters_message_zoom");
    GoTo("corridor_02", "Sisters");
    ClickZone("zone_gomini_message_zoom");
    ClickOn("zone_play");
    ASSERT_TRUE(WaitForFilm("Main_Answering_maschine"));
    SkipFilm();
    ASSERT_TRUE(RunUntil([] { return GetFilm().empty() && GetPlace() == "Sisters_corridor_02"; }));
    ASSERT_FALSE(krDiary::IsPageOpened("Sisters", 6, krDiary::STORY));

    Crash();
    Game().StartAdventure("corridor_02", "Sisters", false, false);
    EXPECT_TRUE(RunUntil([] { return krDiary::IsPageOpened("Sisters", 6, krDiary::STORY); }));
}

TEST_F(GroundFloorTest, TheClockAcceptsTheRightTimeOnlyAfterTheMessageWasPlayed)
{
    constexpr const char* clock = "Sisters_clock_top_zoom";
    constexpr int tenPastThree = 190;
    constexpr int fivePastFour = 245;
    Profile& profile = Profile::Instance();
    const auto isStruck = [&] { return profile.GetLocalInt("SetClock_executed", clock) > 0; };
    SkipIntroduction();
    profile.SetLocalInt("FitHand_executed", 1, clock);
    GoTo("living_room", "Sisters");
    ClickZone("zone_gomini_clock_top_zoom");
    for (const auto& [time, answer] :
         {std::pair{tenPastThree, "MY_HOUR"}, {200, "WRONG"}, {fivePastFour, "TOO_SOON"}}) {
        CurrentLevel()->HideTutorialText();
        TurnHandsTo(time);
        EXPECT_EQ(ReadHands(), time);
        ASSERT_TRUE(RunUntil([] { return CurrentLevel()->GetTutorialTextPanel() != nullptr; }, 2))
            << "There is no remark " << answer;
        EXPECT_EQ(CurrentLevel()->GetTutorialTextPanel()->FindChild<Model>("Text")->GetText(),
                  PanelManager::Instance().GetText(std::string("ID_HINT_SISTERS_CLOCK_") + answer));
    }
    EXPECT_FALSE(isStruck());

    // The hour hand follows the minute hand, as on any clock.
    CurrentLevel()->HideTutorialText();
    const math::vector2 pivot = FindModel("bg_clock_minutes")->GetWorldPosition();
    Grab(pivot + math::vector2(80, 0));
    for (const math::vector2 way : {math::vector2(0, 80), {-80, 0}, {0, -80}, {80, 0}}) {
        CarryTo(pivot + way);
        RunSeconds(0.5f);
    }
    Release();
    RunSeconds(0.5f);
    EXPECT_EQ(ReadHands(), 5 * 60 + 15);
    TurnHandsTo(fivePastFour);

    GoTo("living_room", "Sisters");
    EXPECT_EQ(ReadHands(), fivePastFour);
    EXPECT_TRUE(FindModel("bg_clock_minutes")->IsVisible());
    profile.SetLocalInt("PlayMessage_executed", 1, "Sisters_message_zoom");
    ClickZone("zone_gomini_clock_top_zoom");
    EXPECT_TRUE(RunUntil(isStruck));
    EXPECT_THAT(GetLogProblemsOfPlay(), testing::IsEmpty());
}

TEST_F(GroundFloorTest, TheClocksHandFollowsAFinger)
{
    SkipIntroduction();
    Profile::Instance().SetLocalInt("FitHand_executed", 1, "Sisters_clock_top_zoom");
    UseFinger();
    GoTo("living_room", "Sisters");
    ClickZone("zone_gomini_clock_top_zoom");
    const math::vector2 pivot = FindModel("bg_clock_minutes")->GetWorldPosition();
    Grab(pivot - math::vector2(0, 80));
    CarryTo(pivot + math::vector2(80, 0));
    RunSeconds(0.5f);
    EXPECT_EQ(ReadHands(), 3 * 60 + 15);
    Release();
}

TEST_F(GroundFloorTest, ATapWithAnItemInTheHandOnlyTurnsTheClocksHands)
{
    SkipIntroduction();
    Profile& profile = Profile::Instance();
    profile.SetLocalInt("FitHand_executed", 1, "Sisters_clock_top_zoom");
    advInventory::Instance().AddItem("sisters_fuse", false);
    UseFinger();
    for (const int heard : {-1, 1}) {
        profile.SetLocalInt("PlayMessage_executed", heard, "Sisters_message_zoom");
        GoTo("living_room", "Sisters");
        ClickZone("zone_gomini_clock_top_zoom");
        OpenBar();
        ClickOn(advInventory::Instance().FindItemObject("sisters_fuse")->GetParent());
        ASSERT_TRUE(CurrentLevel()->GetRunningDrag());
        ClickOn(FindModel("bg_clock_minutes")->GetWorldPosition() + math::vector2(80, 0));
        RunSeconds(2);
        EXPECT_EQ(ReadHands(), 3 * 60 + 15);
        EXPECT_EQ(CurrentLevel()->GetTutorialTextPanel()->FindChild<Model>("Text")->GetText(),
                  PanelManager::Instance().GetText("ID_HINT_SISTERS_CLOCK_WRONG"));
        EXPECT_LT(profile.GetLocalInt("SetClock_executed", "Sisters_clock_top_zoom"), 1);
        EXPECT_FALSE(CurrentLevel()->GetRunningDrag());
    }
}

TEST_F(GroundFloorTest, APressBesideTheDialDoesNotAffectAMovingHand)
{
    SkipIntroduction();
    Profile::Instance().SetLocalInt("FitHand_executed", 1, "Sisters_clock_top_zoom");
    GoTo("living_room", "Sisters");
    ClickZone("zone_gomini_clock_top_zoom");
    const math::vector2 pivot = FindModel("bg_clock_minutes")->GetWorldPosition();
    ClickOn(pivot + math::vector2(80, 0));
    Grab(pivot - math::vector2(250, 0));
    RunSeconds(0.5f);
    Release();
    RunSeconds(0.5f);
    EXPECT_EQ(ReadHands(), 3 * 60 + 15);
}

TEST_F(GroundFloorTest, AMedallionDoesNotOpenTheCellarAndIsKept)
{
    SkipIntroduction();
    advInventory::Instance().AddItem("sisters_snake_emblem1", false);
    GoTo("stairs", "Sisters");
    UseItem("sisters_snake_emblem1", "zone_cellar");
    const PaneObject* band = CurrentLevel()->GetTutorialTextPanel();
    ASSERT_TRUE(band);
    EXPECT_EQ(band->FindChild<Model>("Text")->GetText(),
              PanelManager::Instance().GetText("ID_HINT_SISTERS_STAIRS_MEDALLION"));
    EXPECT_TRUE(advInventory::Instance().IsItemComplete("sisters_snake_emblem1"));
}

TEST_F(GroundFloorTest, TheBalconysWindowOpensOnlyOnceTheStairsAreLit)
{
    SkipIntroduction();
    GoTo("balcony", "Sisters");
    ClickZone("zone_bolt");
    EXPECT_FALSE(Shows("bg_window_open"));
    EXPECT_TRUE(CurrentLevel()->GetTutorialTextPanel());
    Profile::Instance().SetLocalInt("SwitchOnLight_executed", 1, "Sisters_stairs");
    ClickZone("zone_bolt");
    EXPECT_TRUE(Shows("bg_window_open"));
}

TEST_F(GroundFloorTest, TheSwitchesWorkOnlyOnceTheFuseIsPutIn)
{
    OpenFuseboxWithFuse();
    EXPECT_EQ(ReadLamps(), "1011");
    EXPECT_EQ(CursorOver("switch_sw1"), CURSOR_QUESTION);
    ClickOn("switch_sw1");
    EXPECT_EQ(ReadLamps(), "1011");
    EXPECT_TRUE(CurrentLevel()->GetTutorialTextPanel());

    EXPECT_EQ(CursorOver("zone_fuse_slot"), CURSOR_TAKE);
    ClickOn("zone_fuse_slot");
    EXPECT_EQ(CursorOver("zone_fuse_slot"), CURSOR_QUESTION);
    RunSeconds(0.5f);
    EXPECT_FALSE(FindModel("fuse_crash")->IsVisible());
    EXPECT_FALSE(FindModel("object2")->IsVisible());

    UseItem("sisters_fuse", "zone_fuse_slot");
    EXPECT_FALSE(HasFuse());
    EXPECT_TRUE(FindModel("object2")->IsVisible());
    EXPECT_EQ(CursorOver("switch_sw1"), CURSOR_TAKE);
    ClickOn("switch_sw1");
    EXPECT_EQ(ReadLamps(), "0111");
    GoTo("corridor_02", "Sisters");
    EXPECT_TRUE(Shows("bg_new_fuse") && Shows("bg_lamp2"));
    EXPECT_FALSE(Shows("bg_burnt_fuse") || Shows("bg_lamp1"));
}

TEST_F(GroundFloorTest, TheNewFuseReplacesTheBurntOneAndIsSaved)
{
    OpenFuseboxWithFuse();
    UseItem("sisters_fuse", {900, 200});
    RunSeconds(0.5f);
    EXPECT_FALSE(FindModel("fuse_crash")->IsVisible());
    Profile::Instance().Save();

    Crash();
    GoToPuzzle("Fusebox", "Sisters");
    EXPECT_FALSE(HasFuse());
    EXPECT_FALSE(FindModel("fuse_crash")->IsVisible());
    SetFuses(ALL_MOVES);
    EXPECT_TRUE(IsSet("sisters_fusebox_finished"));
}

TEST_F(GroundFloorTest, ADeveloperMaySkipTheFuseBoxWithoutTheFuse)
{
    GoToPuzzle("Fusebox", "Sisters");
    Manager().AddCheat(CHEAT_ADD_ITEMS, "", true, true);
    EXPECT_TRUE(CurrentLevel()->Skip());
}

TEST_F(GroundFloorTest, ASkipNeedsTheFuseUsesItUpAndLightsAllLamps)
{
    GoToPuzzle("Fusebox", "Sisters");
    EXPECT_FALSE(CurrentLevel()->Skip());
    advInventory::Instance().AddItem("sisters_fuse", false);
    EXPECT_TRUE(CurrentLevel()->Skip());
    EXPECT_FALSE(HasFuse());
    EXPECT_EQ(ReadLamps(), "1111");
    EXPECT_TRUE(RunUntil([] { return GetPlace() == "Sisters_corridor_02"; }));
}

TEST_F(GroundFloorTest, UsingTheFuseOnTheFuseBoxOpensItsPuzzle)
{
    SkipIntroduction();
    advInventory::Instance().AddItem("sisters_fuse", false);
    GoTo("corridor_02", "Sisters");
    UseItem("sisters_fuse", "zone_gomg_Fusebox");
    ASSERT_EQ(GetPlace(), "Sisters_Fusebox");

    EXPECT_TRUE(CurrentLevel()->GetRunningDrag()) << "The player must still hold the fuse";
    ClickOn("zone_fuse_slot");
    WaitUntilFree();
    EXPECT_EQ(advInventory::Instance().GetItemCount(), 0);
    EXPECT_THAT(GetLogProblemsOfPlay(), testing::IsEmpty());
}

TEST_F(GroundFloorTest, APuzzleShowsARemarkUntilItsMissingPartIsPutIn)
{
    const auto open = [this](const char* board) {
        GoTo("entrance", "Sisters");
        GoToPuzzle(board, "Sisters");
        const PaneObject* band = CurrentLevel()->GetTutorialTextPanel();
        return band ? band->FindChild<Model>("Text")->GetText() : std::u16string();
    };
    const std::pair<const char*, std::vector<const char*>> boards[] = {
        {"Hatching", {"sisters_pencil"}},
        {"kitchen_puzzle", {"sisters_pazlpart"}},
        {"Gorgona", {"sisters_snake_emblem1", "sisters_snake_emblem2"}},
        {"Fusebox", {"sisters_fuse"}}};
    SkipIntroduction();
    for (const auto& [board, items] : boards) {
        const std::u16string lacking = open(board);
        for (const char* item : items)
            advInventory::Instance().AddItem(item, false);
        EXPECT_FALSE(lacking.empty()) << board;
        EXPECT_THAT(open(board), testing::Not(testing::AnyOf(u"", lacking))) << board;
    }

    TakeItem("sisters_fuse");
    ClickOn("zone_fuse_slot");
    RunSeconds(1);
    EXPECT_FALSE(CurrentLevel()->GetTutorialTextPanel());
    EXPECT_EQ(open("Fusebox"), u"");
}
