// Tests the scene class krGate_HouseDoor, which the game doesn't use, and the test scene "crates". Also tests
// ShowBoards.
#include "adventure/inventory/advInventory.h"
#include "levels/gate/GateShared.h"
#include "levels/gate/krGate_HouseDoor.h"
#include "support/ShellTest.h"

namespace {
class HouseDoorTest : public ShellTest
{
protected:
    void SetUp() override
    {
        ShellTest::SetUp();
        // The class has to be registered before GoTo creates the scene, or the scene would come up
        // without it.
        RegisterLevel<krGate_HouseDoor>("Door", "Lodge");
        GoTo("Door");
    }
    static bool Swings() { return FindPanel("Main_Gate_door_garden_Door-garden") != nullptr; }
    static int GetPuzzleCursor() { return Scene()->FindAction("zone_gomg_door_minigame")->GetCursor(); }
};
} // namespace

TEST_F(HouseDoorTest, CanBeClosedGivesItsFigureAndOpensAfterThePuzzle)
{
    EXPECT_TRUE(Swings());
    // While the door stands open, this click gives nothing. The same click succeeds once the door
    // is closed.
    ClickZone("zone_dummy");
    EXPECT_EQ(advInventory::Instance().GetItemCount(), 0);

    ClickZone("zone_shutdown");
    EXPECT_TRUE(FindModel("bg_door_close")->IsVisible());
    ClickZone("zone_dummy");
    EXPECT_TRUE(advInventory::Instance().IsItemComplete("gate_dummy_heather"));
    GoTo("Door");
    EXPECT_FALSE(Swings());
    EXPECT_FALSE(FindModel("heather_end")->IsVisible());
    // The cursor stands at 1 as long as the puzzle is unsolved. With the three values set below,
    // it is at 2 on the next visit.
    EXPECT_EQ(GetPuzzleCursor(), 1);

    for (const char* value : {HOLLY_IN, HEATHER_IN, DOOR_SOLVED})
        SetValue(value);
    GoTo("Door");
    EXPECT_TRUE(Swings());
    EXPECT_TRUE(FindModel("burned_door")->IsVisible());
    EXPECT_EQ(GetPuzzleCursor(), 2);
}

TEST_F(HouseDoorTest, TakingItsKeyDoesNotCloseAScene)
{
    OpenBar();
    ClickZone("item_gate_door_key");
    EXPECT_TRUE(IsSet("Gate_door_key_found"));
    EXPECT_EQ(GetPlace(), "Lodge_Door");
}

TEST_F(ShellTest, APictureOfAllBoardsStaysVisibleWhenOneBoardIsRemoved)
{
    GoTo("Hall");
    auto& scene = static_cast<krAdventure&>(*Scene());
    for (const char* name : {"bg_boards", "bg_boards2"})
        Model::Create(scene.GetGamePanel())->SetName(name);
    // The flags take effect on the models only when ShowBoards runs, so it is called again before
    // each look.
    const auto show = [&] {
        ShowBoards(scene, "bg_boards*", true);
        return std::pair(Shows("bg_boards"), Shows("bg_boards2"));
    };
    EXPECT_EQ(show(), std::pair(true, true));
    // The pattern bg_boards* matches both models. This flag takes away the second one alone, while
    // BOARDS_OFF hides both.
    SetValue("gate_zone_board2");
    EXPECT_EQ(show(), std::pair(true, false));
    SetValue(BOARDS_OFF);
    EXPECT_EQ(show(), std::pair(false, false));
}

TEST_F(ShellTest, TheTestSceneWorksWithoutAClass)
{
    // No class is registered for this scene, so taking the coin has to work with the general scene
    // code.
    GoTo("crates", "TestChapter");
    ClickZone("item_coin");
    EXPECT_TRUE(advInventory::Instance().IsItemComplete("coin"));
}
