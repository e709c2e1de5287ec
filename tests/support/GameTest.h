#pragma once

#include "app/Application.h"
#include "app/PCApplication.h"
#include "support/Paths.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

class GameManager;

// Plays the small game in tests/data without a screen, frame by frame. The clock is simulated, so a test gets
// the same frames in every run. Derive a fixture from this class, or use it as it is:
//
//     TEST_F(GameTest, AButtonClosesItsPanel)
//     {
//         Start();
//         LoadXml(R"(<Panels> ... </Panels>)");
//         PanelManager::Instance().AddPanel("Dialog");
//         Click(100, 50);
//         EXPECT_FALSE(Find("Dialog"));
//     }
class GameTest : public testing::Test
{
protected:
    GameTest();
    ~GameTest() override;

    // --- Start ---

    void Start();
    // Works like Start, but also draws the frames with OpenGL. This needs no display. The parameters are the
    // size of the window, in pixels.
    void StartWithPictures(int width = 1280, int height = 720);
    // Starts the real game instead of the small one.
    void StartGame(bool withPictures = false, const std::string& folder = GameRoot());

    // Call this before StartGame to start in full-screen mode. The screen is 1024 x 768, for which the game
    // chooses its narrow layout.
    void FillScreen() { m_fillsScreen = true; }

    // Override this to use another game manager in Start and StartWithPictures.
    virtual std::unique_ptr<GameManager> CreateGameManager();

    // --- Data ---

    // Reads a document given as text, as if it were a file.
    bool LoadXml(const std::string& text);
    // Returns a path in this test's own folder, which is deleted after the test.
    std::string TempPath(const std::string& name) const { return m_folder + "/" + name; }
    static void WriteFile(const std::string& path, const std::string& bytes);
    static std::string ReadFile(const std::string& path);

    // --- Time ---

    // Runs `count` frames of `seconds` each. Animations advance by at most 0.1 seconds a frame, even if the
    // frames are longer.
    void RunFrames(int count = 1, float seconds = 1.0f / 60);
    void RunSeconds(float seconds);
    // Runs frames until the condition is true. Returns false if it is still false after `seconds`.
    bool RunUntil(const std::function<bool()>& condition, float seconds = 10);
    // Sets the length of the frames in RunSeconds and RunUntil. With longer frames, a test runs faster.
    void SetWaitingFrame(float seconds) { m_waitingFrame = seconds; }
    // Draws only every n-th frame. Without a graphics card, drawing takes most of a frame's time.
    void DrawEveryNthFrame(int n) { m_drawnFrame = n; }

    // --- Input, in units of the virtual screen ---

    // Makes the pointer a finger on a touch screen. The game only notices the finger while it touches the
    // screen.
    void UseFinger();
    bool HasFinger() const { return m_finger; }
    void MovePointer(float x, float y);
    // The functions below also run the frames that handle their input.
    void Press(int button = 0);
    void Release(int button = 0);
    void Click(float x, float y, int button = 0);
    // Makes each Click a double click, because many people double-click everything.
    void SetClicksTwice(bool twice) { m_clicksTwice = twice; }
    // Makes clicks single again while this object exists. Use it where each click counts, as on a dial.
    class SingleClicks
    {
    public:
        explicit SingleClicks(GameTest& test)
            : m_test(test), m_twice(std::exchange(test.m_clicksTwice, false))
        {
        }
        ~SingleClicks() { m_test.m_clicksTwice = m_twice; }
        SingleClicks(const SingleClicks&) = delete;
        SingleClicks& operator=(const SingleClicks&) = delete;

    private:
        GameTest& m_test;
        bool m_twice;
    };
    // Sends the second press of a double click, as the window does. Call Release afterwards.
    void PressAgain();
    void PressKey(int key);
    void Type(const std::u16string& text);

    // --- What a player sees ---

    // Searches the whole scene tree. Null if there is no such node.
    static TransformNode* Find(const std::string& name);
    // The lines logged since the start, without their times.
    std::vector<std::string> GetLog() const;
    bool HasLogged(const std::string& part) const;
    // The colour of a pixel in the last frame, as ARGB.
    static std::uint32_t GetPixel(int x, int y);

    // The folders and links that the game has asked the desktop to open. The game uses TempPath("") instead
    // of the player's documents folder.
    const std::vector<std::string>& GetOpenedOnDesktop() const { return m_openedOnDesktop; }

    PCApplication& GetPlatform() { return *m_platform; }

private:
    void StartApplication(Application& application, const std::string& folder, bool withPictures);

    std::string m_folder;
    bool m_fillsScreen = false;
    // The simulated clock, in nanoseconds. It starts at one hour: small enough for any arithmetic, but not
    // zero.
    std::int64_t m_counter = 3'600'000'000'000;
    float m_waitingFrame = 1.0f / 60;
    int m_drawnFrame = 1;
    int m_frames = 0;
    bool m_finger = false;
    bool m_clicksTwice = false;
    // The point where the finger will press next. Empty while it presses, and for a mouse.
    std::optional<math::vector2> m_fingertip;
    std::vector<std::string> m_openedOnDesktop;
    std::unique_ptr<Application> m_application;
    std::unique_ptr<PCApplication> m_platform;
};
