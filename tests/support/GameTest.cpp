#include "support/GameTest.h"

#include "core/RunSettings.h"
#include "core/Timer.h"
#include "game/GameManager.h"
#include "input/WinMouse.h"
#include "loading/formats/XMLDocumentLoad.h"
#include "platform/Events.h"
#include "platform/System.h"
#include "render/Gfx.h"
#include "render/GfxSettings.h"
#include "scene/Stage.h"
#include "scene/TransformNode.h"
#include "shell/krApplication.h"
#include "support/LogProblems.h"
#include "support/Paths.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <sstream>
#include <utility>

namespace {
// Runs the engine without the real game.
class TestApplication : public GameApplication
{
public:
    using ManagerFactory = std::function<std::unique_ptr<GameManager>()>;
    explicit TestApplication(ManagerFactory factory) : m_factory(std::move(factory))
    {
        m_screenWidth = 1280;
        m_screenHeight = 720;
        SetWindowed(true);
    }
    const char* GetBuildNumber() override { return "test"; }
    const char* GetVersion() override { return "test"; }
    std::unique_ptr<GameManager> CreateGameManager() override { return m_factory(); }

private:
    ManagerFactory m_factory;
};

// Keeps the tests away from the desktop and the documents of the person who runs them.
class TestPlatform : public PCApplication
{
public:
    TestPlatform(std::string folder, std::vector<std::string>& opened)
        : PCApplication({"A test - and more", "A test: and more", "Testers"}), m_folder(std::move(folder)),
          m_opened(opened)
    {
    }

    std::string SpecialFolder(int) override { return m_folder + "/"; }
    void ShellOpen(const std::string& target) override { m_opened.push_back(target); }

private:
    std::string m_folder;
    std::vector<std::string>& m_opened;
};
} // namespace

GameTest::GameTest()
{
    std::string folder = (std::filesystem::temp_directory_path() / "game_test_XXXXXX").string();
    m_folder = mkdtemp(folder.data()) ? folder : "";
    setenv("XDG_DATA_HOME", m_folder.c_str(), 1);
    App::SetTestMode(true);
    System::SetFixedCounter(m_counter);
}

GameTest::~GameTest()
{
    if (m_platform) {
        App::SetQuitting();
        Application::Current()->Shutdown();
        SingletonRegistry::DestroyAll();
    }
    m_platform.reset();
    m_application.reset();
    std::filesystem::remove_all(m_folder);
}

// --- Start ---

void GameTest::Start()
{
    m_application = std::make_unique<TestApplication>([this] { return CreateGameManager(); });
    StartApplication(*m_application, TestData(), false);
}

void GameTest::StartWithPictures(int width, int height)
{
    GfxSettings& settings = GetGfxSettings();
    settings.read = true;
    settings.width = width;
    settings.height = height;
    m_application = std::make_unique<TestApplication>([this] { return CreateGameManager(); });
    StartApplication(*m_application, TestData(), true);
}

void GameTest::StartGame(bool withPictures, const std::string& folder)
{
    krApplication& game = krApplication::Instance();
    game.SetWindowed(!m_fillsScreen);
    StartApplication(game, folder, withPictures);
}

std::unique_ptr<GameManager> GameTest::CreateGameManager()
{
    return std::make_unique<GameManager>();
}

void GameTest::StartApplication(Application& application, const std::string& folder, bool withPictures)
{
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    // Tell SDL that the desktop is large. Its offscreen display reports only 1024 x 768, and the window would
    // be shrunk to fit it.
    setenv("SDL_DISPLAY_USABLE_BOUNDS", "0,0,4096,4096", 1);
    App::SetGraphics(withPictures);

    m_platform = std::make_unique<TestPlatform>(m_folder, m_openedOnDesktop);
    application.SetPlatformApplication(m_platform.get());
    ASSERT_TRUE(System::SetCurrentFolder(folder));
    Timer::SetPlayback(true);
    ASSERT_TRUE(application.Initialize()) << application.GetError();
    // Handle the first events now. Some versions of the window library give even an invisible window the
    // focus and a pointer. In a later frame, these events would undo the input of a test.
    const LoaderLock lock;
    for (Event event; NextEvent(event);)
        m_platform->HandleEvent(event);
}

// --- Data ---

bool GameTest::LoadXml(const std::string& text)
{
    const LoaderLock lock;
    return XMLDocumentLoad(nullptr).Parse(text.c_str(), 0);
}

void GameTest::WriteFile(const std::string& path, const std::string& bytes)
{
    std::ofstream(path, std::ios::binary) << bytes;
}

