#pragma once

#include "app/IPlatformApplication.h"
#include "platform/Window.h"

#include <cstdint>

struct Event;

// The program on a desktop: one window, its events, the main loop, and the player's desktop around it.
class PCApplication : public IPlatformApplication
{
public:
    // What the machine knows the game by.
    struct Product {
        // Names the player's folder and the log.
        std::string title;
        std::string windowTitle;
        // The publisher's folder holds the folders of all its games.
        std::string publisher;
    };

    // The game opens its files by paths relative to the program, so the program's folder becomes the current
    // one.
    explicit PCApplication(const Product& product);

    bool PreInitialize() override;
    bool Initialize() override;
    void Run() override;
    void Shutdown() override {}
    void OnFrame() override {}

    void HandleEvents();
    void HandleEvent(const Event& event);
    // One pass of the main loop: the waiting events, then a frame. False once the program is leaving.
    bool RunPass() override;
    Window& GetWindow() { return m_window; }

    void ShellOpen(const std::string& target) override;
    void GetDesktopSize(int& width, int& height) override;
    int LoadCursor(int id) override;
    bool QueryFlag() override { return true; }
    float QueryScale() override { return 1.0f; }
    std::string SpecialFolder(int kind) override;
    void SetWallpaper(const std::string& imagePath) override;
    bool DirectoryExists(const std::string& path) override;
    bool CreateDirectory(const std::string& path) override;
    int MessageBox(const std::string& caption, const std::string& text, int kind) override;

private:
    bool InitializeAppDataPath();
    bool CreateGameWindow();
    void LogRotation() const;
    void SetActive(bool active);
    void HandleKey(const Event& event);
    void OnDisplayTurned();
    void OnSizeChanged();
    void WaitForDisplay();
    void TellUnopened(const std::string& target);

    const Product m_product;
    Window m_window;
    // One press of Alt and Enter turns the full screen on or off once, however long the keys are held; the
    // release of that Enter is not the game's.
    bool m_fullScreenLatch = false;
    int m_drawableWidth = 0;
    int m_drawableHeight = 0;
    // When the next frame is due, by System::GetCounter.
    std::int64_t m_nextFrame = 0;
};
