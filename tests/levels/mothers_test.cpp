// Tests the scene classes of the chapter Mothers with small documents in place of the real ones.
#include "adventure/inventory/advInventory.h"
#include "adventure/scene/HOStage.h"
#include "game/profile/Profile.h"
#include "shell/diary/krDiary.h"
#include "support/ShellTest.h"

namespace {
class MothersSceneTest : public ShellTest
{
protected:
    // Leaves the scene in the gap between the second battery and the light: 0.35 seconds have
    // passed, input is still locked, and lights_on follows within another 0.7 seconds.
    void PutBatteriesIn()
    {
        GoTo("Doll_House", "Mothers");
        ClickZone("zone_battery");
        ClickOn("zone_battery");
        RunSeconds(0.35f);
    }
    // The stage has to be set before the scene is entered, because it decides which objects the
    // scene lists and shows.
    void EnterCloset(int stage)
    {
        SetHOStage("Girls_Closet_HO", "Mothers", stage);
        GoTo("Girls_Closet_HO", "Mothers");
    }
    static bool IsListed(const char* word)
    {
        return Scene()->GetSearch().list.FindIndex(FindModel(word)) >= 0;
    }
    static int CountWeightsShown()
    {
        // Each true counts as 1, so the sum is the number of pictures shown.
        return Shows("bg_weights3") + Shows("bg_weights4") + Shows("bg_weights5");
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

    // The light has already had its moment, so with the flag cleared by hand, a new visit must not
    // bring it back.
    SetValue("lights_on", 0);
    GoTo("Doll_House", "Mothers");
    RunSeconds(1);
    EXPECT_FALSE(IsSet("lights_on"));
}

TEST_F(MothersSceneTest, TheDollHouseLightsUpLaterIfThePlayerQuitBefore)
{
    PutBatteriesIn();
    // Saved while the light is still due. After the crash the profile has the batteries but not
    // lights_on, and the scene has to make up for it on the next visit.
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
        // Entering again checks that the pictures are restored: before a weight is used, as many
        // are shown as were put in earlier. The order 3, 1, 2 checks that the count matters and
        // not the weight's number.
        GoTo("Weights_Zoom", "Mothers");
        EXPECT_EQ(CountWeightsShown(), count);
        UseItem(weight, "zone_PutLoadsAction");
        EXPECT_EQ(CountWeightsShown(), ++count);
        EXPECT_EQ(Profile::Instance().GetChapterInt("Mothers_Weights"), count);
        EXPECT_EQ(advInventory::Instance().GetItemCount(), 0);
    }
}

TEST_F(MothersSceneTest, TheActBeginsAfterItsTitleEvenIfThePlayerQuitsDuringIt)
{
    const auto hasBegun = [] { return krDiary::IsPageOpened("Mothers", 22, krDiary::STORY); };
    const auto titlePlays = [] { return FindPanel("Main_Chapter2 start") != nullptr; };
    // The first pass quits 1.5 seconds into the title, so the second pass must play it again. That
    // pass lets the title end, and the opened diary page then tells that the act has begun.
    for (const bool quits : {true, false}) {
        Game().StartAdventure("House_Front", "Mothers", false, false);
        ASSERT_TRUE(RunUntil(titlePlays, 20));
        EXPECT_FALSE(Scene()->GetMenuZoneRoot()->IsVisible());
        RunSeconds(1.5f);
        EXPECT_TRUE(Scene()->IsInputLocked());
        EXPECT_FALSE(hasBegun());
        if (quits)
            Crash();
    }
    ASSERT_TRUE(RunUntil(hasBegun));
    EXPECT_TRUE(Scene()->GetMenuZoneRoot()->IsVisible());

    // The player leaves the house and starts it once more. Since the act has begun, no title may
    // play now.
    GoTo("Table", "Mothers");
    Game().StartAdventure("House_Front", "Mothers", false, false);
    ASSERT_TRUE(RunUntil([] { return GetPlace() == "Mothers_House_Front"; }));
    EXPECT_FALSE(titlePlays());
}

TEST_F(MothersSceneTest, OnlyTheHouseHasAmbientSounds)
{
    GoTo("Carved_Door", "Mothers");
    EXPECT_EQ(Scene()->GetAmbientSounds().size(), 3u);
    GoTo("Table", "Mothers");
    EXPECT_TRUE(Scene()->GetAmbientSounds().empty());
}

TEST_F(MothersSceneTest, TheCarvedDoorLeadsOnOnlyWhenTheThirdEmblemIsPutIn)
{
    GoTo("Carved_Door", "Mothers");
    for (int emblem = 0; emblem < 3; ++emblem) {
        // Three seconds after the first and the second emblem, the player must still be here. The
        // third one leads to the table, and coming back later must not repeat that.
        ASSERT_EQ(GetPlace(), "Mothers_Carved_Door");
        ClickOn("zone_hollow");
        RunSeconds(3);
    }
    EXPECT_EQ(GetPlace(), "Mothers_Table");

    GoTo("Carved_Door", "Mothers");
    RunSeconds(3);
    EXPECT_EQ(GetPlace(), "Mothers_Carved_Door");
}

TEST_F(MothersSceneTest, TheBeetleAppearsWhenItsPocketIsOpenedAndIsFoundOnce)
{
    for (int visit = 0; visit < 2; ++visit) {
        EnterCloset(1);
        EXPECT_FALSE(Shows("silver beetle"));
    }
    // The faucet belongs to stage 2, so in stage 1 it must be neither listed nor shown.
    EXPECT_FALSE(IsListed("faucet") || Shows("faucet"));
    ClickZone("zone_carman");
    EXPECT_TRUE(Shows("silver beetle"));
    EnterCloset(1);
    EXPECT_TRUE(Shows("silver beetle"));
    EXPECT_FALSE(Shows("bg_close"));

    SearchScene();
    ASSERT_TRUE(RunUntil([] { return GetPlace() == "Mothers_Table"; }, 20));
    EnterCloset(2);
    EXPECT_FALSE(Shows("silver beetle"));
    EXPECT_FALSE(IsListed("silver beetle"));
    EXPECT_TRUE(IsListed("faucet") && Shows("faucet"));
}

TEST_F(MothersSceneTest, AToolCanBeDraggedWhileAFoundObjectIsInFlight)
{
    EnterCloset(1);
    ClickOn(Scene()->GetSearch().GetInPlay().front().node.Get());
    // Without an object in flight, the drag below would prove nothing about the two happening
    // together.
    ASSERT_TRUE(Scene()->IsAnythingFlying());
    DragTo("bg_action_bouquet", "zone_vase");
    WaitUntilFree();
    EXPECT_TRUE(Shows("bouquet"));
}

TEST_F(MothersSceneTest, AToolOfASearchIsUsedOnce)
{
    EnterCloset(1);
    EXPECT_FALSE(Shows("bouquet"));
    DragTo("bg_action_bouquet", "zone_vase");
    WaitUntilFree();
    EXPECT_TRUE(Shows("bouquet"));
    EXPECT_FALSE(GameLevel::IsDragable(FindModel("bg_action_bouquet")));
    EnterCloset(1);
    EXPECT_TRUE(Shows("bouquet"));
    EXPECT_FALSE(GameLevel::IsDragable(FindModel("bg_action_bouquet")));

    ClickOn("zone_vase");
    EXPECT_EQ(FindModel("bouquet")->GetTag(), STATE_FLYING) << "a click on the vase must find its flowers";
}

TEST_F(MothersSceneTest, TheProgramCanEndWhileAToolIsHeldOverItsPlace)
{
    EnterCloset(1);
    Grab("bg_action_bouquet");
    CarryTo("zone_vase");
    // Grab and CarryTo don't release the tool, unlike DragTo, so the drag must still be running
    // here.
    ASSERT_TRUE(Scene()->GetRunningDrag());
    // The end of the test closes the game, and thus the scene, during the drag.
}
