/*
 * Starts the engine and the game, runs their frames, and passes platform events such as keys and
 * activation on to the services. Initialize must succeed before Run hands control to the platform
 * object. Tick does the work of one frame under the loader lock: recorded input, update, quit
 * check, drawing, then the start-up steps. Most of the state is in singletons such as Gfx, Mouse
 * and PanelManager, and the virtual methods are the points where a game changes the behaviour.
 */
#include "app/Application.h"

#include "anim/AnimationManager.h"
#include "app/IPlatformApplication.h"
#include "app/StartupQueue.h"
#include "audio/MusicManager.h"
#include "audio/SoundManager.h"
#include "core/InputRecord.h"
#include "core/Log.h"
#include "core/Signal.h"
#include "core/Timer.h"
#include "core/UpdateList.h"
#include "input/WinMouse.h"
#include "loading/file.h"
#include "platform/Window.h"
#include "render/Gfx.h"
#include "render/GfxSettings.h"
#include "scene/GfxCache.h"
#include "scene/ModelTable.h"
#include "scene/Stage.h"
#include "scene/particles/ParticleManager.h"
#include "text/FontTable.h"
#include "tutorial/TutorialManager.h"
#include "ui/Keyboard.h"
#include "ui/PaneObject.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControlProgress.h"

#include <utility>

// --- A frame ---

bool Application::Tick()
{
    // Held until the return, so that loader threads can't create objects during the update, the
    // drawing or the start-up steps.
    const LoaderLock lock;

    // While loader threads are reading documents, don't update the game, but still draw the loading screen.
    // The threads need the lock for each element, so release it for a moment in every frame.
    if (GetLoaderThreadCount() > 0) {
        // Lasts to the end of this block, so the lock is held again before the drawing below.
        const LoaderRelease release;
        SkipUpdate();
    } else {
        // This must come before Update, which reads the mouse and the frame time that a playback
        // sets here.
        StepInputRecord();
        Update();
    }
    if (IsRunOver() && StartupQueue::Instance().IsFinished())
        Quit();
    // Also catches a Quit from the update or from the line above: such a frame is not drawn, and
    // its start-up steps don't run.
    if (App::IsQuitting())
        return false;

    Gfx& gfx = Gfx::Instance();
    gfx.Render();
    gfx.RunFrameCallbacks();
    // Runs after the drawing, so a change made by a start-up step normally shows in the next
    // frame.
    StartupQueue::Instance().Update();
    return true;
}

bool Application::Update()
{
    if (m_platform)
        m_platform->OnFrame();
    // Read once, so that the services below get the same step, even if a game overrides
    // GetDeltaTime with a calculation.
    const float time = GetDeltaTime();

    Mouse::Instance().BeginFrame();
    UpdateList::Instance().PreUpdate(time);
    PanelManager::Instance().Update();
    UpdateList::Instance().Update(time);
    AnimationManager::Instance().Update();
    ParticleManager::Instance().Update(time);
    ReportMissingSound();
    if (MusicManager& music = MusicManager::Instance(); music.TakeTrackEnded())
        music.Invoke();
    Poll();
    Mouse::Instance().EndFrame();
    // Tick ignores this result. Only App::IsQuitting ends the frames.
    return true;
}

float Application::GetDeltaTime()
{
    return Timer::Instance().GetDeltaTime();
}

void Application::ReportMissingSound()
{
    // Test mode is checked first, so that an automatic run never stops at a message box that
    // nobody closes.
    if (!App::IsTestMode() && SoundManager::Instance().TakeDeviceMissing())
        ShowMessageBox("A sound device was not detected. The game will continue without sound.");
}

void Application::ShowMessageBox(const std::string& text)
{
    if (m_platform)
        m_platform->MessageBox(GetAppName(), text, 1);
}

// --- Objects that take part in every frame ---

void Application::AddUpdate(IUpdate* object)
{
    UpdateList::Instance().Add(object);
}

void Application::RemoveUpdate(IUpdate* object)
{
    UpdateList::Instance().Remove(object);
}

// --- Start, run, end ---

void Application::SetPlatformApplication(IPlatformApplication* platform)
{
    // Set this before Initialize, which fails without it. The object is not deleted here, so its
    // owner must keep it valid until Shutdown has returned.
    m_platform = platform;
}

IPlatformApplication* Application::GetPlatformApplication() const
{
    return m_platform;
}

bool Application::Initialize()
{
    // Runs before the first log entry of this method. A null platform passes this check and is
    // reported below.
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

    // Hold the lock, so that loader threads can't create objects until everything that the documents can
    // refer to is registered. The threads can already read files.
    const LoaderLock lock;
    Log("\nApplication::Initialize LoadPackages");
    LoadPackages();
    Log("\nApplication::Initialize Profile");
    InitializeProfile();
    Log("\nApplication::Initialize Initialize Platform Application");
    // This return leaves m_initialized false, so HasFailed returns true and Run only writes a log
    // entry.
    if (!m_platform->Initialize())
        return false;
    Log("\nApplication::OnInitialize");
    m_initialized = OnInitialize();
    Log("\n==== Application::Initialize End ======================================\n\n");
    return m_initialized;
}

