#pragma once

#include <cstdint>
#include <string>

// The game's window and the desktop around it. All sizes are in pixels. Main thread only.
class Window
{
public:
    // The numbers of the cursors that are always there; CreateCursor gives further ones.
    static constexpr int NO_CURSOR = 0;
    static constexpr int ARROW = 1;

    Window() = default;
    ~Window();
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    // Comes first. Without a screen everything here works, but nothing is shown. Docks and task lists know
    // the program by its name, or by that of its file. It goes on where the desktop refuses a request, and
    // the function is told why.
    bool Connect(bool withScreen, const std::string& name = {},
                 void (*onRefusal)(const char* reason) = nullptr);
    // From now on a double click may be as wide as two taps of a finger, which never hits one spot twice.
    static void SetTouchScreen();
    // Of the display that holds the window, or will hold it.
    void GetDesktopSize(int& width, int& height) const;
    // Pictures a second that this display shows, at least.
    int GetRefreshRate() const;
    // Degrees by which the display is turned.
    int GetRotation() const;

    // Centred on the desktop and no larger than its panels leave room for, or borderless on the whole of it.
    // The window takes an OpenGL context.
    bool Create(const std::string& title, int width, int height, bool windowed);
    void Destroy();
    bool Exists() const { return m_window != nullptr; }
    // Why the last operation failed.
    static std::string GetError();

    void Show();
    void Hide();
    // To the front, with the keyboard.
    void Raise();
    // Whether the screen goes dark and the machine to sleep when nobody touches them for long. Not at first.
    static void AllowScreenSaver(bool allow);
    // ARGB, rows from the top.
    void SetIcon(const std::uint32_t* pixels, int width, int height);

    void SetFullScreen(bool fullScreen);
    bool IsFullScreen() const;
    bool HasFocus() const;
    // The pointer is over it.
    bool HasPointer() const;
    // The size inside the borders, as the pointer counts it, and the one in which is drawn.
    void GetSize(int& width, int& height) const;
    void GetDrawableSize(int& width, int& height) const;

    int CreateCursor(const std::uint32_t* pixels, int width, int height, int hotX, int hotY);
    void SetCursor(int cursor);
    // Keeps the pointer inside the window.
    void ConfineCursor(bool confine);
    void MoveCursor(int x, int y);

    // In front of the window, which gives way while it fills the screen. Waits for the answer: true for OK,
    // false for Cancel or, where there is a Cancel, a closed box.
    bool ShowMessage(const std::string& caption, const std::string& text, bool withCancel);

    // What the graphics device makes its context for.
    void* GetHandle() const { return m_window; }

private:
    void* m_window = nullptr;
    bool m_connected = false;
    // Wanted for the window, while it isn't on the whole screen.
    int m_width = 0;
    int m_height = 0;
};
