#include "platform/Window.h"

#include "platform/TextInput.h"
#include "platform/sdl/XErrors.h"

#include <SDL.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <string_view>
#include <vector>

namespace {
SDL_Window* Handle(void* window)
{
    return static_cast<SDL_Window*>(window);
}

// The index is the number of the cursor.
std::vector<SDL_Cursor*> cursors;

bool IsDriver(std::string_view name)
{
    const char* driver = SDL_GetCurrentVideoDriver();
    return driver && driver == name;
}

SDL_Surface* WrapPixels(const std::uint32_t* pixels, int width, int height)
{
    return SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint32_t*>(pixels), width, height, 32,
                                              width * 4, SDL_PIXELFORMAT_ARGB8888);
}

SDL_Cursor* MakeCursor(const std::uint32_t* pixels, int width, int height, int hotX, int hotY)
{
    SDL_Surface* surface = WrapPixels(pixels, width, height);
    SDL_Cursor* cursor = surface ? SDL_CreateColorCursor(surface, hotX, hotY) : nullptr;
    SDL_FreeSurface(surface);
    return cursor;
}

int DisplayOf(void* window)
{
    return window ? std::max(SDL_GetWindowDisplayIndex(Handle(window)), 0) : 0;
}

// Returns the part of the display that the desktop's panels leave free.
SDL_Rect GetUsableArea(int display)
{
    SDL_Rect area{};
    SDL_GetDisplayUsableBounds(display, &area);
    // The desktop may report only one free area for all displays. If this display isn't part of it, use the
    // whole display.
    if (SDL_RectEmpty(&area))
        SDL_GetDisplayBounds(display, &area);
    return area;
}

struct Frame {
    int top = 0;
    int left = 0;
    int bottom = 0;
    int right = 0;
};

// Waits until the condition is true, but for at most `longestWait` milliseconds. Desktops respond with a
// delay, and some never do.
template <class Condition>
void AwaitDesktop(int longestWait, Condition hasAnswered)
{
    constexpr int step = 10;
    SDL_PumpEvents();
    for (int waited = 0; waited < longestWait && !hasAnswered(); waited += step) {
        SDL_Delay(step);
        SDL_PumpEvents();
    }
}

// Returns the thickness of the frame around a visible window. Without a window manager, there is no frame.
Frame GetFrame(SDL_Window* window)
{
    Frame frame;
    AwaitDesktop(250, [&] {
        return SDL_GetWindowBordersSize(window, &frame.top, &frame.left, &frame.bottom, &frame.right) != 0 ||
               frame.top > 0;
    });
    return frame;
}

// Returns the position and size for the content of a window. The content is centred in the free area,
// keeps its aspect ratio, and is made smaller if it doesn't fit.
SDL_Rect Fit(int width, int height, SDL_Rect area, const Frame& frame = {})
{
    // A Wayland desktop may not report the sizes of its panels and frames. Leave some space free for them.
    if (frame.top == 0 && (IsDriver("wayland") || std::getenv("WAYLAND_DISPLAY"))) {
        const int reserve = area.h / 20;
        area.y += reserve;
        area.h -= 2 * reserve;
    }
    area = {area.x + frame.left, area.y + frame.top, area.w - frame.left - frame.right,
            area.h - frame.top - frame.bottom};
    const float fit = std::min({1.0f, static_cast<float>(area.w) / static_cast<float>(width),
                                static_cast<float>(area.h) / static_cast<float>(height)});
    width = static_cast<int>(static_cast<float>(width) * fit);
    height = static_cast<int>(static_cast<float>(height) * fit);
    return {area.x + (area.w - width) / 2, area.y + (area.h - height) / 2, width, height};
}

// True if the desktop arranges its windows side by side. The desktop has then given the window a size that
// the program hasn't requested, and rejects any other size. Always false on Wayland.
bool IsTiled(SDL_Window* window, const Frame& frame, int askedWidth, int askedHeight)
{
    int width = 0;
    int height = 0;
    SDL_GetWindowSize(window, &width, &height);
    return frame.top == 0 && !IsDriver("wayland") && (width != askedWidth || height != askedHeight);
}

