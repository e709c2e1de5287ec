// Tests the game's visual effects: frames around panels, hints, dialogs that unfold, and close-ups that grow.

#include "game/Cursors.h"
#include "render/Gfx.h"
#include "scene/Stage.h"
#include "scene/sprites/Sprite.h"
#include "shell/effects/Border.h"
#include "shell/effects/krHintEffect.h"
#include "shell/effects/krPanelAnimation.h"
#include "shell/effects/krZoomEffect.h"
#include "support/ShellTest.h"
#include "ui/PanelManager.h"

#include <thread>

namespace {
using Corners = std::array<float, 4>;

Corners GetCorners(const math::rect& rect)
{
    return {rect.left, rect.top, rect.right, rect.bottom};
}

// --- The frame ---

class FrameTest : public LevelTest
{
protected:
    // Creates a frame with corners of 20 x 20 units. The edges are 6 units thick, and their centre lines lie
    // 4 units outside the centres of the corners.
    Border* MakeFrame()
    {
        LoadXml(R"(<Models><Model id="frame">
            <Sprite dx="3" dy="20" w="6" h="60" sort="10"/><Sprite dx="91" dy="20" w="6" h="60" sort="-9"/>
            <Sprite dx="20" dy="3" w="60" h="6" sort="2"/><Sprite dx="20" dy="91" w="60" h="6" sort="3"/>
            <Sprite dx="0" dy="0" w="20" h="20" sort="4"/><Sprite dx="80" dy="0" w="20" h="20" sort="5"/>
            <Sprite dx="80" dy="80" w="20" h="20" sort="6"/><Sprite dx="0" dy="80" w="20" h="20" sort="7"/>
            <Sprite dx="40" dy="40" w="20" h="20" sort="8"/></Model></Models>)");
        Border* frame = Border::Create(nullptr);
        frame->SetModelByName("frame");
        return frame;
    }
    static Corners Of(const Border* frame, int part) { return GetCorners(frame->GetSprite(part)->GetRect()); }
};

TEST_F(FrameTest, CornersKeepTheirSizeAndEdgesAreStretched)
{
    Border* frame = MakeFrame();
    frame->SetSize(301, 201);
    const Corners expected[] = {{-7, 0, -1, 200},     {301, 0, 307, 200},  {0, -7, 300, -1},
                                {0, 201, 300, 207},   {-10, -10, 10, 10},  {290, -10, 310, 10},
                                {290, 190, 310, 210}, {-10, 190, 10, 210}, {40, 40, 60, 60}};
    for (int part = 0; part < 9; ++part)
        EXPECT_EQ(Of(frame, part), expected[part]) << part;

    frame->SetPartOffset(Border::BOTTOM_LEFT, {-20, 3});
    EXPECT_EQ(Of(frame, Border::BOTTOM_LEFT), expected[Border::BOTTOM_LEFT]);
    frame->SetPivotMode(Border::PIVOT_BOTTOM_RIGHT);
    EXPECT_EQ(Of(frame, Border::BOTTOM_RIGHT), (Corners{-10, -10, 10, 10}));
    EXPECT_EQ(Of(frame, Border::BOTTOM_LEFT), (Corners{-330, -7, -310, 13}));
}

TEST_F(FrameTest, ItStartsWithTheModelsSizeUnlessAttributesSetAnother)
{
    Border* frame = MakeFrame();
    frame->SetAttributeFloat("BorderWidth", 50);
    frame->SetAttributeFloat("BorderHeight", 40);
    frame->SetModelByName("frame");
    EXPECT_EQ(frame->GetSize(), math::vector2(100, 100))
        << "Without a BorderType, the attributes of the size must be ignored";
    frame->SetAttributeString("BorderType", "stretch");
    frame->SetModelByName("frame");
    EXPECT_EQ(frame->GetSize(), math::vector2(50, 40));

    // The sprites of the old model must be gone.
    EXPECT_FALSE(frame->SetModelByName("no such model"));
    frame->SetSize(10, 10);
    EXPECT_FALSE(frame->IsPartVisible(Border::LEFT));
}

TEST_F(FrameTest, APartIsFoundAndDraggedUnlessItIsHidden)
{
    Border* frame = MakeFrame();
    frame->SetPosition({500, 300});
    EXPECT_EQ(frame->HitPart({550, 350}), -1);
    ASSERT_EQ(frame->HitPart({604, 296}), Border::TOP_RIGHT);
    frame->Resize(Border::TOP_RIGHT, {10, 30});
    EXPECT_EQ(frame->GetSize(), math::vector2(110, 70));

    const Corners before = Of(frame, Border::TOP_RIGHT);
    frame->SetPartVisible(Border::TOP_RIGHT, false);
    frame->SetSize(400, 400);
    EXPECT_EQ(Of(frame, Border::TOP_RIGHT), before);
    EXPECT_EQ(frame->HitPart({614, 305}), -1);
}

using EffectsTest = ShellTest;

TEST_F(EffectsTest, TheControlsOfTheTestLevelForFramesWork)
{
    Game().CreateLevel("Border", "Tests")->Init("Border", "Tests", "", "");
    auto* frame = WaitForPanel("Tests_Border")->FindChild<Border>("*");
    ClickOn("CheckBox_2");
    EXPECT_FALSE(frame->IsPartVisible(Border::TOP));
    ClickOn("Button_Pivot_Center");
    EXPECT_EQ(frame->GetPivot(), frame->GetSize() * 0.5f);
    for (const char* caption : {"Disable Rotation", "Enable Rotation", "Disable Rotation"}) {
        ClickOn("Button_Rotation");
        EXPECT_EQ(Read("Button_Rotation"), caption);
    }
    EXPECT_THAT(Read("Status"), testing::StartsWith("target = "));
    EXPECT_FALSE(App::IsPaused());
    EXPECT_THAT(GetLogProblems(), testing::IsEmpty());
}

// --- The hint ---

TEST_F(EffectsTest, AHintFliesToItsTargetAndDisappearsAfterItsTime)
{
    GoTo("Hall");
    Model* target = FindModel("zone_desk");
    const ref<krHintEffect> hint(krHintEffect::Create({1200, 600}, *target, 2));
    hint->PointDown();
    EXPECT_LT((hint->GetWorldPosition() - math::vector2(1200, 600)).Length(), 1);
    RunSeconds(0.6f);
    EXPECT_FALSE(Find("HintArrow"));
    RunSeconds(0.2f);
    EXPECT_LT((hint->GetWorldPosition() - math::vector2(400, 450)).Length(), 1);
    EXPECT_EQ(Find("HintArrow")->GetWorldPosition(), math::vector2(400, 370));
    RunSeconds(1.8f);
    EXPECT_TRUE(hint);
    RunSeconds(0.3f);
    EXPECT_FALSE(hint);
    EXPECT_FALSE(Find("HintArrow"));
    EXPECT_THAT(GetLogProblems(), testing::IsEmpty());
}

TEST_F(EffectsTest, AHintPointsDownAtZonesWithTheDownCursor)
{
    GoTo("Hall");
    for (const int tag : {CURSOR_LEFT, CURSOR_DOWN}) {
        FindModel("zone_desk")->SetTag(tag);
        krHintEffect::Create({1200, 600}, *FindModel("zone_desk"), 2);
        RunSeconds(1);
        EXPECT_EQ(Find("HintArrow") != nullptr, tag == CURSOR_DOWN);
    }
}

TEST_F(EffectsTest, AHintDisappearsWithItsTarget)
{
    GoTo("Hall");
    for (const float seconds : {0.1f, 1.0f}) {
        Model* target = Model::Create(nullptr);
        const ref<krHintEffect> hint(krHintEffect::Create({0, 0}, *target, 4));
        hint->PointDown();
        RunSeconds(seconds);
        EXPECT_EQ(Find("HintArrow") != nullptr, seconds > 0.3f);
        target->Release();
        RunSeconds(2);
        EXPECT_FALSE(hint);
        EXPECT_FALSE(Find("HintArrow"));
    }
}

// --- Dialogs ---

class DialogTest : public LevelTest
{
protected:
    PaneObject* OpenDialog(const std::string& backgroundType, float seconds)
    {
        LoadXml("<Root><Splines aniname='wait'><Spline type='show' time='1'><Point t='0' x='2'/></Spline></Splines>"
                "<Panels><Panel name='Dialog'><Transitions><FadeOut name='wait'/></Transitions>"
                "<PanelControl name='controls'/>"
                "<PanelControl name='background' type='" +
                backgroundType + "'/></Panel></Panels></Root>");
        PaneObject* panel = PanelManager::Instance().AddPanel("Dialog");
        krPanelAnimation::Attach(panel, seconds);
        return panel;
    }
    static float GetFill() { return static_cast<PanelControlProgress*>(Find("background"))->GetProgress(); }
};

TEST_F(DialogTest, TheControlsAppearOnceTheBackgroundIsFullyOpen)
{
    PaneObject* panel = OpenDialog("Progress", 0.5f);
    krPanelAnimation::Attach(panel, 100);
    RunFrames(4, 0.0625f);
    EXPECT_FLOAT_EQ(GetFill(), 0.5f);
    EXPECT_FALSE(Find("controls")->IsVisible());
    RunFrames(6, 0.0625f);
    EXPECT_EQ(GetFill(), 1);
    EXPECT_TRUE(Find("controls")->IsVisible());

    krPanelAnimation::OnAction(panel->FindChild<PanelControl>("controls"));
    RunFrames(6, 0.0625f);
    EXPECT_FLOAT_EQ(GetFill(), 0.25f);
    panel->Release();
    RunFrames();
}

TEST_F(DialogTest, ItAlwaysClosesWithItsOpeningAnimationInReverse)
{
    PaneObject* panel = OpenDialog("Progress", 0.5f);
    RunFrames(12, 0.0625f);
    panel->Close();
    RunFrames(4, 0.0625f);
    EXPECT_FLOAT_EQ(GetFill(), 0.5f);
    RunFrames(16, 0.0625f);
    EXPECT_FALSE(Find("Dialog"));
}

TEST_F(DialogTest, WithADurationOfZeroItOpensAtOnce)
{
    OpenDialog("Progress", 0);
    RunFrames(1, 0);
    EXPECT_EQ(GetFill(), 1);
}

TEST_F(DialogTest, WithoutAnAnimatedBackgroundTheControlsAppearAtOnce)
{
    OpenDialog("Button", 1);
    RunFrames();
    EXPECT_TRUE(Find("controls")->IsVisible());
}

// --- Close-ups ---

class ZoomTest : public ShellTest
{
protected:
    static TransformNode* OpenCloseUp()
    {
        krZoomEffect::Instance().SetZoomStart({200, 250});
        return Game().StartMiniAdventure("chest_zoom", "Lodge", false)->GetLevelRoot();
    }
};

TEST_F(ZoomTest, ACloseUpGrowsOutOfItsSpotToItsOwnSizeAndShrinksBack)
{
    GoTo("Hall");
    CurrentLevel()->GetZoomNode()->SetScale({1.5f, 1.5f});
    const ref<TransformNode> root(OpenCloseUp());
    RunSeconds(0.15f);
    EXPECT_EQ(root->GetScale().x, 0);
    EXPECT_LT((root->GetWorldPosition() - math::vector2(200, 250)).Length(), 0.01f);
    RunSeconds(0.35f);
    EXPECT_NEAR(FindModel("bg_background")->GetWorldRect().GetWidth(), 600, 0.01);

    const math::vector2 resting = root->GetWorldPosition();
    CurrentLevel()->Close(false);
    RunFrames(2, 0.05f);
    const float size = root->GetScale().x * 1.5f;
    EXPECT_NEAR(size, 0.6, 0.2);
    EXPECT_LT((root->GetWorldPosition() - (resting * size + math::vector2(200, 250) * (1 - size))).Length(),
              0.1f);
    RunSeconds(0.5f);
    EXPECT_EQ(GetPlace(), "Lodge_Hall");
}

class BlurTest : public ZoomTest
{
protected:
    void SetUp() override
    {
        StartShell({.pictures = true});
        // Run a few long frames, because drawing is slow without a graphics card.
        Game().StartAdventure("Hall", "Lodge", false, false);
        for (int frame = 0; frame < 200 && (GetPlace() != "Lodge_Hall" || !IsFree()); ++frame)
            RunFrames(1, 0.1f);
    }
    // Waits in real time until the thread has blurred the scene, while the game's clock hardly advances.
    void WaitForThread()
    {
        RunFrames(2, 0.001f);
        for (int frame = 0; frame < 2000 && krZoomEffect::Instance().IsBusy(); ++frame) {
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
            RunFrames(1, 0.0001f);
        }
    }
    static int GetRed(int x, int y) { return static_cast<int>(GetPixel(x, y) >> 16 & 0xFF); }
};

TEST_F(BlurTest, TheSceneAloneIsBlurredBehindACloseUpAndItsTextureIsGivenBack)
{
    // The scene is white to the left of x = 100, and black to the right. The red square belongs to the bar,
    // and is removed before the blurred picture is checked.
    LoadXml(R"(<Models><Model id="edge"><Sprite w="1280" h="720" color="FF000000" sort="900"/>
        <Sprite w="100" h="720" color="FFFFFFFF" sort="901"/></Model>
        <Model id="red"><Sprite dx="1100" dy="200" w="100" h="100" color="FFFF0000"/></Model></Models>)");
    Model::Create(CurrentLevel()->GetGamePanel())->SetModelByName("edge");
    Model* red = Model::Create(Game().GetGamePlayMenuPane());
    red->SetModelByName("red");
    OpenCloseUp();
    Stage::Instance().HideCursor();
    WaitForThread();
    EXPECT_FALSE(Stage::Instance().IsCursorVisible());
    EXPECT_GT(GetRed(1150, 250), 250) << "The bar must be visible again";
    red->Release();
    RunFrames(8, 0.1f);

    auto* blur = CurrentLevel()->GetGamePanel()->FindDirectChild<Model>("BlurModel");
    ASSERT_TRUE(blur);
    EXPECT_THAT(GetCorners(blur->GetWorldRect()),
                testing::Pointwise(testing::FloatNear(0.1f), Corners{0, 0, 1280, 720}));
    EXPECT_GT(GetRed(50, 300), GetRed(96, 300) + 20);
    EXPECT_GT(GetRed(104, 300), GetRed(150, 300) + 20);
    EXPECT_EQ(GetRed(1150, 250), 0);
    EXPECT_NEAR(GetRed(800, 400), 0x80, 2) << "The close-up must be drawn over the blurred scene";

    // Open a second close-up over the first. The first one becomes part of the blurred background.
    LoadXml(R"(<Panels><Panel name="Main_Lodge_lid_zoom"/><Panel name="Lodge_lid_zoom">
        <PanelControl name="bg_background" mdl_idx="stand_in_box"/></Panel></Panels>)");
    Game().StartMiniAdventure("lid_zoom", "Lodge", false);
    WaitForThread();
    RunFrames(8, 0.1f);
    const Model* second = FindModel("BlurModel");
    EXPECT_NE(second, blur);
    EXPECT_GT(second->GetLayer(), blur->GetLayer());
    CurrentLevel()->Close(false);
    RunFrames(5, 0.1f);

    const int texture = blur->GetSprite(0)->GetTexture();
    CurrentLevel()->Close(false);
    RunFrames(5, 0.1f);
    EXPECT_FALSE(Find("BlurModel"));
    EXPECT_EQ(Gfx::Instance().GetTextureSize(texture).x, -1);
    EXPECT_THAT(GetLogProblems(), testing::IsEmpty());
}

TEST_F(BlurTest, ACloseUpThatClosesEarlyLeavesNoBlur)
{
    for (const bool blurHasCome : {false, true}) {
        OpenCloseUp();
        if (blurHasCome)
            WaitForThread();
        EXPECT_EQ(Find("BlurModel") != nullptr, blurHasCome);
        CurrentLevel()->Close(false);
        WaitForThread();
        RunFrames(5, 0.1f);
        EXPECT_FALSE(Find("BlurModel"));
        EXPECT_EQ(GetPlace(), "Lodge_Hall");
    }
    // End the program while the thread is still blurring the scene.
    OpenCloseUp();
    RunFrames(2);
}

// --- Fades ---

TEST_F(ShellTest, AFadeHidesANodeAtItsEndAndNeverShowsIt)
{
    for (const char* fade : {"fadeout", "figureout", "stain_out"}) {
        for (const bool wasVisible : {true, false}) {
            SCOPED_TRACE(fade);
            Model* node = Model::Create(nullptr);
            node->SetVisible(wasVisible);
            node->PlayAnimation(fade, 1);
            RunSeconds(0.9f);
            EXPECT_EQ(node->IsVisible(), wasVisible);
            RunSeconds(0.2f);
            EXPECT_FALSE(node->IsVisible());
        }
    }
}
} // namespace
