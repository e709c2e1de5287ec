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

// By their numbers.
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

// What panels leave of the display.
SDL_Rect GetRoom(int display)
{
    SDL_Rect room{};
    SDL_GetDisplayUsableBounds(display, &room);
    // The desktop tells it for all displays at once, and may leave one out.
    if (SDL_RectEmpty(&room))
        SDL_GetDisplayBounds(display, &room);
    return room;
}

struct Frame {
    int top = 0;
    int left = 0;
    int bottom = 0;
    int right = 0;
};

// The desktop answers a moment later, and some never do.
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

// Of a window that is shown. Without a window manager it has none.
Frame GetFrame(SDL_Window* window)
{
    Frame frame;
    AwaitDesktop(250, [&] {
        return SDL_GetWindowBordersSize(window, &frame.top, &frame.left, &frame.bottom, &frame.right) != 0 ||
               frame.top > 0;
    });
    return frame;
}

// The place for the inside of a window, which keeps its shape and is no larger than this.
SDL_Rect Fit(int width, int height, SDL_Rect room, const Frame& frame = {})
{
    // A Wayland desktop tells some programs neither its panels nor their frame.
    if (frame.top == 0 && (IsDriver("wayland") || std::getenv("WAYLAND_DISPLAY"))) {
        const int reserve = room.h / 20;
        room.y += reserve;
        room.h -= 2 * reserve;
    }
    room = {room.x + frame.left, room.y + frame.top, room.w - frame.left - frame.right,
            room.h - frame.top - frame.bottom};
    const float fit = std::min({1.0f, static_cast<float>(room.w) / static_cast<float>(width),
                                static_cast<float>(room.h) / static_cast<float>(height)});
    width = static_cast<int>(static_cast<float>(width) * fit);
    height = static_cast<int>(static_cast<float>(height) * fit);
    return {room.x + (room.w - width) / 2, room.y + (room.h - height) / 2, width, height};
}

// A desktop that lays its windows side by side has given this one a size that it hadn't asked for, and
// refuses any other. On Wayland a window always has the size that it asks for.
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
        // A user who sets the first of these variables himself means both.
        setenv("SDL_VIDEO_X11_WMCLASS", name.c_str(), 0);
        setenv("SDL_VIDEO_WAYLAND_WMCLASS", std::getenv("SDL_VIDEO_X11_WMCLASS"), 0);
    }
    if (!withScreen)
        SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "dummy", SDL_HINT_OVERRIDE);
    // Quick clicks on neighbouring things are two clicks, not a double click.
    SDL_SetHint(SDL_HINT_MOUSE_DOUBLE_CLICK_RADIUS, "2");
    // With a captured mouse the pointer would leave the window only after a release outside, and that would
    // wipe the release.
    SDL_SetHint(SDL_HINT_MOUSE_AUTO_CAPTURE, "0");
    // The click that brings the window to the front is the one that ends the pause.
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
    SDL_SetHint(SDL_HINT_VIDEO_MINIMIZE_ON_FOCUS_LOSS, "0");
    SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
    SDL_SetMainReady();
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
        return false;
    m_connected = true;
    // The library may ask where the frame of a window lies that the desktop has just taken away.
    if (IsDriver("x11"))
        OutliveXErrors(onRefusal);
    // The library begins with text input switched on, and would show its keyboard on the screen all the time.
    AskForText(false);
    // Without a display the library draws into nothing, which only those want who ask for it.
    if (IsDriver("offscreen") && !SDL_GetHint(SDL_HINT_VIDEODRIVER)) {
        SDL_SetError("there is none to show a window on");
        return false;
    }
    // Where the game draws its own pointer, the desktop's can't be seen, but isn't hidden: on Wayland a
    // hidden one is caught as soon as it is confined or moved. Nor may it be wholly transparent, which counts
    // as hidden.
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
    // The null display has no contexts, and needs none.
    if (!IsDriver("dummy"))
        flags |= SDL_WINDOW_OPENGL;
    m_width = width;
    m_height = height;
    SDL_Rect place = Fit(width, height, GetRoom(0));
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
        Place(window, Fit(m_width, m_height, GetRoom(DisplayOf(m_window)), frame));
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
        // Placed here too: on X11 without a window manager nobody else would do it.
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
    SDL_Rect room = GetRoom(DisplayOf(m_window));
    // Where the display has changed meanwhile, on X11 only the window that filled it has heard of that.
    if (filled.w < display.w || filled.h < display.h)
        SDL_IntersectRect(&room, &filled, &room);
    Place(window, Fit(m_width, m_height, room, frame));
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
    // Moving the cursor of a window in the background would take it from another program.
    if (HasFocus())
        SDL_WarpMouseInWindow(Handle(m_window), x, y);
}

bool Window::ShowMessage(const std::string& caption, const std::string& text, bool withCancel)
{
    // After a change of the screen the library tells of the focus only when it has stayed for a while.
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
    // The box stays in front of its parent. On Wayland the library may have to take a box of X11, which can't
    // have such a parent.
    const bool hasParent = IsDriver("x11") && (SDL_GetWindowFlags(Handle(m_window)) & SDL_WINDOW_SHOWN) != 0;
    SDL_Window* const parent = hasParent ? Handle(m_window) : nullptr;
    const SDL_MessageBoxData box{SDL_MESSAGEBOX_INFORMATION, parent,  caption.c_str(), text.c_str(),
                                 withCancel ? 2 : 1,         buttons, nullptr};
    int answer = -1;
    const bool isShown = SDL_ShowMessageBox(&box, &answer) == 0;
    if (covers)
        Show();
    // Nothing here can show a box: the text must not be lost, and nobody can answer it.
    if (!isShown) {
        std::fprintf(stderr, "%s\n%s\n", caption.c_str(), text.c_str());
        return true;
    }
    // As long as it lacks the focus, the game would take the player for gone.
    if (hadFocus)
        AwaitDesktop(longestWait, [this] { return HasFocus(); });
    // A key was meant for the box, even where the desktop has left the window in front of it, and a click
    // beside the box for nothing. What was let go may have been held before.
    SDL_PumpEvents();
    SDL_FlushEvents(SDL_KEYDOWN, SDL_TEXTINPUT);
    SDL_FlushEvent(SDL_MOUSEBUTTONDOWN);
    SDL_FlushEvent(SDL_MOUSEWHEEL);
    return answer == 1 || (answer == -1 && !withCancel);
}
