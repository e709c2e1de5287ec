#include "shell/krApplication.h"

#include "Testing/TestManager.h"
#include "anim/AnimationManager.h"
#include "app/IPlatformApplication.h"
#include "audio/MusicManager.h"
#include "core/InputRecord.h"
#include "core/Timer.h"
#include "render/Gfx.h"
#include "scene/Stage.h"
#include "shell/OptionsPanel.h"
#include "tutorial/TutorialManager.h"
#include "ui/Functors.h"
#include "ui/PaneObject.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControlButton.h"
#include "ui/controls/PanelControlSliderHor.h"

#include <algorithm>
#include <map>

namespace {
// What the "event" keys of animations may name.
constexpr AnimationManager::Event animationEvents[] = {{"null", 0}, {"event1", 1}, {nullptr, 0}};
} // namespace

krApplication::krApplication()
{
    m_screenWidth = 1280;
    m_screenHeight = 720;
    m_verticalSync = true;
    SetWindowed(false);
}

void krApplication::InitializeSingletons()
{
    GameApplication::InitializeSingletons();
    AnimationManager::Instance().SetEventTable(animationEvents);
    // All that this test asks for is a renderer that doesn't draw.
    if (!App::HasGraphics())
        TestManager::Instance().FinishTest("-Without", "Graphics");
}

bool krApplication::OnInitialize()
{
    if (!Application::OnInitialize()) {
        SetError("Can't init app");
        return false;
    }
    SetFilePrefix("low_");
    Stage::Instance().HideCursor();
    RegisterCallbacks();
    return true;
}

void krApplication::ConfigureManagers()
{
    SignalManager::Instance().Grow(2);
    AnimationManager::Instance().SetEventTable(animationEvents);
}

// --- Layout ---

float krApplication::GetDeltaTime()
{
    Timer& timer = Timer::Instance();
    // Nobody watches: as much happens in each frame as may. A recording brings its own times.
    if (TestManager::Instance().HasTest("-Without", "Graphics") && !InputRecord::IsPlaying()) {
        timer.SetDeltaTime(1);
        timer.SetRawDeltaTime(1);
    }
    return timer.GetDeltaTime();
}

void krApplication::GetViewport(const math::rect& screen, int& width, int& height, int& viewWidth,
                                int& viewHeight)
{
    Application::GetViewport(screen, width, height, viewWidth, viewHeight);
    viewWidth = width;
    viewHeight = height;
}

void krApplication::ChooseWideMode(float heightByWidth)
{
    constexpr float widestNormal = 0.609076f;
    Gfx& gfx = Gfx::Instance();
    gfx.SetWideScreen(gfx.IsWindowed() || heightByWidth < widestNormal);
}

float krApplication::GetTextScale()
{
    Gfx& gfx = Gfx::Instance();
    if (gfx.IsWindowed())
        return 1;
    int width = 0;
    int height = 0;
    gfx.GetDesktopSize(width, height);
    // Without graphics there is no desktop that the text would have to fit.
    if (width <= 0 || height <= 0)
        return 1;
    const float desktop = static_cast<float>(width) / static_cast<float>(height);
    gfx.GetResolution(width, height);
    const float game = static_cast<float>(width) / static_cast<float>(height);
    return std::min(desktop / game, 1.0f);
}

// --- Panels ---

void krApplication::OnLoadingFinished()
{
    OpenVitalPanel("Main_Loading_zoom");
}

void krApplication::ShowMainMenu()
{
    Stage::Instance().ShowCursor();
    Stage::Instance().SetCursorImage("cursor", 0);
    OpenVitalPanel("MainMenu");
}

void krApplication::RegisterCallbacks()
{
    Functors& functors = Functors::Instance();
    functors.AddPanelCreate("loading",
                            [](PaneObject*) { PanelManager::Instance().AddPanel("Main_Loading"); });
    functors.AddPanelDestroy("loading", [](PaneObject*) { PlayMusic("silence"); });
    functors.AddPanelAnimComplete("zoom_finish", [this](PaneObject*) { ShowMainMenu(); });
    functors.AddPanelCreate("mainmenu", [](PaneObject*) { Stage::Instance().ShowCursor(); });
    functors.AddPanelCreate("options", OptionsPanel::OnCreate);
    functors.AddAction("options", OptionsPanel::OnAction);
    functors.AddAction("tutorial", [](PanelControl* control) {
        const auto* button = dynamic_cast<PanelControlButton*>(control);
        if (!button)
            return;
        const std::string name = button->GetActionParam();
        const std::string where = button->GetWhere();
        if (!TutorialManager::Instance().StartTutorial(name, control->GetPane()))
            Log("no tutorial %s for %s", name.c_str(), where.c_str());
    });
    // Lets a developer see what a crash leaves behind.
    functors.AddAction("TestCrash", [](PanelControl*) { throw 20; });

    m_brightnessSlot.Connect(SIGNAL_SLIDER_MOVED, this, &krApplication::OnSliderMoved);
}

void krApplication::OnSliderMoved(SignalArgument argument)
{
    const auto* slider = argument.As<PanelControlSliderHor>();
    if (!slider || slider->GetName().find("brightness") == std::string::npos)
        return;
    Gfx& gfx = Gfx::Instance();
    float gamma = 0;
    float contrast = 0;
    float brightness = 0;
    gfx.GetGamma(gamma, contrast, brightness);
    gfx.SetGamma(slider->GetValue(), contrast, brightness);
}

int LoadCursorCached(int resource)
{
    static std::map<int, int> cursors;
    const auto [cursor, isNew] = cursors.try_emplace(resource);
    if (isNew)
        cursor->second = Application::Current()->GetPlatformApplication()->LoadCursor(resource);
    return cursor->second;
}