void Application::CreateEngineServices()
{
    // Create these services on the main thread, so that no loader thread creates them.
    UpdateList::Instance();
    Keyboard::Instance();
    Mouse::Instance();
    Gfx::Instance();
    FontTable::Instance();
    ModelTable::Instance();
    GfxCache::Instance();
    Stage::Instance();
    SoundManager::Instance();
    MusicManager::Instance();
    AnimationManager::Instance();
    PanelManager::Instance();
    TutorialManager::Instance();
}

bool Application::LoadPackages()
{
    constexpr const char* pack = "data.dat";
    Log("Loading pack: %s", pack);
    // A pack that can't be mounted is only logged, and the start continues with the start-up
    // document.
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
    // Wait for the loader threads first, so that none of them still creates objects while the
    // platform shuts down.
    JoinLoaderThreads();
    if (m_platform)
        m_platform->Shutdown();
}

void Application::Quit()
{
    if (App::IsQuitting())
        return;
    // Set the flag before calling OnQuit. If OnQuit calls Quit again, that call then returns at
    // once instead of recursing.
    App::SetQuitting();
    OnQuit();
    // Only hide the window: the rest of the frame and the services still use it.
    if (Window* window = Gfx::IsAlive() ? Gfx::GetWindowHandle() : nullptr; window && window->Exists()) {
        Log("DestroyWindow");
        window->Hide();
    }
}

// --- Activation and pause ---

void Application::OnActivate(bool active)
{
    // Ignores repeated messages. Without graphics, losing the focus is ignored too: the state
    // stays active, so the next activation also changes nothing.
    if (active == GetRunSettings().active || (!active && !App::HasGraphics()))
        return;
    GetRunSettings().active = active;
    Log("\nApplication::OnActivate %i", active ? 1 : 0);
    if (!active && !App::IsPaused() && m_automaticPause)
        ShowPausePanel();
    // A click that activates the window also closes the pause panel. If there is no pause panel, ignore the
    // click, so that it doesn't press anything in the game.
    if (active && Mouse::IsAlive() && !PanelManager::Instance().FindPanel(m_pausePanel.c_str()))
        Mouse::Instance().DropActivationClick();

    const auto tell = [active](auto& service) { active ? service.Resume() : service.Pause(); };
    if (MusicManager::IsAlive())
        tell(MusicManager::Instance());
    if (SoundManager::IsAlive())
        tell(SoundManager::Instance());
    if (Gfx::IsAlive())
        tell(Gfx::Instance());
    // Sent last, so that the receivers find the music, the sound and the graphics already paused
    // or resumed.
    EmitSignal(SIGNAL_ACTIVATION, active ? 1 : 0);
}

void Application::ShowPausePanel()
{
    PanelManager& panels = PanelManager::Instance();
    // The screen fades only if the panel was really opened now. A second call while it is open
    // does nothing.
    if (!panels.FindPanel(m_pausePanel.c_str()) && panels.AddPanel(m_pausePanel))
        EmitSignal(SIGNAL_FADE_SCREEN, 1);
}

void Application::HidePausePanel()
{
    if (PaneObject* panel = PanelManager::Instance().FindPanel(m_pausePanel.c_str()))
        panel->Close();
}

// --- Keys ---

void Application::OnKeyDownMessage(int key)
{
    // The keyboard service gets the key first, and its result decides whether the game gets it
    // too.
    if (Keyboard::Instance().OnKeyDown(key))
        OnKeyDown(Keyboard::AsCharacter(key));
}

void Application::OnKeyUpMessage(int key)
{
    if (Keyboard::Instance().OnKeyUp(key))
        ForwardKeyUp(Keyboard::AsCharacter(key));
}

void Application::OnCharMessage(char16_t character)
{
    Keyboard::Instance().OnChar(character);
}

void Application::SetKeyboardFocus(PanelControl* control)
{
    Keyboard::Instance().SetFocus(control);
}

void Application::ReleaseKeyboardFocus(PanelControl* control)
{
    Keyboard::Instance().ReleaseFocus(control);
}

bool Application::HasKeyboardFocus(PanelControl* control) const
{
    return Keyboard::Instance().HasFocus(control);
}

void Application::AddShortcutButton(PanelControlButton* button)
{
    Keyboard::Instance().AddShortcutButton(button);
}

void Application::RemoveShortcutButton(PanelControlButton* button)
{
    Keyboard::Instance().RemoveShortcutButton(button);
}

// --- Panels and nodes ---

void Application::OnLoadingFinished()
{
    // Empties the stored name while reading it, so that a second call doesn't open the panel
    // again.
    const std::string panel = std::exchange(GetRunSettings().firstPanel, {});
    if (!panel.empty())
        OpenVitalPanel(panel);
}

