#include "app/Application.h"

#include "Testing/TestManager.h"
#include "anim/AnimationManager.h"
#include "app/IPlatformApplication.h"
#include "app/StartupQueue.h"
#include "audio/MusicManager.h"
#include "audio/SoundManager.h"
#include "core/InputRecord.h"
#include "core/Log.h"
#include "core/Signal.h"
#include "core/Timer.h"
#include "input/WinMouse.h"
#include "loading/file.h"
#include "platform/Window.h"
#include "render/Gfx.h"
#include "render/GfxSettings.h"
#include "scene/particles/ParticleManager.h"
#include "ui/PaneObject.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControlProgress.h"

#include <algorithm>
#include <utility>

namespace {
Application* current = nullptr;
} // namespace

Application::Application()
{
    current = this;
}

Application::~Application()
{
    current = nullptr;
}

Application* Application::Current()
{
    return current;
}

// --- A frame ---

bool Application::Tick()
{
    const LoaderLock lock;

    StepInputRecord();
    // While documents are read on other threads, the loading screen moves and the game waits. The threads
    // need the lock for every element, so each frame gives them a moment with it.
    if (GetLoaderThreadCount() > 0) {
        const LoaderRelease release;
        Mouse::Instance().EndFrame();
    } else {
        Update();
    }
    if (IsRunOver())
        Quit();
    if (App::IsQuitting())
        return false;

    Gfx& gfx = Gfx::Instance();
    gfx.Render();
    gfx.RunFrameCallbacks();
    StartupQueue::Instance().Update();
    return true;
}

bool Application::Update()
{
    if (m_platform)
        m_platform->OnFrame();
    const float time = GetDeltaTime();

    Mouse::Instance().BeginFrame();
    PreUpdateObjects(time);
    PanelManager::Instance().Update();
    UpdateObjects(time);
    AnimationManager::Instance().Update();
    ParticleManager::Instance().Update(time);
    SoundManager::Instance().ReportMissingDevice();
    if (MusicManager& music = MusicManager::Instance(); music.TakeTrackEnded())
        music.Invoke();
    Mouse::Instance().EndFrame();
    return true;
}

float Application::GetDeltaTime()
{
    return Timer::Instance().GetDeltaTime();
}

bool Application::IsRunOver() const
{
    return TestManager::Instance().AreAllTestsFinished() && StartupQueue::Instance().IsFinished();
}

// --- Objects that take part in every frame ---

void Application::AddUpdate(IUpdate* object)
{
    if (std::ranges::find(m_updates, object, &UpdateEntry::object) == m_updates.end())
        m_updates.push_back({object});
}

void Application::RemoveUpdate(IUpdate* object)
{
    if (const auto found = std::ranges::find(m_updates, object, &UpdateEntry::object);
        found != m_updates.end())
        found->object = nullptr;
}

void Application::PreUpdateObjects(float time)
{
    // By index: objects may add others, which are reached in the same pass.
    for (std::size_t i = 0; i < m_updates.size(); ++i)
        if (IUpdate* object = m_updates[i].object; object && !m_updates[i].finished)
            object->PreUpdate(time);
}

void Application::UpdateObjects(float time)
{
    ++m_updateDepth;
    for (std::size_t i = 0; i < m_updates.size(); ++i) {
        IUpdate* object = m_updates[i].object;
        if (!object || m_updates[i].finished)
            continue;
        ++m_updates[i].running;
        const bool stays = object->Update(time);

        // The object may have left the list meanwhile, or even be gone.
        UpdateEntry& entry = m_updates[i];
        --entry.running;
        if (!stays)
            entry.finished = true;
        if (entry.finished && entry.running == 0 && entry.object) {
            entry.object = nullptr;
            delete object;
        }
    }
    // A recording that is played from within an Update runs whole frames inside this one.
    if (--m_updateDepth == 0)
        std::erase_if(m_updates, [](const UpdateEntry& entry) { return !entry.object; });
}

// --- Start, run, end ---

void Application::SetPlatformApplication(IPlatformApplication* platform)
{
    m_platform = platform;
}

IPlatformApplication* Application::GetPlatformApplication() const
{
    return m_platform;
}

bool Application::Initialize()
{
    if (m_platform && !m_platform->PreInitialize())
        return false;
    Log("\n\n==== Application::Initialize Begin ======================================");
    Log("Build number: %s", GetBuildNumber());
    if (!m_platform) {
        Log("ERROR! Application::Initialize platform_app == NULL");
        return false;
    }

    Log("\nApplication::Initialize Singletons");
    InitializeSingletons();

    // Loader threads already parse, but their elements act only when all that they may name is registered.
    const LoaderLock lock;
    Log("\nApplication::Initialize LoadPackages");
    LoadPackages();
    Log("\nApplication::Initialize Profile");
    InitializeProfile();
    Log("\nApplication::Initialize Initialize Platform Application");
    if (!m_platform->Initialize())
        return false;
    Log("\nApplication::OnInitialize");
    m_initialized = OnInitialize();
    Log("\n==== Application::Initialize End ======================================\n\n");
    return m_initialized;
}

bool Application::LoadPackages()
{
    constexpr const char* pack = "data.dat";
    Log("Loading pack: %s", pack);
    if (!file::MountPack(pack))
        Log("Cann't Load pack");
    LoadData(m_startupDocument);
    return true;
}

