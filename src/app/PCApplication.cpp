#include "app/PCApplication.h"

#include "app/Application.h"
#include "app/StartupQueue.h"
#include "audio/MusicManager.h"
#include "audio/SoundManager.h"
#include "core/InputRecord.h"
#include "core/Log.h"
#include "core/Timer.h"
#include "input/WinMouse.h"
#include "loading/FileBuffer.h"
#include "loading/file.h"
#include "platform/Events.h"
#include "platform/System.h"
#include "render/Gfx.h"
#include "render/GfxSettings.h"
#include "render/images/ImageDecoders.h"
#include "ui/Functors.h"

#include <algorithm>
#include <filesystem>

namespace {
// The size of the virtual screen, which doesn't depend on the size of the window.
constexpr int PICTURE_WIDTH = 1280;
constexpr int PICTURE_HEIGHT = 720;

constexpr int KEY_ENTER = 13;
constexpr int KEY_ALT = 18;

WinMouse& GetMouse()
{
    return static_cast<WinMouse&>(Mouse::Instance());
}

bool ReadPng(const std::string& path, DecodedImage& image)
{
    const FileBuffer file(path);
    return file.IsValid() &&
           DecodePng({reinterpret_cast<const std::uint8_t*>(file.GetData()), file.GetSize()}, image);
}
} // namespace

void IPlatformApplication::OpenLink()
{
    const FileBuffer file("link.txt");
    if (!file.IsValid())
        return;
    constexpr std::size_t longest = 512;
    constexpr const char* blanks = " \t\r\n";
    const std::string text(file.GetData(), std::min(file.GetSize(), longest));
    if (const std::size_t begin = text.find_first_not_of(blanks); begin != std::string::npos)
        ShellOpen(text.substr(begin, text.find_last_not_of(blanks) + 1 - begin));
}

PCApplication::PCApplication(const Product& product) : m_product(product)
{
    System::SetCurrentFolder(System::GetProgramFolder());
    System::ReusePictureMemory();
    System::IgnoreFileSizeSignal();
}

// --- Start ---

bool PCApplication::PreInitialize()
{
    return InitializeAppDataPath();
}

bool PCApplication::InitializeAppDataPath()
{
    const std::string& name = m_product.title;
    const std::string folder = GetAppDataFolder(m_product.publisher, name);
    Application* application = Application::Current();
    // Take the lock before the log is emptied or a profile is read. If another instance is running, these
    // files belong to it.
    if (int unended = 0; !System::LockInstance(folder + "/lock", &unended)) {
        Log("ERROR! Window already created. Terminating application.");
        application->SetError(FormatString("%s is started", name.c_str()));
        // The previous run has closed its window, but its process hasn't ended. Tell the player why the game
        // doesn't start.
        if (unended != 0) {
            application->SetError(FormatString(
                "The last run of the game hasn't ended yet. Wait a while, or end its process, %i.", unended));
            MessageBox(m_product.windowTitle, application->GetError(), 1);
        }
        return false;
    }

    const std::string logFile = folder + "/" + name + "_log.txt";
    application->SetFolders(name, folder, logFile, System::GetProgramFolder());
    OpenLog(logFile);
    Log("InitializeAppDataPath:");
    Log("\tAppName: %s", name.c_str());
    Log("\tAppDataPath: %s", folder.c_str());
    Log("\tLogFile: %s", logFile.c_str());
    Log("\tPath: %s", application->GetPath().c_str());
    return true;
}

bool PCApplication::Initialize()
{
    Application* application = Application::Current();
    Functors::Instance().RegisterBuiltins();
    const auto logRefusal = [](const char* reason) { Log("The desktop refuses a request: %s", reason); };
    if (!m_window.Connect(App::HasGraphics(), m_product.windowTitle, logRefusal)) {
        application->SetError("No display: " + Window::GetError());
        Log("PCApplication::Initialize. %s", application->GetError().c_str());
        return false;
    }
    LogRotation();
    application->LoadData("data/gfx_pc.xml");
    if (GetRunSettings().IsTouchScreen())
        Window::SetTouchScreen();
    if (!CreateGameWindow())
        return false;

    Gfx::SetWindow(&m_window);
    GetMouse().SetWindow(&m_window);
    m_window.Show();
    constexpr int bitsPerPixel = 32;
    Gfx& gfx = Gfx::Instance();
    if (!gfx.Initialize(PICTURE_WIDTH, PICTURE_HEIGHT, application->IsWindowed(), bitsPerPixel,
                        application->IsVerticalSync(), true)) {
        application->SetError(gfx.GetError());
        return false;
    }
    m_window.GetDrawableSize(m_drawableWidth, m_drawableHeight);
    return true;
}