void Place(SDL_Window* window, const SDL_Rect& place)
{
    SDL_SetWindowSize(window, place.w, place.h);
    SDL_SetWindowPosition(window, place.x, place.y);
}
} // namespace

Window::~Window()
{
    Destroy();
    if (!m_connected)
        return;
    for (SDL_Cursor* cursor : cursors)
        SDL_FreeCursor(cursor);
    cursors.clear();
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    SDL_ResetHint(SDL_HINT_VIDEODRIVER);
}

bool Window::Connect(bool withScreen, const std::string& name, void (*onRefusal)(const char* reason))
{
    if (m_connected)
        return true;
    if (!name.empty()) {
        // If the user has set only the first variable, use its value for both.
        setenv("SDL_VIDEO_X11_WMCLASS", name.c_str(), 0);
        setenv("SDL_VIDEO_WAYLAND_WMCLASS", std::getenv("SDL_VIDEO_X11_WMCLASS"), 0);
    }
    if (!withScreen)
        SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "dummy", SDL_HINT_OVERRIDE);
    // Two quick clicks on neighbouring objects must not count as a double click.
    SDL_SetHint(SDL_HINT_MOUSE_DOUBLE_CLICK_RADIUS, "2");
    // Report that the pointer has left the window even while a button is held. If the library captured the
    // mouse, it would report this only after the release.
    SDL_SetHint(SDL_HINT_MOUSE_AUTO_CAPTURE, "0");
    // Also report the click that activates the window, because it ends the pause.
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
    SDL_SetHint(SDL_HINT_VIDEO_MINIMIZE_ON_FOCUS_LOSS, "0");
    SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
    SDL_SetMainReady();
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
        return false;
    m_connected = true;
    // The library may ask for the position of a window frame that the desktop has just removed. By default,
    // the resulting X11 error would end the program.
    if (IsDriver("x11"))
        ContinueAfterXErrors(onRefusal);
    // The library may start with text input switched on. An on-screen keyboard would then always be visible.
    SetTextInput(false);
    // Without a display, the library falls back to a driver that shows nothing. Accept this driver only if
    // the user has asked for it.
    if (IsDriver("offscreen") && !SDL_GetHint(SDL_HINT_VIDEODRIVER)) {
        SDL_SetError("found no desktop that can show a window");
        return false;
    }
    // If the game draws its own pointer, make the desktop's pointer invisible, but don't hide it: on Wayland,
    // a hidden pointer is locked in its place as soon as it is confined or moved. A fully transparent pointer
    // would count as hidden, so give it a minimal alpha.
    constexpr std::uint32_t faint = 0x01000000;
    cursors = {MakeCursor(&faint, 1, 1, 0, 0), SDL_CreateSystemCursor(SDL_SYSTEM_CURSOR_ARROW)};
    return true;
}

void Window::SetTouchScreen()
{
    SDL_SetHint(SDL_HINT_MOUSE_DOUBLE_CLICK_RADIUS, "40");
}

void Window::GetDesktopSize(int& width, int& height) const
{
    SDL_DisplayMode mode{};
    SDL_GetDesktopDisplayMode(DisplayOf(m_window), &mode);
    width = mode.w;
    height = mode.h;
}

int Window::GetRefreshRate() const
{
    constexpr int usual = 60;
    SDL_DisplayMode mode{};
    SDL_GetCurrentDisplayMode(DisplayOf(m_window), &mode);
    return mode.refresh_rate > 0 ? mode.refresh_rate : usual;
}

int Window::GetRotation() const
{
    switch (SDL_GetDisplayOrientation(DisplayOf(m_window))) {
    case SDL_ORIENTATION_PORTRAIT:
        return 90;
    case SDL_ORIENTATION_LANDSCAPE_FLIPPED:
        return 180;
    case SDL_ORIENTATION_PORTRAIT_FLIPPED:
        return 270;
    default:
        return 0;
    }
}

