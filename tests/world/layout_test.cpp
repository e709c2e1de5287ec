// Tests that panels over a scene don't cover anything that the player needs, and that they are in the right
// place on a narrow screen.
#include "adventure/inventory/advInventory.h"
#include "adventure/scene/HOStage.h"
#include "game/Cursors.h"
#include "game/achievements/AchievementManager.h"
#include "game/profile/Profile.h"
#include "input/DragDistance.h"
#include "render/Gfx.h"
#include "shell/bar/krGamePlayMenu.h"
#include "shell/diary/krDiary.h"
#include "shell/story/ZoomFrame.h"
#include "support/ShellTest.h"

#include <algorithm>

namespace {
// Starts the shell with the real chapters, so each test measures or clicks the layout of an actual
// place. The helpers fetch rectangles of open panels and bring up the bar at the bottom.
class LayoutTest : public ShellTest
{
protected:
    void SetUp() override { StartShell({.realChapters = true}); }

    static math::rect GetArea(const std::string& panel, const char* node)
    {
        // A missing panel or node only records a failure and yields an empty rectangle. The caller
        // then goes on comparing numbers instead of dereferencing null.
        Model* model = FindPanel(panel) ? FindPanel(panel)->FindChild<Model>(node) : nullptr;
        EXPECT_TRUE(model) << "The panel " << panel << " isn't open, or has no " << node;
        return model ? model->GetWorldRect() : math::rect();
    }
    void OpenDrawer()
    {
        Game().ShowGamePlayMenu();
        // A failed ASSERT leaves only this helper, so the calling test still runs its remaining
        // lines.
        ASSERT_TRUE(RunUntil([] { return Game().IsGamePlayMenuOpen(); }));
    }
};

// Repeats the setup in a window of 1024 x 768, which is 4:3.
class NarrowLayoutTest : public LayoutTest
{
protected:
    void SetUp() override
    {
        StartShell({.width = 1024, .height = 768, .narrow = true, .realChapters = true});
    }
};

// Needs real pictures, because its test reads the colours of pixels from the back buffer.
class DarkLayoutTest : public LayoutTest
{
protected:
    void SetUp() override { StartShell({.pictures = true, .realChapters = true}); }

    // Returns the brightness of a square of 200 x 200 pixels, from 0 to 255.
    static int MeasureLight(int left, int top)
    {
        // Samples every tenth pixel in both directions, which gives 20 x 20 = 400 samples, and
        // averages bits 8 to 15 of each. The pitch is in bytes and a pixel has 4 of them, hence
        // the division. The square must lie inside the back buffer, since nothing checks the range
        // here.
        int width = 0, height = 0, pitch = 0;
        const std::uint32_t* pixels = Gfx::Instance().LockBackBuffer(width, height, pitch);
        std::uint32_t light = 0;
        for (int x = left; x < left + 200; x += 10) {
            for (int y = top; y < top + 200; y += 10)
                light += pixels[y * (pitch / 4) + x] >> 8 & 0xFF;
        }
        // The buffer has to be unlocked before the function returns, or it would stay locked while
        // the next frames are drawn.
        Gfx::Instance().UnlockBackBuffer();
        return static_cast<int>(light / 400);
    }
};
} // namespace

TEST_F(LayoutTest, RemarkNotificationAndTheHighestCloseUpDoNotOverlap)
{
    // Brings up all three at once: the close-up, then the remark, then the achievement's
    // notification. The wait gives the panels time to reach their places before they are measured.
    SkipIntroduction();
    GoTo("Play-Room", "Mothers");
    ClickZone("zone_gomini_Doll_House");
    CurrentLevel()->ShowTutorialText("$ID_HINT_MOTHERS_DOLLS_HILL");
    AchievementManager::Instance().Unlock("Fact", -1, true);
    RunSeconds(1.5f);

    // Measure the remark by its text, and the close button by its radius, because their pictures include
    // shadows.
    constexpr float knobRadius = 24;
    const math::rect remark = GetArea("AdvTutorial", "Text");
    const math::rect picture = ZoomFrame::FindBackground(CurrentLevel()->GetGamePanel())->GetWorldRect();
    // Y grows downwards, so a bottom that is not greater than another top means that the remark
    // ends above it. The centre of the close button minus its radius is the button's upper edge.
    EXPECT_LE(remark.bottom, FindModel("bg_button_close")->GetWorldPosition().y - knobRadius);
    EXPECT_LE(remark.bottom, GetArea("AchievementNotification", "Back").top);
    EXPECT_LE(GetArea("AchievementNotification", "Back").right, picture.left);
}

