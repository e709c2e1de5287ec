/*
 * Runs a complete game without a player: platform events, pointer moves and XML strings go in,
 * frames pass, and the tests check the panels, signals, log lines and states that come out. Worker
 * objects put a function of the test into the frame loop, and Listener objects note the values of
 * one signal channel in order. The application, panel manager, platform and startup queue are
 * shared by everything within a test, so the order of events and the time between them are part of
 * what is tested.
 */
#include "Testing/MouseRecorder.h"
#include "app/StartupQueue.h"
#include "core/InputRecord.h"
#include "core/Timer.h"
#include "core/math/Random.h"
#include "input/Mouse.h"
#include "platform/Events.h"
#include "platform/System.h"
#include "render/Gfx.h"
#include "scene/TransformNode.h"
#include "support/GameTest.h"
#include "text/FontTable.h"
#include "ui/PaneObject.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControlProgress.h"

#include <SDL.h>

#include <cstdlib>
#include <filesystem>
#include <functional>

namespace {
using testing::ElementsAre;

// An object whose Update calls a function of the test.
class Worker : public IUpdate
{
public:
    // No test registers a Worker by hand, so constructing one is enough for it to be updated. The
    // flag behind `destroyed` must outlive the object, because the destructor writes to it.
    explicit Worker(std::function<bool()> work, bool* destroyed = nullptr)
        : m_work(std::move(work)), m_destroyed(destroyed)
    {
    }
    ~Worker() override
    {
        if (m_destroyed)
            *m_destroyed = true;
    }
    // After true the object is updated again in the next frame. After false it is finished and the
    // application deletes it, as the first test expects. So a Worker on the stack must return true
    // and end its updates in another way.
    bool Update(float) override { return m_work(); }

private:
    std::function<bool()> m_work;
    bool* m_destroyed;
};

class ApplicationTest : public GameTest
{
protected:
    ApplicationTest() { Start(); }
    // Needs a running application, since the pointer isn't checked. It doesn't clash with calls
    // such as App::SetPause: before `::` the compiler looks only for namespaces and types, so it
    // skips this function.
    static Application& App() { return *Application::Current(); }
    // Replaces the program with which the desktop opens files and web addresses.
    void SetDesktopProgram(const std::string& script)
    {
        WriteFile(TempPath("xdg-open"), "#!/bin/sh\n" + script + "\n");
        // The search through PATH only accepts files that may be executed.
        std::filesystem::permissions(TempPath("xdg-open"), std::filesystem::perms::owner_all);
        // The folder goes in front, so this script is found before a real xdg-open. The old
        // folders stay behind it, because a script may itself need programs such as mv.
        setenv("PATH", (TempPath("") + ":" + std::getenv("PATH")).c_str(), 1);
    }
};

// Tries three ways to stop from inside Update: returning false, RemoveUpdate and Unregister. Three
// frames run, but each name may appear only once in `calls`.
TEST_F(ApplicationTest, ObjectsCanStopTheirOwnUpdates)
{
    std::vector<std::string> calls;
    bool destroyed = false;
    new Worker(
        [&] {
            calls.emplace_back("once");
            return false;
        },
        &destroyed);
    // This object lives on the stack, so it returns true even after its removal: false would ask
    // the application to delete it.
    Worker removed([&] {
        calls.emplace_back("removed");
        App().RemoveUpdate(&removed);
        return true;
    });
    // The set of updated objects both grows and shrinks during this one call, and the new object
    // must still get its turn after this one.
    Worker adds([&] {
        calls.emplace_back("adds");
        new Worker([&] {
            calls.emplace_back("added");
            return false;
        });
        adds.Unregister();
        return true;
    });
    RunFrames(3);
    EXPECT_THAT(calls, ElementsAre("once", "removed", "adds", "added"));
    EXPECT_TRUE(destroyed);
}

TEST_F(ApplicationTest, AnObjectMayDeleteItselfAndThenSayThatItIsDone)
{
    Worker* worker = nullptr;
    worker = new Worker([&] {
        // This also destroys the function that is running, so nothing captured may be used
        // afterwards. Returning a constant is still possible.
        delete worker;
        return false;
    });
    // In the second frame, the application would call the deleted object if it still knew it.
    RunFrames(2);
}

TEST_F(ApplicationTest, AnObjectOutlivesTheFramesThatRunInsideItsUpdate)
{
    int depth = 0;
    bool destroyed = false;
    new Worker(
        [&] {
            // The outer call makes depth 1 and runs two frames. The first of them calls Update
            // again, which makes depth 2 and returns false, so the second frame doesn't call it.
            // The object may only go when the outer call has returned too, hence a final depth of
            // 2.
            if (++depth == 1) {
                RunFrames(2);
                EXPECT_FALSE(destroyed) << "the object must exist until its first Update has returned";
            }
            return false;
        },
        &destroyed);
    RunFrames();
    EXPECT_EQ(depth, 2);
    EXPECT_TRUE(destroyed);
}

// Records the signals of one channel.
class Listener
{
public:
    // Connects at once, so a test decides by the place of the declaration which signals are the
    // first to be noted.
    explicit Listener(int channel) { m_slot.Connect(channel, this, &Listener::OnSignal); }
    std::vector<int> values;

private:
    void OnSignal(SignalArgument argument) { values.push_back(argument.AsInt()); }
    SignalSlot m_slot;
};

// The pause at the start doesn't count as a SetPause(true), or the first pair of calls couldn't
// end it. Signals are sent only when the state changes: the six calls true, false, true, true,
// false, false give nothing, 0, 1, nothing, nothing, 0.
TEST_F(ApplicationTest, PausesAreCounted)
{
    EXPECT_TRUE(App::IsPaused()) << "the game must start paused";
    Listener pause(SIGNAL_PAUSE);
    App::SetPause(true);
    App::SetPause(false);
    EXPECT_FALSE(App::IsPaused());
    App::SetPause(true);
    App::SetPause(true);
    App::SetPause(false);
    EXPECT_TRUE(App::IsPaused());
    App::SetPause(false);
    EXPECT_THAT(pause.values, ElementsAre(0, 1, 0));
}

// The attribute makes the panel pause the game for as long as it is open.
constexpr const char* pausePanel = R"(<Panels><Panel name="GlobalPause">
    <Attribute name="SetPause" type="INT" val="1"/></Panel></Panels>)";