void Application::Run()
{
    if (!m_initialized)
        Log("Application::Run. Initialization not complete. Terminating");
    else if (!m_platform)
        Log("Application::Run. Platform Application not initialized. Terminating");
    else
        m_platform->Run();
}

void Application::Shutdown()
{
    JoinLoaderThreads();
    if (m_platform)
        m_platform->Shutdown();
}

void Application::Quit()
{
    if (App::IsQuitting())
        return;
    App::SetQuitting();
    OnQuit();
    // Only hidden: the frame under way still draws into it.
    if (Window* window = Gfx::IsAlive() ? Gfx::GetWindowHandle() : nullptr; window && window->Exists()) {
        Log("DestroyWindow");
        window->Hide();
    }
}

// --- Activation and pause ---

void Application::OnActivate(bool active)
{
    if (active == m_active || (!active && !App::HasGraphics()))
        return;
    m_active = active;
    Log("\nApplication::OnActivate %i", active ? 1 : 0);
    if (!active && !App::IsPaused())
        ShowPausePanel();

    const auto tell = [active](auto& service) { active ? service.Resume() : service.Pause(); };
    if (MusicManager::IsAlive())
        tell(MusicManager::Instance());
    if (SoundManager::IsAlive())
        tell(SoundManager::Instance());
    if (Gfx::IsAlive())
        tell(Gfx::Instance());
    EmitSignal(SIGNAL_ACTIVATION, active ? 1 : 0);
}

void Application::ShowPausePanel()
{
    if (!Gfx::Instance().GetRoot()->FindChild(m_pausePanel.c_str()) &&
        PanelManager::Instance().AddPanel(m_pausePanel))
        EmitSignal(SIGNAL_FADE_SCREEN, 1);
}

void Application::HidePausePanel()
{
    if (auto* panel = Gfx::Instance().GetRoot()->FindChild<PaneObject>(m_pausePanel.c_str()))
        panel->Close(true, true);
}

// --- Panels and nodes ---

void Application::OnLoadingFinished()
{
    const std::string panel = std::exchange(m_firstPanel, {});
    if (!panel.empty())
        PanelManager::Instance().NewPanel(panel);
}

PanelControlProgress* Application::FindProgressControl(PaneObject* panel)
{
    return panel ? panel->FindChild<PanelControlProgress>("progress") : nullptr;
}

void Application::ReleaseNode(TransformNode* node)
{
    if (node)
        node->Release();
}

void Application::HideNode(TransformNode* node)
{
    if (node)
        node->SetVisible(false);
}

// --- Window and layout ---

void Application::ToggleFullscreen()
{
    Gfx::Instance().SetFullScreen(Gfx::Instance().IsWindowed());
}

void Application::Redraw()
{
    Gfx::Instance().Render();
}

void Application::GetViewport(const math::rect& screen, int& width, int& height, int& viewWidth,
                              int& viewHeight)
{
    Gfx::Instance().GetResolution(width, height);
    if (const GfxSettings& settings = GetGfxSettings();
        settings.read && settings.width > 0 && settings.height > 0)
        settings.GetWindowSize(width, height);
    viewWidth = width;
    viewHeight = height;

    // As much more in one direction as the screen is wider or higher than the picture.
    const float picture = static_cast<float>(width) / static_cast<float>(height);
    const float target = screen.GetWidth() / screen.GetHeight();
    if (picture < target)
        viewWidth = static_cast<int>(static_cast<float>(width) * target / picture);
    else if (picture > target)
        viewHeight = static_cast<int>(static_cast<float>(height) * picture / target);
}

void Application::ChooseWideMode(float heightByWidth)
{
    constexpr float widestNormal = 0.7f;
    Gfx::Instance().SetWideScreen(heightByWidth < widestNormal);
}

math::vector2 Application::GetAspectScale()
{
    const math::vector2 scale = Gfx::Instance().GetViewScale();
    return IsWideScreen() ? math::vector2(1, 1) : math::vector2(1.0f, scale.x / scale.y);
}

bool Application::IsWideScreen() const
{
    return Gfx::Instance().IsWideScreen();
}

// --- Recorded input ---

void Application::StepInputRecord()
{
    if (InputRecord::IsPlaying())
        PlayInputFrame();
    if (InputRecord::IsRecording())
        RecordInputFrame();
}

void Application::RecordInputFrame()
{
    const Mouse& mouse = Mouse::Instance();
    Timer& timer = Timer::Instance();
    InputRecord::Write({timer.GetUnclampedRawDeltaTime(), timer.GetDeltaTime(), mouse.GetRawPosition(),
                        mouse.IsDown(0), mouse.IsDown(1)});
}

void Application::PlayInputFrame()
{
    InputRecord::Frame frame;
    if (!InputRecord::Read(frame))
        return;
    auto& mouse = static_cast<WinMouse&>(Mouse::Instance());
    mouse.SetCursorPosition(frame.pointer);
    frame.leftDown ? mouse.SetButtonDown(0) : mouse.SetButtonUp(0);
    frame.rightDown ? mouse.SetButtonDown(1) : mouse.SetButtonUp(1);
    Timer::Instance().SetDeltaTime(frame.smoothedTime);
    Timer::Instance().SetRawDeltaTime(frame.rawTime);
}