void PCApplication::LogRotation() const
{
    const int rotation = m_window.GetRotation();
    if (rotation == 0)
        Log("Start Appliction: DMDO_DEFAULT\n");
    else
        Log("Start Appliction: DMDO_%i\n", rotation);
}

bool PCApplication::CreateGameWindow()
{
    Application* application = Application::Current();
    int width = 0;
    int height = 0;
    GetGfxSettings().GetWindowSize(width, height);
    if (!m_window.Create(m_product.windowTitle, width, height, application->IsWindowed())) {
        application->SetError("Can't create a window for OpenGL 3.3, which the game needs: " +
                              Window::GetError());
        Log("PCApplication::Initialize. %s", application->GetError().c_str());
        return false;
    }
    Log("PCApplication::Initialize. Window created, bWindow = %s",
        application->IsWindowed() ? "true" : "false");
    if (DecodedImage icon; ReadPng("data/icon.png", icon))
        m_window.SetIcon(icon.pixels.get(), icon.width, icon.height);
    return true;
}

// --- The main loop ---

void PCApplication::Run()
{
    while (RunPass()) {
    }
    // From now on, make new instances wait until this one has ended. They can't ask it to show its window any
    // more, because the window is closed.
    System::MarkAsExiting();
    App::SetQuitting();
    MusicManager::Instance().Disable();
    SoundManager::Instance().Disable();
}

bool PCApplication::RunPass()
{
    HandleEvents();
    // While input is being recorded, leave mouse events in the queue as long as loader threads are running.
    // The recording skips these frames, so the playback would miss the events.
    if (!InputRecord::IsRecording() || Application::Current()->GetLoaderThreadCount() == 0)
        GetMouse().ApplyQueuedEvent();
    Timer::Instance().Step();
    const bool goesOn = Application::Current()->Tick();
    WaitForDisplay();
    return goesOn;
}

// Limits the frame rate if vertical sync is on, or if the window is in the background. Some drivers ignore
// vertical sync. Without a limit, even an idle menu could then keep the processor busy.
void PCApplication::WaitForDisplay()
{
    const Application* application = Application::Current();
    if (App::IsTestMode() || InputRecord::IsPlaying())
        return;
    // While the window is in the background, ten frames a second are enough. Don't slow down while something
    // is being loaded: each frame loads only a part of it.
    if (!application->IsActive() && StartupQueue::Instance().IsFinished() &&
        application->GetLoaderThreadCount() == 0 && !application->IsPreloadingTextures())
        WaitForEvent(100);
    // Without vertical sync, the frame rate isn't limited. But a minimized window always needs a limit,
    // because its frames never wait for the display.
    const bool minimized = GetRunSettings().minimized;
    if (!minimized && !application->IsVerticalSync())
        return;
    constexpr std::int64_t second = 1'000'000'000;
    constexpr std::int64_t millisecond = 1'000'000;
    const std::int64_t now = System::GetCounter();
    // GetRefreshRate returns a whole number, which may be too low. Add 1: otherwise, the game would miss some
    // frames of a display with 50.04 Hz.
    const int rate = minimized ? 100 : m_window.GetRefreshRate() + 1;
    m_nextFrame = std::max(m_nextFrame + second / rate, now);
    System::Sleep(static_cast<int>((m_nextFrame - now) / millisecond));
}

void PCApplication::HandleEvents()
{
    // Take the lock: a key can press a button, and a redraw event draws a frame. Both use data that loader
    // threads may be changing.
    const LoaderLock lock;
    for (Event event; NextEvent(event);)
        HandleEvent(event);
    if (System::TakeShowRequest())
        m_window.Raise();
    if (const std::string target = System::TakeFailedOpen(); !target.empty())
        ShowOpenFailed(target);
}

void PCApplication::HandleEvent(const Event& event)
{
    Application* application = Application::Current();
    switch (event.type) {
    case Event::Type::Close:
        application->Quit();
        return;
    case Event::Type::FocusGained:
        if (!App::IsQuitting()) {
            SetActive(true);
            Gfx::Instance().ApplyWindowMode();
        }
        return;
    case Event::Type::FocusLost:
        if (!App::IsQuitting()) {
            SetActive(false);
            Gfx::Instance().ReleaseCursorClip();
        }
        return;
    case Event::Type::Minimized:
        GetRunSettings().minimized = true;
        SetActive(false);
        return;
    case Event::Type::Restored:
        GetRunSettings().minimized = false;
        if (m_window.HasFocus())
            SetActive(true);
        return;
    case Event::Type::Redraw:
        application->Redraw();
        return;
    case Event::Type::SizeChanged:
        OnSizeChanged();
        return;
    case Event::Type::DisplayTurned:
        OnDisplayTurned();
        return;
    case Event::Type::KeyDown:
    case Event::Type::KeyUp:
        HandleKey(event);
        return;
    case Event::Type::Character:
        application->OnCharMessage(event.character);
        return;
    default:
        GetMouse().HandleMessage(event);
        return;
    }
}