std::string GameTest::ReadFile(const std::string& path)
{
    std::ostringstream bytes;
    bytes << std::ifstream(path, std::ios::binary).rdbuf();
    return bytes.str();
}

// --- Time ---

void GameTest::RunFrames(int count, float seconds)
{
    for (int i = 0; i < count; ++i) {
        m_counter += static_cast<std::int64_t>(static_cast<double>(seconds) * 1e9);
        System::SetFixedCounter(m_counter);
        Timer::Instance().SetDeltaTime(seconds);
        Timer::Instance().SetRawDeltaTime(seconds);
        if (m_drawnFrame > 1)
            GetRunSettings().minimized = ++m_frames % m_drawnFrame != 0;
        m_platform->RunPass();
    }
}

void GameTest::RunSeconds(float seconds)
{
    RunFrames(static_cast<int>(std::ceil(seconds / m_waitingFrame)), m_waitingFrame);
}

bool GameTest::RunUntil(const std::function<bool()>& condition, float seconds)
{
    for (float time = 0; time < seconds; time += m_waitingFrame) {
        if (condition())
            return true;
        RunFrames(1, m_waitingFrame);
    }
    return condition();
}

// --- Input ---

void GameTest::UseFinger()
{
    m_finger = true;
    m_fingertip = Mouse::Instance().GetRawPosition();
    GetRunSettings().touchScreen = 1;
}

void GameTest::MovePointer(float x, float y)
{
    if (m_fingertip) {
        m_fingertip = {x, y};
        return;
    }
    const math::vector2 point = static_cast<WinMouse&>(Mouse::Instance()).VirtualToWindow({x, y});
    Event event{Event::Type::PointerMoved};
    event.x = static_cast<int>(std::lround(point.x));
    event.y = static_cast<int>(std::lround(point.y));
    m_platform->HandleEvent(event);
}

void GameTest::Press(int button)
{
    if (const auto tip = std::exchange(m_fingertip, {}))
        MovePointer(tip->x, tip->y);
    Event event{Event::Type::ButtonDown};
    event.button = button;
    m_platform->HandleEvent(event);
    RunFrames();
}

void GameTest::Release(int button)
{
    Event event{Event::Type::ButtonUp};
    event.button = button;
    m_platform->HandleEvent(event);
    if (m_finger)
        m_fingertip = Mouse::Instance().GetRawPosition();
    RunFrames();
}

void GameTest::Click(float x, float y, int button)
{
    MovePointer(x, y);
    // Run a frame first: a real pointer also reaches a place before the mouse button is pressed.
    RunFrames();
    Press(button);
    Release(button);
    if (!m_clicksTwice)
        return;
    constexpr float quick = 0.15f;
    RunSeconds(quick);
    PressAgain();
    Release();
}

void GameTest::PressAgain()
{
    if (const auto tip = std::exchange(m_fingertip, {}))
        MovePointer(tip->x, tip->y);
    m_platform->HandleEvent(Event{Event::Type::DoubleClick});
    RunFrames();
}

void GameTest::PressKey(int key)
{
    for (const Event::Type type : {Event::Type::KeyDown, Event::Type::KeyUp}) {
        Event event{type};
        event.key = key;
        m_platform->HandleEvent(event);
    }
    RunFrames();
}

void GameTest::Type(const std::u16string& text)
{
    for (const char16_t character : text) {
        Event event{Event::Type::Character};
        event.character = character;
        m_platform->HandleEvent(event);
    }
    RunFrames();
}

// --- What a player sees ---

TransformNode* GameTest::Find(const std::string& name)
{
    return Stage::Instance().GetRoot()->FindChild(name.c_str());
}

std::vector<std::string> GameTest::GetLog() const
{
    return ReadLog(Application::Current()->GetLogFile());
}

bool GameTest::HasLogged(const std::string& part) const
{
    return std::ranges::any_of(GetLog(),
                               [&](const std::string& line) { return line.find(part) != std::string::npos; });
}

std::uint32_t GameTest::GetPixel(int x, int y)
{
    int width = 0;
    int height = 0;
    int pitch = 0;
    const std::uint32_t* pixels = Gfx::Instance().LockBackBuffer(width, height, pitch);
    const bool inside = pixels && x >= 0 && y >= 0 && x < width && y < height;
    const std::uint32_t pixel = inside ? pixels[y * (pitch / 4) + x] : 0;
    Gfx::Instance().UnlockBackBuffer();
    return pixel;
}
