// The classes of the chapter's scenes, on stand-ins for their data.
#include "adventure/inventory/advInventory.h"
#include "levels/SceneTools.h"
#include "support/ShellTest.h"

namespace {
class MothersSceneTest : public ShellTest
{
protected:
    void PutBatteriesIn()
    {
        GoTo("Doll_House", "Mothers");
        ClickZone("zone_battery");
        ClickOn("zone_battery");
        RunSeconds(0.35f);
    }
    static int CountWeightsShown()
    {
        return FindModel("bg_weights3")->IsVisible() + FindModel("bg_weights4")->IsVisible() +
               FindModel("bg_weights5")->IsVisible();
    }
};
} // namespace

TEST_F(MothersSceneTest, TheDollHouseLightsUpAMomentAfterItsSecondBattery)
{
    PutBatteriesIn();
    EXPECT_TRUE(Scene()->IsInputLocked());
    EXPECT_FALSE(IsSet("lights_on"));
    RunSeconds(0.7f);
    EXPECT_TRUE(IsSet("lights_on"));
    EXPECT_TRUE(IsFree());
    EXPECT_FALSE(Profile::Instance().IsLocked());

    SetValue("lights_on", 0);
    GoTo("Doll_House", "Mothers");
    RunSeconds(1);
    EXPECT_FALSE(IsSet("lights_on"));
}

TEST_F(MothersSceneTest, TheDollHouseLightsUpLaterForWhoeverLeftInThatMoment)
{
    PutBatteriesIn();
    Profile::Instance().Save();
    Crash();
    ASSERT_FALSE(IsSet("lights_on"));
    GoTo("Doll_House", "Mothers");
    RunSeconds(1);
    EXPECT_TRUE(IsSet("lights_on"));
}

TEST_F(MothersSceneTest, ThePanCountsItsWeightsInAnyOrder)
{
    GoTo("Weights_Zoom", "Mothers");
    int count = 0;
    for (const char* weight : {"Mothers_Weight_3", "Mothers_Weight_1", "Mothers_Weight_2"}) {
        advInventory::Instance().AddItem(weight, false);
        GoTo("Weights_Zoom", "Mothers");
        EXPECT_EQ(CountWeightsShown(), count);
        UseItem(weight, "zone_PutLoadsAction");
        EXPECT_EQ(CountWeightsShown(), ++count);
        EXPECT_EQ(Profile::Instance().GetChapterInt("Mothers_Weights"), count);
        EXPECT_EQ(advInventory::Instance().GetItemCount(), 0);
    }
}
