// Tests the old house from the path on the hill to the cellar and the carved door. The tests give the player
// the items from other rooms.
#include "world/mothers/MothersFrontTest.h"
#include "world/mothers/MothersVisit.h"

namespace {
constexpr char CLOSET[] = "Girls_Closet_HO";

class HouseFrontTest : public MothersVisit<MothersFrontTest>
{
protected:
    Chapter Describe() override { return {.name = "Mothers", .isOver = {}, .puzzles = GetFrontPuzzles()}; }

    // The lantern has to burn before the door's lock is used, so the lighter comes first.
    // ASSERT_TRUE inside Take ends just that helper, so a failed step shows up again in the
    // caller's own checks.
    void OpenLock()
    {
        Enter("House_Front", {"Lighter"});
        UseItem("Mothers_Lighter", "zone_lantern");
        Take("zone_door", "LockGame");
    }
};
} // namespace

TEST_F(HouseFrontTest, TheLockKeepsItsStateAndOpensTheDoorOnceSolved)
{
    OpenLock();
    // Four moves leave the lock unsolved. The list of wards taken here is the state that must come
    // back on the second visit.
    SlideWards(4);
    const std::string wards = ListWards();
    ClickOn({60, 300});
    ASSERT_TRUE(WaitUntil([] { return Scene() && IsFree(); }, 5));

    Take("zone_door", "LockGame");
    EXPECT_EQ(ListWards(), wards);
    EXPECT_FALSE(FindModel("bg_background_fullscreen")->IsVisible());
    // This finishes the lock from the saved position. The close-up then ends without the click at
    // the edge that the first visit needed.
    SlideWards(ALL_MOVES);
    ASSERT_TRUE(WaitUntil([] { return Scene() && IsFree(); }, 5));
    EXPECT_TRUE(WaitUntil([] { return FindModel("bg_door_ajar")->IsVisible(); }, 2));
    // The zone that led to the lock twice now leads into the hall.
    Take("zone_door", "Hall");
    EXPECT_TRUE(Holds("Lighter"));
}

TEST_F(HouseFrontTest, AllItemsOfTheHallCanBeFound)
{
    Enter("Hall", {"Lighter", "Knife", "Keys", "Pole"});
    UseItem("Mothers_Lighter", "zone_hearth");
    UseItem("Mothers_Keys", "zone_cabinet");
    ClickZone("lockeditem_Mothers_CatEmblem");
    // The closet has two searches, each opened by its own tool: the knife at the cord, then the
    // pole at the hatbox. The hand is emptied before the click on the way, and the end of a search
    // brings the player back to the hall without a click.
    for (const auto& [item, zone] :
         {std::pair("Mothers_Knife", "zone_cord"), {"Mothers_Pole", "zone_hatbox"}}) {
        UseItem(item, zone);
        PutItemBack();
        Take("zone_goto_Girls_Closet_HO", CLOSET);
        SearchScene();
        ASSERT_TRUE(WaitUntil([] { return GetPlace() == "Mothers_Hall" && IsFree(); }, 20));
    }
    EXPECT_TRUE(Holds("CatEmblem") && Holds("RopeLadder") && Holds("Faucet"));
}

TEST_F(HouseFrontTest, TheSuitcaseHasASecondSearchBelowItsFalseBottom)
{
    Enter("Basement", {"Knife", "Crowbar"});
    // The crowbar comes too early here. The false bottom must stay in place until the knife has
    // opened the case and the first search is over.
    UseItem("Mothers_Crowbar", "zone_case");
    EXPECT_FALSE(FindModel("bg_bottom_out")->IsVisible());
    const std::tuple<const char*, const char*, const char*> openings[] = {
        {"Mothers_Knife", "zone_case", "Keys"}, {"Mothers_Crowbar", "zone_goto_Suitcase_HO", "Weight_1"}};
    // Round one uses the knife on the case and finds the keys. Round two uses the crowbar on the
    // way into the case itself and finds the first weight. Checking the reward before each round
    // shows that it comes from that search.
    for (const auto& [tool, zone, reward] : openings) {
        EXPECT_FALSE(Holds(reward));
        UseItem(tool, zone);
        PutItemBack();
        Take("zone_goto_Suitcase_HO", "Suitcase_HO");
        SearchScene();
        ASSERT_TRUE(WaitUntil([] { return GetPlace() == "Mothers_Basement" && IsFree(); }, 20));
        EXPECT_TRUE(Holds(reward));
    }
    for (const char* action : {"Paint_Plane_executed", "Open_Preserves_executed"})
        EXPECT_GT(Profile::Instance().GetLocalInt(action, "Mothers_Suitcase_HO"), 0) << action;
}

TEST_F(HouseFrontTest, InTheSuitcaseOnlyObjectsOnTheListShowARemark)
{
    Enter("Basement", {"Knife"});
    UseItem("Mothers_Knife", "zone_case");
    Take("zone_goto_Suitcase_HO", "Suitcase_HO");
    // Find objects until the aeroplane is on the list.
    for (int found = 0; found < 30 && !GameLevel::IsDragable(FindModel("drag_plane")); ++found) {
        // Whatever stands first in the list is found next. The limit of 30 finds ends the loop
        // even if the aeroplane never becomes draggable.
        ClickZone(Scene()->GetSearch().GetInPlay().front().node.Get());
        RunSeconds(3);
    }
    // Reports whether the last action brought up a remark. The seven seconds afterwards give the
    // remark time to go, so that it isn't counted as an answer to the next action.
    const auto answers = [&] {
        RunSeconds(0.5f);
        const bool shown = Scene()->GetTutorialTextPanel();
        RunSeconds(7);
        return shown;
    };
    ClickOn("zone_jar");
    EXPECT_FALSE(answers());
    ClickOn("zone_paint");
    EXPECT_TRUE(answers());
    DragTo("drag_plane", {640, 100});
    EXPECT_TRUE(answers());
}

TEST_F(HouseFrontTest, TheCarvedDoorOpensByItselfWithTheThirdEmblem)
{
    Enter("Hall", {"PostalEmblem", "ShellEmblem", "CatEmblem"});
    Take("zone_goto_Carved_Door", "Carved_Door");
    ClickOn("zone_goto_2nd_Floor");
    RunSeconds(0.5f);
    EXPECT_TRUE(Scene()->GetTutorialTextPanel()) << "A click on the closed door must show a remark";
    UseItem("Mothers_ShellEmblem", "zone_fish");
    UseItem("Mothers_PostalEmblem", "zone_bird");
    // This attempt doesn't open the door, because the bill is still in the way. The emblem must
    // return to the inventory, so that the empty hand can take the bill and the emblem can be used
    // again below.
    UseItem("Mothers_CatEmblem", "zone_cat");
    EXPECT_FALSE(Scene()->GetDraggedNode())
        << "The player must not hold the emblem any more: only an empty hand can take the bill";
    ClickOn("zone_cat");
    RunSeconds(3);
    CloseDialogs();
    EXPECT_FALSE(FindModel("bg_open")->IsVisible());
    UseItem("Mothers_CatEmblem", "zone_cat");
    // No click on the way follows the last emblem. The flag of the passage must therefore be set
    // by the door itself.
    EXPECT_TRUE(WaitUntil(
        [] {
            return Profile::Instance().GetLocalInt("zone_goto_2nd_Floor_executed", "Mothers_Carved_Door") > 0;
        },
        5));
}