void PCApplication::SetActive(bool active)
{
    Application::Current()->OnActivate(active);
    Window::AllowScreenSaver(!active);
}

void PCApplication::HandleKey(const Event& event)
{
    Application* application = Application::Current();
    const bool down = event.type == Event::Type::KeyDown;
    if (event.key == KEY_ENTER && (m_fullScreenLatch || (event.alt && down))) {
        if (!m_fullScreenLatch)
            application->ToggleFullscreen();
        m_fullScreenLatch = down;
        return;
    }
    // Keys pressed together with Alt are meant for the desktop.
    if (event.alt || event.key == KEY_ALT)
        return;
    if (down)
        application->OnKeyDownMessage(event.key);
    else
        application->OnKeyUpMessage(event.key);
}

void PCApplication::OnDisplayTurned()
{
    int width = 0;
    int height = 0;
    GetDesktopSize(width, height);
    if (width > height)
        return;
    MessageBox("Portrait", "Run in portrait.", 1);
    if (const int rotation = m_window.GetRotation(); rotation == 90 || rotation == 270)
        Log("Appliction_WM_DISPLAYCHANGE: DMDO_%i\n", rotation);
}

void PCApplication::OnSizeChanged()
{
    int width = 0;
    int height = 0;
    m_window.GetDrawableSize(width, height);
    // Ignore sizes that are reported while the renderer is still being set up.
    if (m_drawableWidth == 0 || (width == m_drawableWidth && height == m_drawableHeight))
        return;
    m_drawableWidth = width;
    m_drawableHeight = height;
    Gfx::Instance().OnLostDevice();
}

// --- The desktop ---

void PCApplication::ShellOpen(const std::string& target)
{
    System::Open(target);
}

void PCApplication::ShowOpenFailed(const std::string& target)
{
    Log("Can't open:%s", target.c_str());
    // Tell the player. Otherwise, the click would seem to have had no effect.
    std::error_code error;
    const bool isFile = std::filesystem::exists(target, error);
    const std::string place = isFile ? std::filesystem::absolute(target, error).string() : target;
    Application::Current()->ShowMessageBox("You find it here:\n" + place +
                                           "\n\nNothing on this computer could open it.");
}

void PCApplication::GetDesktopSize(int& width, int& height)
{
    m_window.GetDesktopSize(width, height);
}

int PCApplication::LoadCursor(int id)
{
    DecodedImage image;
    if (!ReadPng(FormatString("data/cursors/%i.png", id), image))
        return Window::NO_CURSOR;
    return m_window.CreateCursor(image.pixels.get(), image.width, image.height, 0, 0);
}

std::string PCApplication::SpecialFolder(int kind)
{
    using enum System::UserFolder;
    constexpr System::UserFolder folders[] = {Documents, ApplicationData, Music, Pictures};
    if (kind < 1 || kind > std::ssize(folders))
        return "";
    const std::string folder = System::GetUserFolder(folders[kind - 1]);
    return (folder.empty() ? "." : folder) + "/";
}

void PCApplication::SetWallpaper(const std::string& imagePath)
{
    std::string address = "file://";
    for (const char c : std::filesystem::absolute(imagePath).string())
        if (std::string_view("/-_.~").find(c) != std::string_view::npos ||
            std::isalnum(static_cast<unsigned char>(c)))
            address += c;
        else
            address += FormatString("%%%02X", static_cast<unsigned char>(c));

    const auto set = [](const char* key, const std::string& value) {
        return System::Run({"gsettings", "set", "org.gnome.desktop.background", key, value}) == 0;
    };
    const bool done = set("picture-uri", address) && set("picture-uri-dark", address) &&
                      set("picture-options", "stretched");
    Log(done ? "Wallpaper set" : "Wallpaper not set");
}

bool PCApplication::DirectoryExists(const std::string& path)
{
    return System::IsFolder(path);
}

bool PCApplication::CreateDirectory(const std::string& path)
{
    return System::CreateFolder(path);
}

int PCApplication::MessageBox(const std::string& caption, const std::string& text, int kind)
{
    constexpr int withCancel = 0;
    constexpr int okAlone = 1;
    constexpr int answerOk = 1;
    constexpr int answerCancel = 2;
    if (kind != withCancel && kind != okAlone)
        return -1;
    // Don't show a message box that nobody can close.
    if (App::IsTestMode() || !App::HasGraphics())
        return answerOk;

    return m_window.ShowMessage(caption, text, kind == withCancel) ? answerOk : answerCancel;
}
