// Tests the lock on the door of the old house with a simple board.
#include "game/GameCreator.h"
#include "support/ShellTest.h"

namespace {
class LockGameTest : public ShellTest
{
protected:
    // Opens the lock as a close-up over the current scene, so a test must go to the table first.
    void Open()
    {
        Game().StartMinigameZoom("LockGame", "Mothers", false);
        ASSERT_TRUE(RunUntil(IsOpen));
    }
    static bool IsOpen() { return GetPlace() == "Mothers_LockGame"; }
    // Closes the close-up. In a replay, which fills the screen, the same click must leave the lock
    // open.
    void ClickBeside()
    {
        ClickOn({100, 300});
        RunSeconds(1);
    }
    static bool IsFinished()
    {
        return Profile::Instance().GetChapterInt("mothers_lock_game_finished", "Mothers") > 0;
    }
};
} // namespace

TEST_F(LockGameTest, KeepsItsStateAndClosesOnceTheBoltReachesItsTarget)
{
    GoTo("Table", "Mothers");
    Open();
    // The bar is hidden while the lock opens and appears within the next second.
    EXPECT_FALSE(FindModel("instruction_bar")->IsVisible());
    RunSeconds(1);
    EXPECT_TRUE(FindModel("instruction_bar")->IsVisible());
    EXPECT_FALSE(FindModel("bg_background_fullscreen")->IsVisible());
    EXPECT_FALSE(FindModel("bg_krishka")->IsVisible());

    PushBlock("block_ward_y", {0, 20});
    const math::vector2 pushed = FindModel("block_ward_y")->GetPosition();
    ClickBeside();
    ASSERT_FALSE(IsOpen());

    Open();
    RunSeconds(1);
    // The block must stand where it was pushed to, not where it began, although the lock was
    // closed in between.
    EXPECT_EQ(FindModel("block_ward_y")->GetPosition(), pushed);
    // The first push of 20 isn't enough; the second brings the bolt to its target, which saves the
    // win at once and shows the cover.
    PushBlock("block_bolt_x", {20, 0});
    EXPECT_FALSE(IsFinished());
    PushBlock("block_bolt_x", {20, 0});
    EXPECT_TRUE(IsFinished());
    EXPECT_TRUE(FindModel("bg_krishka")->IsVisible());
    RunSeconds(4);
    EXPECT_EQ(GetPlace(), "Mothers_Table");
}

TEST_F(LockGameTest, APanelNeedsNeitherBackgroundNorCover)
{
    GoTo("Table", "Mothers");
    // This panel holds just the area, the target and one bolt. Setting it up and skipping it must
    // work without the background and cover nodes that the full panel has.
    LoadXml(R"(<Panels><Panel name="Mothers_BareLock">
        <PanelControl name="game_area" mdl_idx="stand_in_field" x="640" y="300"/>
        <PanelControl name="target_bolt" mdl_idx="stand_in_thing" x="700" y="300"/>
        <PanelControl name="block_bolt_x" mdl_idx="stand_in_thing" x="580" y="300"/></Panel></Panels>)");
    GameLevel& bare = *GameCreator::Instance().CreateLevel("LockGame", "Mothers");
    bare.SetupRoot(true, "BareLock", "Mothers", "Table", "Mothers");
    bare.Init("BareLock", "Mothers", "Table", "Mothers");
    bare.Skip();
    EXPECT_TRUE(IsFinished());
}

TEST_F(LockGameTest, AReplayBeginsFromTheStartFillsTheScreenAndIsNotSaved)
{
    GoTo("Table", "Mothers");
    Open();
    // Noted before the push, because the replay must begin here and ignore the position saved by
    // the visit before it.
    const math::vector2 start = FindModel("block_ward_y")->GetPosition();
    PushBlock("block_ward_y", {0, 20});
    ClickBeside();
    Game().StartMinigame("LockGame", "Mothers", false, true, true);
    ASSERT_TRUE(RunUntil([] { return IsOpen() && IsFree(); }, 20));
    ASSERT_TRUE(CurrentLevel()->IsBonusReplay());
    EXPECT_TRUE(FindModel("bg_background_fullscreen")->IsVisible());
    EXPECT_EQ(FindModel("block_ward_y")->GetPosition(), start);
    ClickBeside();
    ASSERT_TRUE(IsOpen());

    CurrentLevel()->Skip();
    ASSERT_TRUE(WaitForPanel("Dairy_Puzzles_HO"));
    // The replay was solved by the skip, yet the chapter's flag must stay unset.
    EXPECT_FALSE(IsFinished());
}
