/*
 * Runs the game with real drawing but without a display, and reads back pixels, the progress bar
 * and the number of draw calls. Frames are run by hand, so a test knows which picture it reads.
 */
#include "app/Application.h"
#include "platform/Events.h"
#include "platform/Window.h"
#include "render/device/GfxDevice.h"
#include "scene/Model.h"
#include "scene/Stage.h"
#include "support/GameTest.h"
#include "ui/PaneObject.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControlProgress.h"

namespace {
TEST_F(GameTest, APictureIsDrawnWithoutADisplayAtItsFullSizeAndThroughTheGammaShader)
{
    StartWithPictures();
    int width = 0;
    int height = 0;
    GetPlatform().GetWindow().GetSize(width, height);
    EXPECT_EQ(width, 1280);
    EXPECT_EQ(height, 720);

    Gfx::Instance().SetClearColor(0xFF808080);
    RunFrames(2);
    // The last pixel at the lower right shows that the picture covers the whole size.
    EXPECT_EQ(GetPixel(1279, 719), 0xFF808080);
    Gfx::Instance().SetGamma(0.5f, 0, 1);
    EXPECT_EQ(GetPixel(1279, 719), 0xFFFFFFFF);
}

TEST_F(GameTest, NoPointerIsDrawnWhereAFingerPoints)
{
    Start();
    Stage& stage = Stage::Instance();
    stage.SetCursorImage("cursor", 0);
    stage.ShowCursor();
    EXPECT_TRUE(Find("_cursor_")->IsVisible());
    // From here on, a request to show the cursor must have no effect.
    UseFinger();
    stage.ShowCursor();
    EXPECT_FALSE(Find("_cursor_")->IsVisible());
}

TEST_F(GameTest, EachPreloadFillsTheRestOfTheProgressBar)
{
    StartWithPictures(320, 180);
    LoadXml(R"(<Panels><Panel name="Wait"><PanelControl type="Progress" name="progress"/></Panel></Panels>)");
    TransformNode* const panel = PanelManager::Instance().AddPanel("Wait");
    auto* const bar = dynamic_cast<PanelControlProgress*>(Find("progress"));
    Gfx& gfx = Gfx::Instance();
    gfx.RegisterTexture("first.png", 1);
    gfx.RegisterTexture("second.png", 1);
    gfx.RegisterTexture("third.png", 2);
    gfx.RegisterTexture("fourth.png", 2);
    const auto preload = [&](int groups) {
        std::vector<float> shown;
        bool done = false;
        bar->SetListener([&](float progress) { shown.push_back(progress); });
        Application::Current()->PreloadTextures(groups, panel, [&] { done = true; });
        EXPECT_TRUE(RunUntil([&] { return done; }));
        // The listener refers to `shown`, which ends with this call, so it must be removed first.
        bar->SetListener(nullptr);
        return shown;
    };

    // Each preload shares out what is left of the bar. Group 1 has two textures, so the first one
    // moves it from 0.4 to 0.4 + 0.6 / 2 = 0.7. Then the bar is full and nothing is left, so group
    // 2 starts from 0, and its first texture gives 1 / 2.
    bar->SetProgress(0.4f);
    EXPECT_FLOAT_EQ(preload(1).front(), 0.7f);
    EXPECT_EQ(bar->GetProgress(), 1);
    EXPECT_FLOAT_EQ(preload(2).front(), 0.5f);
    EXPECT_EQ(bar->GetProgress(), 1);
}

TEST_F(GameTest, AMinimisedGameDrawsNothingButGoesOnLoading)
{
    StartWithPictures(320, 180);
    auto& gfx = static_cast<GfxDevice&>(Gfx::Instance());
    gfx.SetClearColor(0xFF0000FF);
    RunFrames();

    GetPlatform().HandleEvent({Event::Type::Minimized});
    gfx.SetClearColor(0xFFFF0000);
    bool loaded = false;
    Application::Current()->PreloadTextures(1, nullptr, [&] { loaded = true; });
    // Counted after minimising. Neither the Redraw event nor the frames until the callback may add
    // a draw call, and the picture must keep its old colour.
    const std::size_t calls = gfx.GetDrawCalls();
    GetPlatform().HandleEvent({Event::Type::Redraw});
    EXPECT_TRUE(RunUntil([&] { return loaded; }, 1));
    EXPECT_EQ(gfx.GetDrawCalls(), calls);
    EXPECT_EQ(GetPixel(10, 10), 0xFF0000FF);

    GetPlatform().HandleEvent({Event::Type::Restored});
    RunFrames();
    EXPECT_EQ(GetPixel(10, 10), 0xFFFF0000);
}
} // namespace