TEST_F(ApplicationTest, AWindowInTheBackgroundShowsThePausePanel)
{
    App::SetGraphics(true);
    LoadXml(pausePanel);
    // Ends the pause with which each game starts. Otherwise the game would already be paused when
    // the focus is lost, and no pause panel would open.
    App::SetPause(true);
    App::SetPause(false);
    Listener activation(SIGNAL_ACTIVATION);
    const auto send = [&](Event::Type type) {
        GetPlatform().HandleEvent({type});
        RunFrames();
    };

    App().SetAutomaticPause(false);
    send(Event::Type::FocusLost);
    EXPECT_FALSE(Find("GlobalPause"));
    send(Event::Type::FocusGained);
    App().SetAutomaticPause(true);
    // Drops what the first two events have sent, so that only the part with the automatic pause is
    // compared.
    activation.values.clear();

    send(Event::Type::FocusLost);
    EXPECT_TRUE(Find("GlobalPause"));
    EXPECT_TRUE(App::IsPaused());
    // A second loss of focus in a row must not send another signal: lost, lost, gained gives only
    // 0 and 1.
    send(Event::Type::FocusLost);
    send(Event::Type::FocusGained);
    EXPECT_THAT(activation.values, ElementsAre(0, 1));
}

TEST_F(ApplicationTest, TheScreenSaverIsOffOnlyWhileTheGameHasTheFocus)
{
    App::SetGraphics(true);
    EXPECT_FALSE(SDL_IsScreenSaverEnabled());
    // A minimised window also comes back with FocusGained here. No frame runs between event and
    // check, so the screen saver must be switched while the event is handled.
    for (const auto& [away, back] : {std::pair{Event::Type::FocusLost, Event::Type::FocusGained},
                                     std::pair{Event::Type::Minimized, Event::Type::FocusGained}}) {
        GetPlatform().HandleEvent({away});
        EXPECT_TRUE(SDL_IsScreenSaverEnabled());
        GetPlatform().HandleEvent({back});
        EXPECT_FALSE(SDL_IsScreenSaverEnabled());
    }
}

