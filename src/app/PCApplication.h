#pragma once

#include "app/IPlatformApplication.h"
#include "platform/Window.h"

#include <cstdint>

struct Event;

// The program on a desktop computer: creates the window, handles its events, runs the main loop, and gives
// access to the player's desktop.
class PCApplication : public IPlatformApplication
{
public:
    // The names of the game.
    struct Product {
        // Used for the player's folder and the log.
        std::string title;
        std::string windowTitle;
        // The name of the folder that contains the folders of all the publisher's games.
        std::string publisher;
    };

    // Makes the program's folder the current folder, because the game opens its files by relative paths.
    explicit PCApplication(const Product& product);

    bool PreInitialize() override;
    bool Initialize() override;
    void Run() override;
    void Shutdown() override {}
    void OnFrame() override {}

    void HandleEvents();
    void HandleEvent(const Event& event);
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
    void ShowOpenFailed(const std::string& target);

    const Product m_product;
    Window m_window;
    // Set while Enter is held after Alt+Enter. Full screen is then toggled only once, however long the keys
    // are held, and the game doesn't get the release of Enter.
    bool m_fullScreenLatch = false;
    int m_drawableWidth = 0;
    int m_drawableHeight = 0;
    // The time at which the next frame is due, as a value of System::GetCounter.
    std::int64_t m_nextFrame = 0;
};
