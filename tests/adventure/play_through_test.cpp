// Plays the test chapter "Mill" from beginning to end in four ways: with the pointer, by hints,
// automatically, and at random.
#include "adventure/inventory/advInventory.h"
#include "support/AdventureTest.h"

using testing::HasSubstr;
using testing::Not;

class PlayThrough : public AdventureTest
{
protected:
    void SetUp() override
    {
        AdventureTest::SetUp();
        GoTo("Yard");
    }

    // Call this last, since it waits for the story to reach home and then checks what is left
    // over. If home isn't reached, the ASSERT leaves only this function, and the checks below it
    // are skipped.
    void ExpectCleanEnd()
    {
        ASSERT_TRUE(RunUntil(IsHome)) << "the story is stuck in " << GetPlace();
        WaitUntilFree();
        EXPECT_EQ(advInventory::Instance().GetItemCount(), 0);
        EXPECT_FALSE(Profile::Instance().IsLocked());
        EXPECT_EQ(Manager().GetLevels().size(), 1u);
        EXPECT_FALSE(Find("Black_Screen"));
        // The log is searched only now, so that messages from the ending count too.
        for (const char* trouble : {"ERROR", "Null ptr", "No such", "not found", "Double use", "no model"})
            EXPECT_THAT(GetLog(), Each(Not(HasSubstr(trouble))));
    }
};

TEST_F(PlayThrough, WithThePointerAlone)
{
    // The order follows what each step needs: the key opens both the door and the lid, and the
    // crank's two parts come from the Yard and the chest.
    ClickZone("item_key");
    ClickZone("item_crank_index_a_2");
    UseItem("key", "zone_door");
    ClickZone("zone_goto_Hall");
    ASSERT_EQ(GetPlace(), "Mill_Hall");
    ClickZone("zone_gomini_Chest");
    ClickZone("item_crank_index_b_2");
    UseItem("key", "zone_lid");
    ClickZone("lockeditem_candle");
    LeaveCloseUp();
    ClickZone("zone_bell");

    // Starts and ends in the Hall, so it can be called twice. The ladder is used after the first
    // search and the gear after the second, which follows the lever in the Loft. A failed ASSERT
    // leaves only the lambda.
    const auto searchTheShed = [this] {
        ClickZone("zone_goto_Yard");
        ClickZone("zone_goto_Shed_HO");
        SearchScene();
        WaitUntilFree();
        ASSERT_EQ(GetPlace(), "Mill_Yard");
        ClickZone("zone_goto_Hall");
    };
    searchTheShed();
    UseItem("ladder", "zone_hatch");
    ClickZone("zone_goto_Loft");
    UseItem("candle", "zone_lantern");
    ClickZone("zone_lever");
    ClickZone("zone_goto_Hall");

    searchTheShed();
    ClickZone("zone_goto_Loft");
    UseItem("gear", "zone_axle");
    UseItem("crank", "zone_socket");
    ClickZone("zone_window");
    ExpectCleanEnd();
}

TEST_F(PlayThrough, ByFollowingTheHint)
{
    EXPECT_TRUE(PlayByHints(IsHome));
    ExpectCleanEnd();
}

TEST_F(PlayThrough, ByAutomaticPlay)
{
    EXPECT_TRUE(PlayAutomatically(IsHome));
    ExpectCleanEnd();
    EXPECT_TRUE(
        HasLogged(";__ItemAction__;Mill;Yard;OpenDoor;ID_TASK_Mill_Yard_OpenDoor;The door is locked."));
    EXPECT_TRUE(HasLogged("AutoPlay: Close Zoom"));
    EXPECT_TRUE(HasLogged("AdvAction ;LookIntoWell;")) << "automatic play must also run unimportant actions";
}

// The parameters are the seed and the seconds of random play.
class RoughPlay : public PlayThrough, public testing::WithParamInterface<std::pair<int, int>>
{
};

TEST_P(RoughPlay, LeavesAGameThatCanBeFinished)
{
    // Random play may stop anywhere, even in the middle of a task, and automatic play must finish
    // from there. If the story has already reached home, the goal is met at once.
    PlayRoughly(IsHome, GetParam().first, static_cast<float>(GetParam().second));
    EXPECT_TRUE(PlayAutomatically(IsHome));
    ExpectCleanEnd();
}

// For example, the pair (2, 120) plays with seed 2 for 120 seconds.
INSTANTIATE_TEST_SUITE_P(Seeds, RoughPlay,
                         testing::Values(std::pair(1, 30), std::pair(2, 120), std::pair(3, 600)));