TEST_F(ApplicationTest, ThePausePanelComesBackWhenItIsClosedInTheBackground)
{
    App::SetGraphics(true);
    LoadXml(pausePanel);
    App::SetPause(true);
    App::SetPause(false);
    Listener pause(SIGNAL_PAUSE);
    GetPlatform().HandleEvent({Event::Type::FocusLost});
    for (int i = 0; i < 2; ++i) {
        // The reference turns false once its panel has been destroyed. This proves below that the
        // closed panel is really gone, and that the next round finds a new one.
        const ref<PaneObject> panel = PanelManager::Instance().FindPanel("GlobalPause");
        ASSERT_TRUE(panel);
        panel->Close();
        RunSeconds(1);
        EXPECT_FALSE(panel);
        EXPECT_TRUE(App::IsPaused());
    }
    GetPlatform().HandleEvent({Event::Type::FocusGained});
    // With the focus back, closing the panel is final and the game resumes. The listener has then
    // seen one 1 and one 0, although several pause panels came and went.
    PanelManager::Instance().CloseAllPanels(true);
    RunSeconds(1);
    EXPECT_FALSE(App::IsPaused());
    EXPECT_THAT(pause.values, ElementsAre(1, 0)) << "a scene that is paused twice would never resume";
}

// The menu has already paused the game, so no pause panel opens in the background. The click that activates
// the window must not press the menu's button.
TEST_F(ApplicationTest, TheClickThatBringsBackAPausedGameDoesNothingElse)
{
    App::SetGraphics(true);
    LoadXml(pausePanel);
    LoadXml(R"(<Models><Model id="plate"><Sprite w="100" h="50"/></Model></Models>)");
    LoadXml(R"(<Panels><Panel name="Menu"><Attribute name="SetPause" type="INT" val="1"/>
        <PanelControl type="Button" name="leave" mdl_idx="plate"><Action name="close"/></PanelControl>
        </Panel></Panels>)");
    // Leaves the window for a second and returns to it, with the pointer still over the button.
    const auto comeBack = [this] {
        GetPlatform().HandleEvent({Event::Type::FocusLost});
        RunSeconds(1);
        GetPlatform().HandleEvent({Event::Type::FocusGained});
        EXPECT_FALSE(Find("GlobalPause"));
    };
    const ref<PaneObject> menu(PanelManager::Instance().AddPanel("Menu"));
    // The plate is 100 by 50, so this is half its width and half its height.
    MovePointer(50, 25);
    RunSeconds(1);
    // The first click follows the activation at once and must be swallowed. The second comes 0.2
    // seconds later as the repeated press of a double click, or 0.7 seconds later as a press of
    // its own. Neither may reach the button.
    for (const float pause : {0.2f, 0.7f}) {
        comeBack();
        Press();
        Release();
        RunSeconds(pause);
        pause < 0.5f ? PressAgain() : Press();
        Release();
        EXPECT_TRUE(menu && !menu->IsClosing())
            << "the second click of a slow double click must do nothing either";
    }
    comeBack();
    // This time, the player comes back with the keyboard, and clicks later. So the first click counts.
    RunSeconds(0.4f);
    Press();
    Release();
    // The menu may already be gone or may still be closing. Both mean that the button was pressed.
    EXPECT_FALSE(menu && !menu->IsClosing());
}

TEST_F(ApplicationTest, QuittingWhileThePausePanelIsOpenDoesNotOpenAnother)
{
    App::SetGraphics(true);
    LoadXml(pausePanel);
    App::SetPause(true);
    App::SetPause(false);
    GetPlatform().HandleEvent({Event::Type::FocusLost});
    ASSERT_TRUE(Find("GlobalPause"));
    // After Quit, closing the pause panel must not open the next one, although the window is still
    // in the background. A second Quit must not change this.
    App().Quit();
    App().Quit();
    PanelManager::Instance().CloseAllPanels(false);
    EXPECT_FALSE(Find("GlobalPause"));
}

