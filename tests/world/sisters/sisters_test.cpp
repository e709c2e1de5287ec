// The chapter Sisters from its first step to its last; and the rules of its ground floor.
#include "adventure/inventory/advInventory.h"
#include "game/CheatNames.h"
#include "levels/SceneTools.h"
#include "shell/diary/krDiary.h"
#include "world/sisters/SistersTest.h"

namespace {
class GroundFloorTest : public SistersTest
{
protected:
    void OpenFuseboxWithFuse()
    {
        BecomeKnown();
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

TEST_F(GroundFloorTest, WhoeverQuitsAfterTheMessageStillGetsItsPage)
{
    BecomeKnown();
    SetValue("sisters_fusebox_finished");
    Profile::Instance().SetLocalInt("PutTape_executed", 1, "Sisters_message_zoom");
    GoTo("corridor_02", "Sisters");
    ClickZone("zone_gomini_message_zoom");
    ClickOn("zone_play");
    ASSERT_TRUE(WaitForFilm("Main_Answering_maschine"));
    SkipFilm();
    ASSERT_TRUE(RunUntil([] { return GetFilm().empty() && GetPlace() == "Sisters_corridor_02"; }));
    ASSERT_FALSE(krDiary::IsPageOpened("Sisters", 5, krDiary::STORY));

    Crash();
    Game().StartAdventure("corridor_02", "Sisters", false, false);
    EXPECT_TRUE(RunUntil([] { return krDiary::IsPageOpened("Sisters", 5, krDiary::STORY); }));
}

TEST_F(GroundFloorTest, TheCellarWaitsForTheLightAndItsKeyIsKept)
{
    BecomeKnown();
    advInventory::Instance().AddItem("sisters_cellar_key", false);
    GoTo("stairs", "Sisters");
    UseItem("sisters_cellar_key", "zone_cellar");
    EXPECT_TRUE(CurrentLevel()->IsTutorialTextShown());
    EXPECT_EQ(GetPlace(), "Sisters_stairs");
    EXPECT_TRUE(advInventory::Instance().IsItemComplete("sisters_cellar_key"));
}

TEST_F(GroundFloorTest, NothingSwitchesUntilTheFuseIsIn)
{
    OpenFuseboxWithFuse();
    EXPECT_EQ(ReadLamps(), "1000");
    ClickOn("switch_sw1");
    EXPECT_EQ(ReadLamps(), "1000");
    EXPECT_TRUE(CurrentLevel()->IsTutorialTextShown());

    ClickOn("zone_fuse_slot");
    RunSeconds(0.5f);
    EXPECT_FALSE(FindModel("fuse_crash")->IsVisible());
    EXPECT_FALSE(FindModel("object2")->IsVisible());

    UseItem("sisters_fuse", "zone_fuse_slot");
    EXPECT_FALSE(HasFuse());
    EXPECT_TRUE(FindModel("object2")->IsVisible());
    ClickOn("switch_sw1");
    EXPECT_EQ(ReadLamps(), "0100");
}

TEST_F(GroundFloorTest, TheNewFusePushesOutTheBurntOneAndOutlivesACrash)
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

TEST_F(GroundFloorTest, TheFuseHeldToTheBoxOpensItsBoard)
{
    BecomeKnown();
    advInventory::Instance().AddItem("sisters_fuse", false);
    GoTo("corridor_02", "Sisters");
    UseItem("sisters_fuse", "zone_gomg_Fusebox");
    ASSERT_EQ(GetPlace(), "Sisters_Fusebox");

    EXPECT_TRUE(CurrentLevel()->GetRunningDrag()) << "It is no longer in his hand";
    ClickOn("zone_fuse_slot");
    WaitUntilFree();
    EXPECT_EQ(advInventory::Instance().GetItemCount(), 0);
    EXPECT_THAT(GetComplaintsOfPlay(), testing::IsEmpty());
}

TEST_F(GroundFloorTest, ABoardSaysWhatItLacksUntilThatIsIn)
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
    BecomeKnown();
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
    EXPECT_FALSE(CurrentLevel()->IsTutorialTextShown());
    EXPECT_EQ(open("Fusebox"), u"");
}
