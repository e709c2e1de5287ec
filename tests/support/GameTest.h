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

// Plays the small game in tests/data without a screen, frame by frame, with a clock of its own: the same test
// always sees the same frames. Derive a fixture from it, or use it as it is:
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
    // An OpenGL context without a display draws the pictures; the window is as large as the picture.
    void StartWithPictures(int width = 1280, int height = 720);
    // The game itself, with its own data.
    void StartGame(bool withPictures = false, const std::string& folder = GameRoot());

    // Before StartGame: it fills the screen, which claims 1024 x 768, in place of a window. That doesn't
    // choose between the wide layout and the narrow one: call ChooseWideMode for it.
    void FillScreen() { m_fillsScreen = true; }

    // What Start and StartWithPictures run the levels with.
    virtual std::unique_ptr<GameManager> CreateGameManager();

    // --- Data ---

    // Reads a document given as text, as if it were a file.
    bool LoadXml(const std::string& text);
    // A path for a file of this test alone; its folder is deleted afterwards.
    std::string TempPath(const std::string& name) const { return m_folder + "/" + name; }
    static void WriteFile(const std::string& path, const std::string& bytes);
    static std::string ReadFile(const std::string& path);

    // --- Time ---

    // No frame counts for more than 0.1 seconds, however long it is.
    void RunFrames(int count = 1, float seconds = 1.0f / 60);
    void RunSeconds(float seconds);
    // Frames until the condition holds; false when it never did within that time.
    bool RunUntil(const std::function<bool()>& condition, float seconds = 10);
    // The length of the frames of RunSeconds and RunUntil. Longer ones make a long wait cheap.
    void SetWaitingFrame(float seconds) { m_waitingFrame = seconds; }
    // Draws only every n-th frame. Without a graphics card, drawing takes most of a frame's time.
    void DrawEveryNthFrame(int n) { m_drawnFrame = n; }

    // --- Input, in units of the virtual screen ---

    // From now on the pointer is a finger on a touch screen: nobody sees it move before it presses.
    void UseFinger();
    bool HasFinger() const { return m_finger; }
    void MovePointer(float x, float y);
    // Each runs the frame in which it acts.
    void Press(int button = 0);
    void Release(int button = 0);
    void Click(float x, float y, int button = 0);
    // From now on each click is a double click, as many people make them everywhere.
    void SetClicksTwice(bool twice) { m_clicksTwice = twice; }
    // While this lives, clicks are single again: where each click goes a step further, a player counts them.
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
    // The second press of a double click, as the window tells it. Release follows.
    void PressAgain();
    void PressKey(int key);
    void Type(const std::u16string& text);

    // --- What a player sees ---

    // A node anywhere below the root, null when there is none.
    static TransformNode* Find(const std::string& name);
    // The lines logged since the start, without their times.
    std::vector<std::string> GetLog() const;
    bool HasLogged(const std::string& part) const;
    // ARGB of the last frame.
    static std::uint32_t GetPixel(int x, int y);

    // The folders and links that the game has asked for. The player's documents are in the folder of
    // TempPath.
    const std::vector<std::string>& GetOpenedOnDesktop() const { return m_openedOnDesktop; }

    PCApplication& GetPlatform() { return *m_platform; }

private:
    void StartApplication(Application& application, const std::string& folder, bool withPictures);

    std::string m_folder;
    bool m_fillsScreen = false;
    // An hour after the machine has started: early enough for any arithmetic, but not zero.
    std::int64_t m_counter = 3'600'000'000'000;
    float m_waitingFrame = 1.0f / 60;
    int m_drawnFrame = 1;
    int m_frames = 0;
    bool m_finger = false;
    bool m_clicksTwice = false;
    // Where the finger will press; none while it does.
    std::optional<math::vector2> m_fingertip;
    std::vector<std::string> m_openedOnDesktop;
    std::unique_ptr<Application> m_application;
    std::unique_ptr<PCApplication> m_platform;
};