TEST_F(ApplicationTest, TheGameWaitsForDocumentsThatThreadsRead)
{
    const std::string path = TempPath("threaded.xml");
    WriteFile(path, "<Locale name=\"threaded\"/>");
    App().AddThreadedDocument(path, 3);
    EXPECT_EQ(App().GetLoadProgress(), 0);
    int updates = 0;
    // The comparison is true from the first call on, so the worker stays registered while it
    // counts.
    Worker worker([&] { return ++updates > 0; });

    // While the loader is locked, the thread can't finish. So the thread count and the missing
    // updates below don't depend on how fast it is. The lock must be released before the wait for
    // the count of 0.
    Application::LockLoader();
    EXPECT_TRUE(App().LoadData(path));
    EXPECT_EQ(App().GetLoaderThreadCount(), 1) << "the thread must be counted before it runs";
    App().Tick();
    EXPECT_EQ(updates, 0);
    Application::UnlockLoader();

    EXPECT_TRUE(RunUntil([&] { return App().GetLoaderThreadCount() == 0; }));
    EXPECT_EQ(App().GetLoadProgress(), 1);
    // The document adds one locale, so finding it last in the list shows that the thread has
    // really read the file.
    EXPECT_STREQ(App().GetLocale(App().GetLocaleCount() - 1), "threaded");
    RunFrames();
    EXPECT_GT(updates, 0);
}

TEST_F(ApplicationTest, TheLoadingScreenWaitsForDocumentsAndShowsHowFarTheyAre)
{
    LoadXml(R"(<Panels><Panel name="Wait"><PanelControl type="Progress" name="progress"/></Panel></Panels>)");
    GetRunSettings().firstPanel = "First";
    App().AddThreadedDocument("first.xml", 4);
    // Sets only the number, so no real thread runs. The queue sees a document that is still
    // loading until the test sets the number back to 0.
    App().SetLoaderThreadCount(1);
    ASSERT_TRUE(LoadXml("<Loading name='Wait' val='1' load='true'/>"));
    StartupQueue& queue = StartupQueue::Instance();
    queue.SetLoadingPanel(PanelManager::Instance().FindPanel("Wait"));
    queue.Continue();
    // One of the four steps of first.xml is done, which is 1/4 of the document. The bar is
    // expected at half of this, 1/8.
    App().AdvanceLoadProgress();
    RunFrames(5);
    EXPECT_EQ(dynamic_cast<PanelControlProgress*>(Find("progress"))->GetProgress(), 1 / 8.0f);

    LoadXml(R"(<Panels><Panel name="First"/></Panels>)");
    App().SetLoaderThreadCount(0);
    RunFrames(5);
    EXPECT_TRUE(PanelManager::Instance().FindPanel("First"));
    EXPECT_FALSE(App().HasFailed());
}

TEST_F(ApplicationTest, AMissingFileIsLogged)
{
    EXPECT_FALSE(App().LoadData("data/nothing.xml"));
    App().AddThreadedDocument("data/threaded.xml", 1);
    // Starting the thread succeeds even though the file is missing. The failure is noticed only on
    // the thread, so the threads must be joined before the log is checked.
    EXPECT_TRUE(App().LoadData("data/threaded.xml"));
    App().JoinLoaderThreads();
    App().SetLanguage("xx");
    App().LoadFonts();
    FontTable::Instance().AddFont("font", "data/font.xml");
    PanelManager::Instance().LoadTexts("data/texts.txt");
    for (const char* name : {"nothing.xml", "threaded.xml", "xx/fonts.xml", "font.xml", "texts.txt"})
        EXPECT_TRUE(HasLogged(std::string("can't load data:data/") + name)) << name;
}

TEST_F(ApplicationTest, FontsAreChosenForTheSizeOfThePicture)
{
    LoadXml(R"(<F><FontResolution factor="1.0" path="one"/><FontResolution factor="1.5" path="large"/>
                  <FontResolution factor="0.5" path="half"/></F>)");
    struct Case {
        float factor;
        const char* path;
        float resolution;
    };
    // The smallest resolution that isn't below the factor is expected: 0.62 takes 1 although 0.5
    // is nearer, and 1.3 takes 1.5. A slight excess is tolerated, as 1.05 still takes 1. A factor
    // of 9 is above them all and gets the largest.
    for (const Case& each : {Case{1.05f, "one", 1}, Case{1.49f, "large", 1.5f}, Case{1.3f, "large", 1.5f},
                             Case{0.62f, "one", 1}, Case{0.2f, "half", 0.5f}, Case{9, "large", 1.5f}}) {
        // Asking for the path also sets the resolution that the next line reads, so these two
        // checks can't be swapped.
        EXPECT_EQ(App().GetFontPath(each.factor), each.path) << each.factor;
        EXPECT_EQ(Gfx::Instance().GetFontResolution(), each.resolution) << each.factor;
    }
}