bool Window::Create(const std::string& title, int width, int height, bool windowed)
{
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_DOUBLEBUFFER, 1);
    Uint32 flags = SDL_WINDOW_HIDDEN | SDL_WINDOW_ALLOW_HIGHDPI |
                   (windowed ? 0u : Uint32{SDL_WINDOW_FULLSCREEN_DESKTOP});
    // The dummy driver doesn't support OpenGL, and doesn't need it.
    if (!IsDriver("dummy"))
        flags |= SDL_WINDOW_OPENGL;
    m_width = width;
    m_height = height;
    SDL_Rect place = Fit(width, height, GetUsableArea(0));
    if (!windowed)
        SDL_GetDisplayBounds(0, &place);
    m_window = SDL_CreateWindow(title.c_str(), place.x, place.y, place.w, place.h, flags);
    return Exists();
}

void Window::Destroy()
{
    if (!m_window)
        return;
    SDL_DestroyWindow(Handle(m_window));
    m_window = nullptr;
}

std::string Window::GetError()
{
    return SDL_GetError();
}

void Window::Show()
{
    SDL_Window* const window = Handle(m_window);
    int width = 0;
    int height = 0;
    SDL_GetWindowSize(window, &width, &height);
    const bool fullScreen = IsFullScreen();
    SDL_ShowWindow(window);
    if (fullScreen)
        return;
    if (const Frame frame = GetFrame(window); !IsTiled(window, frame, width, height))
        Place(window, Fit(m_width, m_height, GetUsableArea(DisplayOf(m_window)), frame));
}

void Window::Hide()
{
    SDL_HideWindow(Handle(m_window));
}

void Window::Raise()
{
    SDL_RestoreWindow(Handle(m_window));
    SDL_RaiseWindow(Handle(m_window));
}

void Window::AllowScreenSaver(bool allow)
{
    allow ? SDL_EnableScreenSaver() : SDL_DisableScreenSaver();
}

void Window::SetIcon(const std::uint32_t* pixels, int width, int height)
{
    if (SDL_Surface* surface = WrapPixels(pixels, width, height)) {
        SDL_SetWindowIcon(Handle(m_window), surface);
        SDL_FreeSurface(surface);
    }
}

void Window::SetFullScreen(bool fullScreen)
{
    SDL_Window* const window = Handle(m_window);
    SDL_Rect display{};
    SDL_GetDisplayBounds(DisplayOf(m_window), &display);
    if (fullScreen) {
        // Resize the window here: on X11 without a window manager, nothing else does.
        if (!IsDriver("wayland"))
            Place(window, display);
        SDL_SetWindowFullscreen(window, SDL_WINDOW_FULLSCREEN_DESKTOP);
        return;
    }

    SDL_Rect filled = display;
    SDL_GetWindowSize(window, &filled.w, &filled.h);
    SDL_SetWindowFullscreen(window, 0);
    const Frame frame = GetFrame(window);
    if (IsTiled(window, frame, display.w, display.h))
        return;
    SDL_Rect area = GetUsableArea(DisplayOf(m_window));
    // If the resolution was reduced while the window was in full screen, the window has the new size, but the
    // library still reports the old size of the display. So don't make the window larger than it was in full
    // screen.
    if (filled.w < display.w || filled.h < display.h)
        SDL_IntersectRect(&area, &filled, &area);
    Place(window, Fit(m_width, m_height, area, frame));
}

bool Window::IsFullScreen() const
{
    return m_window && (SDL_GetWindowFlags(Handle(m_window)) & SDL_WINDOW_FULLSCREEN) != 0;
}

bool Window::HasPointer() const
{
    return m_window && SDL_GetMouseFocus() == Handle(m_window);
}