// A click beside the doll must not give a hint, because the player would lose the achievement for playing
// without hints.
TEST_F(LayoutTest, ClicksBesideTheBarsButtonsReachTheScene)
{
    SkipIntroduction();
    GoTo("Basement", "Admissions");
    const GameLevel& scene = *CurrentLevel();
    // A point belongs to the bar if it hits one of the four buttons or lies in the scene's menu
    // zone. When a button is hit, the scene must agree, or the same click would also act on the
    // scene.
    const auto isOfBar = [&](float x, float y) {
        for (const char* name : {"HintButton", "DiaryButton", "MapButton", "MenuButton"}) {
            if (FindModel(name)->HitTest({x, y})) {
                EXPECT_TRUE(scene.IsPointInMenuZone({x, y}))
                    << "A click on " << name << " must not reach the scene";
                return true;
            }
        }
        return scene.IsPointInMenuZone({x, y});
    };
    for (const math::vector2 beside :
         {math::vector2(1265, 575), {1135, 570}, {1100, 600}, {115, 580}, {190, 600}})
        EXPECT_FALSE(isOfBar(beside.x, beside.y)) << beside.x << ", " << beside.y;
    for (const math::vector2 on : {math::vector2(1190, 565), {1130, 700}, {62, 585}, {153, 620}, {60, 700}})
        EXPECT_TRUE(isOfBar(on.x, on.y)) << on.x << ", " << on.y;
}

// The film's skip button sits at one fixed point. The test remembers that point and then looks at
// what lies under it in the main menu, in the diary and in a scene.
TEST_F(LayoutTest, NothingCanBeClickedWhereAFilmsSkipButtonWas)
{
    Game().PlayMovie("Main_The_Note", "Mothers", false, true, false, false);
    ASSERT_TRUE(WaitForFilm("Main_The_Note"));
    // Must be read while the film is playing, because the button is looked up among the nodes that
    // exist now.
    const math::vector2 skip = FindModel("VideoSkip")->GetWorldPosition();
    EXPECT_FALSE(FindModel("Profile")->HitTest(skip))
        << "After the last film, a second click on the skip button would hit a button of the main menu";
    SkipIntroduction();
    krDiary::Instance().Open("Sisters", false);
    UseFinger();
    // A finger hits a wider area than the mouse, so the touch threshold is added to the test. This
    // makes it the stricter case.
    EXPECT_FALSE(FindModel("modal_close")->HitTestRadius(skip, GetTouchThreshold()))
        << "After a film from the diary, a second click on the skip button would close the diary";
    GoTo("Table", "Mothers");
    EXPECT_FALSE(CurrentLevel()->FindAnsweringZone(skip));
}

// Taps the same point in two places, one with a zone there and one without.
TEST_F(LayoutTest, ATapBesideTheDollGivesAHintOnlyIfNoZoneIsThere)
{
    SkipIntroduction();
    UseFinger();
    for (const auto& [place, chapter, isBare] :
         {std::tuple("living_room", "Sisters", false), {"study", "Sisters", true}}) {
        // The place without a hint comes first, so a line logged for the other place can't be
        // mistaken for one of its own.
        GoTo(place, chapter);
        CurrentLevel()->SetHintTimeLeft(0);
        ClickOn({1190, 550});
        EXPECT_EQ(HasLogged("AdvHint: Activated"), isBare) << place;
    }
}

// A click on the lower edge of a scene leads back to the previous place. A pinned drawer covers this edge, so
// a click just above the drawer does the same. But the drawer also opens for a moment when the player takes
// an item. In that case, a click above the drawer must not lead back.
TEST_F(LayoutTest, TheEdgeAboveTheDrawerLeadsBackOnlyWhileItIsPinned)
{
    SkipIntroduction();
    GoTo("Play-Room", "Mothers");
    const auto getAnswer = [] { return CurrentLevel()->FindAnsweringZone({1030, 590}); };
    // The drawer may still be open after arriving, so wait for it to close. The three checks below
    // then cover the closed, the open and the pinned drawer in turn.
    ASSERT_TRUE(RunUntil([] { return !Game().IsGamePlayMenuOpen(); }));
    EXPECT_FALSE(getAnswer());
    OpenDrawer();
    EXPECT_FALSE(getAnswer());
    Game().GetGamePlayMenu()->SetPinned(true);
    EXPECT_EQ(getAnswer(), FindModel("zone_goto_2nd_Floor"));
}

TEST_F(LayoutTest, TheEdgeAboveAPinnedDrawerLeadsBackExceptOnOtherZones)
{
    SkipIntroduction();
    // The second round uses a finger. It has to enter the stairs again, because the first round
    // ends in the entrance.
    for (const bool byFinger : {false, true}) {
        if (byFinger)
            UseFinger();
        GoTo("stairs", "Sisters");
        OpenDrawer();
        Game().GetGamePlayMenu()->SetPinned(true);
        // Both points have the same height above the drawer. The first lies on a zone of its own,
        // which wins over the edge: it shows a remark and the place stays the same. The second,
        // 140 pixels to the left, leads back.
        const math::vector2 onDrum(640, 590);
        const math::vector2 besideIt(500, 590);
        ClickZone(onDrum);
        EXPECT_TRUE(CurrentLevel()->GetTutorialTextPanel());
        EXPECT_EQ(GetPlace(), "Sisters_stairs");
        ClickZone(besideIt);
        EXPECT_EQ(GetPlace(), "Sisters_entrance");
    }
}