TEST_F(ApplicationTest, LogosOfTheLanguageComeFirstAndUnreadableOnesAreSkipped)
{
    const std::string folder = TempPath("logos");
    GetPlatform().CreateDirectory(folder + "/en");
    for (const char* name : {"/splash1.png", "/en/splash1.jpg", "/splash2.png", "/splash4.png"})
        WriteFile(folder + name, "no picture");
    App().AddLogoFolder(folder + "/", true);
    EXPECT_TRUE(App().HasLogos());

    Listener steps(SIGNAL_LOGO_STEP);
    // None of the files contains a picture, so this one call passes over them all. The signal's
    // value 1 tells the startup queue that no logo is left to wait for.
    App().ShowNextLogo();
    EXPECT_FALSE(App().HasLogos());
    EXPECT_THAT(steps.values, ElementsAre(1));
}

TEST_F(ApplicationTest, TheViewportUsesTheWindowsScaleIfNoSizeIsGiven)
{
    LoadXml(R"(<GfxWnd window_scale="0.5"/>)");
    int width = 0, height = 0, viewWidth = 0, viewHeight = 0;
    // Naming the class calls its own version, even if the application of the tests overrides this
    // function. The scale applies to the picture of 1280 by 720 and not to the screen, so half of
    // it is 640 by 360.
    App().Application::GetViewport({0, 0, 1920, 1080}, width, height, viewWidth, viewHeight);
    EXPECT_EQ(width, 640);
    EXPECT_EQ(height, 360);
}

TEST_F(ApplicationTest, TheViewportShowsTheWholePicture)
{
    struct Case {
        int width, height;
        math::rect screen;
        int viewWidth, viewHeight;
    };
    // The view grows on one side until it has the shape of the screen, and never cuts the picture.
    // On 1600 by 900, a height of 768 needs a width of 768 * 1600 / 900 = 1365. On a square
    // screen, the width of 1280 also becomes the height.
    for (const Case& each :
         {Case{1024, 768, {0, 0, 1600, 900}, 1365, 768}, Case{1280, 720, {0, 0, 1000, 1000}, 1280, 1280},
          Case{1280, 720, {0, 0, 1920, 1080}, 1280, 720}}) {
        Gfx::Instance().SetResolution(each.width, each.height);
        int width = 0, height = 0, viewWidth = 0, viewHeight = 0;
        App().Application::GetViewport(each.screen, width, height, viewWidth, viewHeight);
        EXPECT_EQ(width, each.width);
        EXPECT_EQ(viewWidth, each.viewWidth);
        EXPECT_EQ(viewHeight, each.viewHeight);
    }
}

// --- The keyboard ---

TEST_F(ApplicationTest, AltAndEnterBelongToTheWindowAndNotToTheGame)
{
    LoadXml(R"(<Panels><Panel name="Dialog">
        <PanelControl type="Button" name="ok"><Action name="close"/><Shortcut val="ENTER"/></PanelControl>
        </Panel></Panels>)");
    PanelManager::Instance().AddPanel("Dialog");
    RunSeconds(0.5f);
    Listener pressed(SIGNAL_BUTTON_PRESSED);
    const bool windowed = Gfx::Instance().IsWindowed();
    const auto send = [&](Event::Type type, int key, bool alt) {
        Event event{type};
        event.key = key;
        event.alt = alt;
        GetPlatform().HandleEvent(event);
    };
    constexpr int enter = 13;
    constexpr int alt = 18;
    send(Event::Type::KeyDown, alt, true);
    // A held key sends further KeyDown events without a KeyUp in between.
    for (int i = 0; i < 3; ++i)
        send(Event::Type::KeyDown, enter, true);
    EXPECT_NE(Gfx::Instance().IsWindowed(), windowed)
        << "the window must change only once, however long the keys are held";
    // Alt goes up first, so the KeyUp of Enter arrives without it. This must not press the button
    // either.
    send(Event::Type::KeyUp, alt, false);
    send(Event::Type::KeyUp, enter, false);
    EXPECT_TRUE(pressed.values.empty());

    // Enter alone does press the button, which shows that the shortcut works and that the empty
    // list above means something.
    send(Event::Type::KeyDown, enter, false);
    send(Event::Type::KeyUp, enter, false);
    EXPECT_EQ(pressed.values.size(), 1u);
}