bool Window::HasFocus() const
{
    return m_window && (SDL_GetWindowFlags(Handle(m_window)) & SDL_WINDOW_INPUT_FOCUS) != 0;
}

void Window::GetSize(int& width, int& height) const
{
    SDL_GetWindowSize(Handle(m_window), &width, &height);
}

void Window::GetDrawableSize(int& width, int& height) const
{
    SDL_GetWindowSizeInPixels(Handle(m_window), &width, &height);
}

int Window::CreateCursor(const std::uint32_t* pixels, int width, int height, int hotX, int hotY)
{
    SDL_Cursor* cursor = MakeCursor(pixels, width, height, hotX, hotY);
    if (!cursor)
        return NO_CURSOR;
    cursors.push_back(cursor);
    return static_cast<int>(cursors.size()) - 1;
}

void Window::SetCursor(int cursor)
{
    if (cursor >= 0 && cursor < std::ssize(cursors))
        SDL_SetCursor(cursors[static_cast<std::size_t>(cursor)]);
}

void Window::ConfineCursor(bool confine)
{
    if (m_window)
        SDL_SetWindowMouseGrab(Handle(m_window), confine ? SDL_TRUE : SDL_FALSE);
}

void Window::MoveCursor(int x, int y)
{
    // Don't move the pointer while another program is using it.
    if (HasFocus())
        SDL_WarpMouseInWindow(Handle(m_window), x, y);
}

bool Window::ShowMessage(const std::string& caption, const std::string& text, bool withCancel)
{
    // In milliseconds. After the window is hidden or shown, the library reports the change of the focus with
    // a delay.
    constexpr int longestWait = 1000;
    const bool hadFocus = HasFocus();
    const bool covers = IsFullScreen();
    if (covers) {
        Hide();
        AwaitDesktop(longestWait, [this] { return !HasFocus(); });
    }
    constexpr Uint32 enter = SDL_MESSAGEBOX_BUTTON_RETURNKEY_DEFAULT;
    constexpr Uint32 escape = SDL_MESSAGEBOX_BUTTON_ESCAPEKEY_DEFAULT;
    const SDL_MessageBoxButtonData buttons[] = {
        {withCancel ? enter : enter | escape, 1, "OK"},
        {escape, 2, "Cancel"},
    };
    // With a parent, the box stays in front of the window. On Wayland, the library may have to show an X11
    // box, which can't have a Wayland window as its parent.
    const bool hasParent = IsDriver("x11") && (SDL_GetWindowFlags(Handle(m_window)) & SDL_WINDOW_SHOWN) != 0;
    SDL_Window* const parent = hasParent ? Handle(m_window) : nullptr;
    const SDL_MessageBoxData box{SDL_MESSAGEBOX_INFORMATION, parent,  caption.c_str(), text.c_str(),
                                 withCancel ? 2 : 1,         buttons, nullptr};
    int answer = -1;
    const bool isShown = SDL_ShowMessageBox(&box, &answer) == 0;
    if (covers)
        Show();
    // If no box can be shown, print the text. Nobody can answer, so continue as if the player had clicked OK.
    if (!isShown) {
        std::fprintf(stderr, "%s\n%s\n", caption.c_str(), text.c_str());
        return true;
    }
    // Wait until the window has the focus again. Otherwise, the game would pause.
    if (hadFocus)
        AwaitDesktop(longestWait, [this] { return HasFocus(); });
    // Discard all keys: they were meant for the box, even if the window kept the focus. Also discard clicks
    // outside the box. Keep the release of a mouse button, which may have been pressed before the box was
    // shown.
    SDL_PumpEvents();
    SDL_FlushEvents(SDL_KEYDOWN, SDL_TEXTINPUT);
    SDL_FlushEvent(SDL_MOUSEBUTTONDOWN);
    SDL_FlushEvent(SDL_MOUSEWHEEL);
    return answer == 1 || (answer == -1 && !withCancel);
}