void Application::OpenVitalPanel(const std::string& name)
{
    // A panel that doesn't open while the program is quitting is not an error.
    if (PanelManager::Instance().NewPanel(name) || App::IsQuitting())
        return;
    SetError("The panel \"" + name + "\" did not open: its data is missing or damaged. See " + GetLogFile());
    Log("The panel %s did not open, and the game ends", name.c_str());
    // The error text and this flag are set before Quit, so that OnQuit can already read them
    // through GetError and HasFailed.
    m_vitalPanelFailed = true;
    Quit();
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
    // In a window, IsWindowed returns true, which requests full screen. In full screen it returns
    // false, which requests the window.
    Gfx::Instance().SetFullScreen(Gfx::Instance().IsWindowed());
}

void Application::Redraw()
{
    // Draws the current state only. Unlike Tick, it runs no update and no frame callbacks.
    Gfx::Instance().Render();
}

void Application::GetViewport(const math::rect& screen, int& width, int& height, int& viewWidth,
                              int& viewHeight)
{
    Gfx::Instance().GetResolution(width, height);
    // The window size from the settings replaces the resolution, but only once the settings have
    // been read.
    if (const GfxSettings& settings = GetGfxSettings(); settings.read)
        settings.GetWindowSize(width, height);
    viewWidth = width;
    viewHeight = height;

    // If the screen and the picture have different aspect ratios, enlarge the width or the height of the view
    // to match the screen.
    const float picture = static_cast<float>(width) / static_cast<float>(height);
    // For example, a picture of 800 x 600 (1.333) on a screen of 1920 x 1080 (1.778) gets a view
    // of 1066 x 600. On a screen of 600 x 800 (0.75) the view is 800 x 1066. Neither height may be
    // 0, because both are divisors.
    const float target = screen.GetWidth() / screen.GetHeight();
    if (picture < target)
        viewWidth = static_cast<int>(static_cast<float>(width) * target / picture);
    else if (picture > target)
        viewHeight = static_cast<int>(static_cast<float>(height) * picture / target);
}

void Application::ChooseWideMode(float heightByWidth)
{
    constexpr float widestNormal = 0.7f;
    // The ratio is height by width, so a smaller value means a wider screen: 1080 / 1920 = 0.5625
    // is wide, 600 / 800 = 0.75 is not, and neither is exactly 0.7.
    Gfx::Instance().SetWideScreen(heightByWidth < widestNormal);
}

math::vector2 Application::GetAspectScale()
{
    const math::vector2 scale = Gfx::Instance().GetViewScale();
    // Outside wide mode, y is corrected so that a unit covers the same length in both directions.
    // A view scale of (1.6, 1.28) gives y = 1.25, and 1.25 * 1.28 is 1.6 again.
    return IsWideScreen() ? math::vector2(1, 1) : math::vector2(1.0f, scale.x / scale.y);
}

bool Application::IsWideScreen() const
{
    return Gfx::Instance().IsWideScreen();
}

// --- Recorded input ---

void Application::StepInputRecord()
{
    // Playing comes first, so that a recording made during a playback stores the played values.
    if (InputRecord::IsPlaying())
        PlayInputFrame();
    if (InputRecord::IsRecording())
        RecordInputFrame();
}

void Application::SkipUpdate()
{
    // While input is recorded or played, a skipped frame neither writes nor reads a record entry,
    // so the entries match the updated frames only.
    if (!InputRecord::IsRecording() && !InputRecord::IsPlaying()) {
        Mouse::Instance().EndFrame();
        return;
    }
    // Set the length of skipped frames to 0. Their number differs from run to run, so they must not affect
    // the game.
    Timer::Instance().SetDeltaTime(0);
    Timer::Instance().SetRawDeltaTime(0);
}

void Application::RecordInputFrame()
{
    // Call GetDeltaTime first, because a game can override it and change the raw and the smoothed time there.
    const float time = GetDeltaTime();
    const Mouse& mouse = Mouse::Instance();
    InputRecord::Write({Timer::Instance().GetUnclampedRawDeltaTime(), time, mouse.GetRawPosition(),
                        mouse.IsDown(0), mouse.IsDown(1)});
}

void Application::PlayInputFrame()
{
    InputRecord::Frame frame;
    // The cast is not checked at run time: playback needs the mouse service to be a WinMouse.
    auto& mouse = static_cast<WinMouse&>(Mouse::Instance());
    if (!InputRecord::Read(frame)) {
        // At the end of the record, release the buttons, or one that was down in the last entry
        // would stay down.
        mouse.ReleaseButtons();
        return;
    }
    mouse.SetCursorPosition(frame.pointer);
    // The record contains states, not changes: a button held for three frames calls SetButtonDown
    // three times.
    frame.leftDown ? mouse.SetButtonDown(0) : mouse.SetButtonUp(0);
    frame.rightDown ? mouse.SetButtonDown(1) : mouse.SetButtonUp(1);
    // Replaces the measured times, so that the update that follows moves the game by the recorded
    // step.
    Timer::Instance().SetDeltaTime(static_cast<double>(frame.smoothedTime));
    Timer::Instance().SetRawDeltaTime(static_cast<double>(frame.rawTime));
}