// --- The desktop ---

TEST_F(ApplicationTest, ALinkIsOpenedExactlyAsItsFileContainsIt)
{
    namespace fs = std::filesystem;
    // Each argument is followed by a bar, so a link split at its space would show. The text is
    // written under another name and then renamed, so that a file called "opened" is already
    // complete when the test sees it.
    SetDesktopProgram("printf '%s|' \"$@\" >opened.new && mv opened.new opened");
    fs::current_path(TempPath(""));

    GetPlatform().OpenLink(); // without link.txt, nothing happens
    // The space in front and the line break must go, while the semicolon and the inner space
    // belong to the link.
    WriteFile("link.txt", " https://example.org/?a=b;c d\r\n");
    GetPlatform().OpenLink();
    // The platform of the tests only records what it should open, so call the real function.
    ASSERT_EQ(GetOpenedOnDesktop().size(), 1u);
    GetPlatform().PCApplication::ShellOpen(GetOpenedOnDesktop().front());
    // The program runs on its own, so wait for its file, for up to 1000 * 10 ms = 10 seconds.
    for (int i = 0; i < 1000 && !fs::exists("opened"); ++i)
        System::Sleep(10);
    EXPECT_EQ(ReadFile("opened"), "https://example.org/?a=b;c d|");
}

TEST_F(ApplicationTest, ALinkThatNoProgramCanOpenIsReported)
{
    const auto open = [this](const std::string& target) {
        GetPlatform().PCApplication::ShellOpen(target);
        for (int i = 0; i < 1000 && !HasLogged("Can't open:" + target); ++i) {
            System::Sleep(10);
            // The report may come only after the call has returned, so events must be handled
            // while waiting.
            GetPlatform().HandleEvents();
        }
        return HasLogged("Can't open:" + target);
    };
    // Here the program starts but fails. With the next PATH, no program is found at all.
    SetDesktopProgram("exit 3");
    EXPECT_TRUE(open("no program for it"));
    setenv("PATH", TempPath("empty").c_str(), 1);
    EXPECT_TRUE(open("no program at all"));
}

// --- Recorded input ---

TEST_F(ApplicationTest, ARecordingPlaysTheSameInputAtTheSameTimes)
{
    struct Seen {
        float time;
        math::vector2 pointer;
        bool left;
        bool wentUp;
        int random;
        // Compares the floats exactly: the playback must give the very same values, not similar
        // ones.
        bool operator==(const Seen&) const = default;
    };
    std::vector<Seen> seen;
    Worker watcher([&] {
        math::Random random;
        // The first number depends on the time used as the seed, so equal numbers show that the
        // playback repeats this time too.
        random.SeedFromTime();
        const Mouse& mouse = Mouse::Instance();
        seen.push_back({Timer::Instance().GetDeltaTime(), mouse.GetRawPosition(), mouse.IsDown(0),
                        mouse.WentUp(0), random.Next()});
        return true;
    });

    const std::string path = TempPath("run.mouse");
    ASSERT_TRUE(InputRecord::StartRecording(path));
    MovePointer(100, 200);
    // Frames of different lengths are recorded, so a playback with one fixed frame time would not
    // match.
    RunFrames(2, 0.01f);
    Press();
    MovePointer(300, 210);
    RunFrames(3, 0.03f);
    Release();
    RunFrames(2);
    InputRecord::Stop();
    const std::vector<Seen> recorded = std::exchange(seen, {});
    // Each recorded frame takes 20 bytes.
    EXPECT_EQ(ReadFile(path).size(), recorded.size() * 20);

    // Moves the pointer away from where the recording began, so that the playback can't match by
    // means of leftover state.
    MovePointer(0, 0);
    RunFrames(5);
    seen.clear();
    EXPECT_FALSE(MouseRecorder().Play(TempPath("missing")));
    EXPECT_TRUE(MouseRecorder().Play(path));
    // The last frame of the playback finds the end of the file, and already uses the player's own input.
    ASSERT_EQ(seen.size(), recorded.size() + 1);
    seen.resize(recorded.size());
    EXPECT_EQ(seen, recorded);
}
} // namespace
