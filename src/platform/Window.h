#pragma once

#include <cstdint>
#include <string>

// The game's window, and the functions of the desktop that concern it. Sizes and positions are in the
// desktop's units, which can be larger than pixels; GetDrawableSize returns pixels. Main thread only.
class Window
{
public:
    // The numbers of the cursors that always exist. CreateCursor returns further numbers.
    static constexpr int NO_CURSOR = 0;
    static constexpr int ARROW = 1;

    Window() = default;
    ~Window();
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    // Connects to the desktop. Call this before all other functions except ShowMessage. If `withScreen` is
    // false, the functions can still be called, but nothing is shown. Docks and task lists identify the
    // program by `name` or, if it is empty, by the name of the program file. If an X11 desktop rejects a
    // request, the program continues, and `onRefusal` is called with the reason.
    bool Connect(bool withScreen, const std::string& name = {},
                 void (*onRefusal)(const char* reason) = nullptr);
    // Allows a greater distance between the two taps of a double click, because a finger is less exact than a
    // mouse. Call this after Connect.
    static void SetTouchScreen();
    // Returns the size of the display that shows the window, or will show it.
    void GetDesktopSize(int& width, int& height) const;
    // Returns the refresh rate of the display in hertz, or 60 if the desktop doesn't report it.
    int GetRefreshRate() const;
    // Returns by how many degrees the display is rotated.
    int GetRotation() const;

    // Creates the window, which is hidden at first, for use with OpenGL. If `windowed` is true, the window is
    // centred, and made smaller if it doesn't fit between the desktop's panels. Otherwise it covers the whole
    // display, without borders.
    bool Create(const std::string& title, int width, int height, bool windowed);
    void Destroy();
    bool Exists() const { return m_window != nullptr; }
    // Returns the reason why the last operation failed.
    static std::string GetError();

    void Show();
    void Hide();
    // Restores the window, raises it and gives it the keyboard focus.
    void Raise();
    // Allows the screen to turn off, and the machine to go to sleep, if the player does nothing for a long
    // time. By default, both are prevented.
    static void AllowScreenSaver(bool allow);
    // ARGB pixels, with the top row first.
    void SetIcon(const std::uint32_t* pixels, int width, int height);

    void SetFullScreen(bool fullScreen);
    bool IsFullScreen() const;
    bool HasFocus() const;
    // True if the pointer is over the window.
    bool HasPointer() const;
    // GetSize returns the size without the frame, in the same units as the pointer's position.
    // GetDrawableSize returns the size in pixels.
    void GetSize(int& width, int& height) const;
    void GetDrawableSize(int& width, int& height) const;

    int CreateCursor(const std::uint32_t* pixels, int width, int height, int hotX, int hotY);
    void SetCursor(int cursor);
    // Keeps the pointer inside the window, or releases it again.
    void ConfineCursor(bool confine);
    void MoveCursor(int x, int y);

    // Shows a message box, and waits for the answer. A window that fills the screen is hidden during that
    // time. Returns true for OK, and false for Cancel. Closing the box counts as Cancel, or as OK if there is
    // no Cancel button.
    bool ShowMessage(const std::string& caption, const std::string& text, bool withCancel);

    // Returns the SDL_Window, for which the graphics device creates its context.
    void* GetHandle() const { return m_window; }

private:
    void* m_window = nullptr;
    bool m_connected = false;
    // The size that was passed to Create. The window uses it when it isn't in full screen.
    int m_width = 0;
    int m_height = 0;
};