TEST_F(LayoutTest, ZonesThatOnlyShowARemarkDoNotGlint)
{
    Game().SetGameDifficulty(GameManager::CASUAL);
    for (const auto& [place, chapter] : {std::pair("start", "Gate"),
                                         {"study", "Sisters"},
                                         {"Play-Room", "Mothers"},
                                         {"Ward", "Admissions"}}) {
        GoTo(place, chapter);
        // Without this check, a place with no highlights at all would pass, because the loop below
        // would have nothing to test.
        EXPECT_FALSE(Scene()->GetHighlights().empty()) << place;
        for (const advZoneHighlight& highlight : Scene()->GetHighlights()) {
            const std::string& zone = highlight.node->GetName();
            // Several actions can share a zone. One action with a cursor other than the question
            // mark is enough to justify the glint.
            EXPECT_TRUE(std::ranges::any_of(Scene()->GetZoneActions(),
                                            [&](const advActionBase* action) {
                                                return action->GetZoneName() == zone &&
                                                       action->GetCursor() != CURSOR_QUESTION;
                                            }))
                << zone << " in " << place;
        }
    }
}

TEST_F(LayoutTest, AZoneDoesNotGlintForAnItemThatIsOfNoUseThere)
{
    Game().SetGameDifficulty(GameManager::CASUAL);
    // The item is in the inventory before the room is entered, so the scene has it from the start.
    advInventory::Instance().AddItem("sisters_ice", false);
    GoTo("bathroom_chest", "Sisters");
    EXPECT_FALSE(Glints("zone_look_boiler"));
}

TEST_F(LayoutTest, FinishedZonesGlintAgainForANewPlayer)
{
    Game().SetGameDifficulty(GameManager::CASUAL);
    // Visits the hall twice in one process, first with both steps done and then with them reset to
    // -1. If a finished state outlived the first visit, the zones would stay dark in the second
    // one.
    for (const bool done : {true, false}) {
        for (const char* step : {"UnlockCabinet_executed", "CutCord_executed"})
            Profile::Instance().SetLocalInt(step, done ? 1 : -1, "Mothers_Hall");
        GoTo("Hall", "Mothers");
        for (const char* zone : {"zone_cabinet", "zone_cord"})
            EXPECT_EQ(Glints(zone), !done) << zone;
    }
}

TEST_F(NarrowLayoutTest, TheTitleOfAnActIsCentredUntilTheBarAppears)
{
    SkipIntroduction();
    Game().StartAdventure("House_Front", "Mothers", false, false);
    // The title's panel takes a while to appear, so allow up to 20 seconds, then let it settle
    // before measuring.
    ASSERT_TRUE(RunUntil([] { return FindPanel("Main_Chapter2 start") != nullptr; }, 20));
    RunSeconds(2);
    // The centre may be off by one at most, so 359 to 361 passes.
    EXPECT_NEAR(GetArea("Main_Chapter2 start", "veil").GetCenter().y, 360, 1);
    WaitUntilFree();
    RunSeconds(1);
    // Once the player is free again and another second has passed, the scene's panel must stand
    // exactly at height 0.
    EXPECT_EQ(CurrentLevel()->GetGamePanel()->GetWorldPosition().y, 0);
}

TEST_F(DarkLayoutTest, WithoutLightOnlyTheAreaAroundThePointerIsVisible)
{
    SkipIntroduction();
    GoTo("living_room", "Sisters");
    // The pointer is at the centre of the first square, which spans 200 to 400 both ways. The
    // second square starts 700 pixels to its right.
    PointAt({300, 300});
    RunFrames();
    const int lit = MeasureLight(200, 200);
    // Both squares must be bright at first. In a scene that is dark anyway, the last check would
    // prove nothing.
    ASSERT_GT(lit, 30);
    ASSERT_GT(MeasureLight(1000, 200), 30);
    // The cast to a reference throws if the current level isn't an adventure, so the test can't go
    // on with a wrong level.
    dynamic_cast<advAdventure&>(*CurrentLevel()).SetLightOff(true, true);
    RunFrames();
    // Compares with a third of the earlier brightness, because the light around the pointer may be
    // dimmer than the lit room. From 90, for example, it must stay above 30.
    EXPECT_GT(MeasureLight(200, 200), lit / 3);
    EXPECT_LT(MeasureLight(1000, 200), 15);
}

TEST_F(NarrowLayoutTest, TutorialArrowsReachTheirTargetsOnTheBar)
{
    // Sets the stage before the place is entered, so that the second round of the loop finds it.
    SetHOStage("aquarium_HO", "Sisters", 1);
    for (const auto& [place, chapter, target] :
         {std::tuple("gate", "Gate", "DiaryButton"), {"aquarium_HO", "Sisters", "Items_left"}}) {
        GoTo(place, chapter);
        TransformNode* arrow = Find("__delme_tutorial_arrow");
        ASSERT_TRUE(arrow);
        // The arrow may end up to 25 pixels above or below the upper edge of its target.
        EXPECT_NEAR(arrow->GetWorldPosition().y, FindModel(target)->GetWorldRect().top, 25) << place;
    }
}
