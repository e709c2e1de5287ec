#include "platform/Events.h"

#include <SDL.h>

#include <array>
#include <deque>
#include <iterator>

namespace {
// Typed characters that NextEvent hasn't returned yet. The library reports a text as a whole, but each event
// has one character.
std::deque<char16_t> typed;

int KeyNumber(SDL_Keycode key)
{
    if (key >= SDLK_a && key <= SDLK_z)
        return key - SDLK_a + 'A';
    if (key >= SDLK_0 && key <= SDLK_9)
        return key;
    if (key >= SDLK_F1 && key <= SDLK_F12)
        return key - SDLK_F1 + 112;
    if (key >= SDLK_KP_1 && key <= SDLK_KP_9)
        return key - SDLK_KP_1 + 97;
    switch (key) {
    case SDLK_BACKSPACE:
        return 8;
    case SDLK_TAB:
        return 9;
    case SDLK_KP_ENTER:
    case SDLK_RETURN:
        return 13;
    case SDLK_LSHIFT:
    case SDLK_RSHIFT:
        return 16;
    case SDLK_LCTRL:
    case SDLK_RCTRL:
        return 17;
    case SDLK_LALT:
    case SDLK_RALT:
        return 18;
    case SDLK_PAUSE:
        return 19;
    case SDLK_CAPSLOCK:
        return 20;
    case SDLK_ESCAPE:
        return 27;
    case SDLK_SPACE:
        return 32;
    case SDLK_PAGEUP:
        return 33;
    case SDLK_PAGEDOWN:
        return 34;
    case SDLK_END:
        return 35;
    case SDLK_HOME:
        return 36;
    case SDLK_LEFT:
        return 37;
    case SDLK_UP:
        return 38;
    case SDLK_RIGHT:
        return 39;
    case SDLK_DOWN:
        return 40;
    case SDLK_INSERT:
        return 45;
    case SDLK_DELETE:
        return 46;
    case SDLK_KP_0:
        return 96;
    default:
        return 0;
    }
}

void QueueText(const char* text)
{
    char* wide = SDL_iconv_string("UTF-16LE", "UTF-8", text, SDL_strlen(text) + 1);
    for (const char* p = wide; p && (p[0] || p[1]); p += 2)
        typed.push_back(
            static_cast<char16_t>(static_cast<unsigned char>(p[0]) | static_cast<unsigned char>(p[1]) << 8));
    SDL_free(wide);
}

Event Character(char16_t character)
{
    Event event{Event::Type::Character};
    event.character = character;
    return event;
}

// Returns the letter that the key has on a Latin keyboard, if the current layout has another alphabet.
// Otherwise, and for keys without a letter, returns 0.
int GetLatinLetter(const SDL_Keysym& key)
{
    if (key.scancode < SDL_SCANCODE_A || key.scancode > SDL_SCANCODE_Z)
        return 0;
    const int letter = key.scancode - SDL_SCANCODE_A;
    // Also check whether the layout has the letter on any key: a Greek layout types ';' on the Q key, and has
    // no Q.
    const bool isForeign = key.sym > 0x7F || SDL_GetScancodeFromKey(SDLK_a + letter) == SDL_SCANCODE_UNKNOWN;
    return isForeign ? 'A' + letter : 0;
}

bool TranslateKey(const SDL_KeyboardEvent& key, Event& event)
{
    event.type = key.type == SDL_KEYDOWN ? Event::Type::KeyDown : Event::Type::KeyUp;
    event.key = KeyNumber(key.keysym.sym);
    if (event.key == 0)
        event.key = GetLatinLetter(key.keysym);
    const int alt = event.key == KeyNumber(SDLK_RETURN) ? KMOD_ALT : KMOD_LALT;
    event.alt = (key.keysym.mod & alt) != 0 || key.keysym.sym == SDLK_LALT;
    return event.key != 0;
}

// The most recent press of a mouse button, except for presses that were ignored.
struct Press {
    Uint32 source;
    Uint32 time;
    // The position of the press in a series of quick presses, from 1.
    int number;
    bool held;
};

// True if the press belongs to a touch that was already reported. On X11, both the display server and the
// library create mouse events for a touch, so one touch looks like two presses. Their order varies.
//
// A press that comes much later is always a new one, even if the last one was never released: if the desktop
// recognises a gesture, it doesn't report that the finger was lifted.
bool IsSameFinger(const Press& last, const SDL_MouseButtonEvent& button)
{
    constexpr Uint32 atOnce = 200;
    return last.held && last.source != button.which &&
           (last.source == SDL_TOUCH_MOUSEID || button.which == SDL_TOUCH_MOUSEID) &&
           button.timestamp - last.time < atOnce;
}

bool TranslateButton(const SDL_MouseButtonEvent& button, Event& event)
{
    if (button.button < SDL_BUTTON_LEFT || button.button > SDL_BUTTON_RIGHT)
        return false;
    constexpr int numbers[] = {0, 2, 1};
    event.button = numbers[button.button - SDL_BUTTON_LEFT];
    static std::array<Press, std::size(numbers)> presses;
    Press& last = presses[static_cast<std::size_t>(event.button)];
    if (button.type == SDL_MOUSEBUTTONUP) {
        event.type = Event::Type::ButtonUp;
        last.held = last.held && last.source != button.which;
    } else if (IsSameFinger(last, button)) {
        return false;
    } else {
        // Count the presses here, because the library also counts those that are ignored above. Every second
        // press of a series is a double click.
        last = {button.which, button.timestamp, button.clicks > 1 ? last.number + 1 : 1, true};
        event.type = last.number % 2 == 0 ? Event::Type::DoubleClick : Event::Type::ButtonDown;
    }
    event.x = button.x;
    event.y = button.y;
    return true;
}

bool TranslateWindow(const SDL_WindowEvent& window, Event& event)
{
    // Some desktops take away the focus, or minimise the window, and restore it at once. Compare the event
    // with the window's current state, so that the game isn't paused for nothing.
    const Uint32 now = SDL_GetWindowFlags(SDL_GetWindowFromID(window.windowID));
    switch (window.event) {
    case SDL_WINDOWEVENT_FOCUS_GAINED:
        event.type = Event::Type::FocusGained;
        return true;
    case SDL_WINDOWEVENT_FOCUS_LOST:
        event.type = Event::Type::FocusLost;
        return (now & SDL_WINDOW_INPUT_FOCUS) == 0;
    case SDL_WINDOWEVENT_MINIMIZED:
        event.type = Event::Type::Minimized;
        return (now & SDL_WINDOW_MINIMIZED) != 0;
    case SDL_WINDOWEVENT_SHOWN:
    case SDL_WINDOWEVENT_MAXIMIZED:
    case SDL_WINDOWEVENT_RESTORED:
        event.type = Event::Type::Restored;
        return true;
    case SDL_WINDOWEVENT_EXPOSED:
        event.type = Event::Type::Redraw;
        return true;
    case SDL_WINDOWEVENT_LEAVE:
        event.type = Event::Type::PointerLeft;
        return true;
    case SDL_WINDOWEVENT_SIZE_CHANGED:
        event.type = Event::Type::SizeChanged;
        event.x = window.data1;
        event.y = window.data2;
        return true;
    default:
        return false;
    }
}

// Converts an event of the library. Returns false if there is no event for the game. Typed text is stored in
// `typed`.
bool Translate(const SDL_Event& source, Event& event)
{
    event = {};
    switch (source.type) {
    case SDL_QUIT:
        event.type = Event::Type::Close;
        return true;
    case SDL_WINDOWEVENT:
        return TranslateWindow(source.window, event);
    case SDL_DISPLAYEVENT:
        event.type = Event::Type::DisplayTurned;
        return source.display.event == SDL_DISPLAYEVENT_ORIENTATION;
    case SDL_KEYDOWN:
    case SDL_KEYUP:
        return TranslateKey(source.key, event);
    case SDL_TEXTINPUT:
        QueueText(source.text.text);
        return false;
    case SDL_MOUSEMOTION:
        event.type = Event::Type::PointerMoved;
        event.x = source.motion.x;
        event.y = source.motion.y;
        return true;
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
        return TranslateButton(source.button, event);
    case SDL_MOUSEWHEEL:
        event.type = Event::Type::Wheel;
        event.wheel = source.wheel.y;
        return source.wheel.y != 0;
    default:
        return false;
    }
}
} // namespace

void WaitForEvent(int milliseconds)
{
    SDL_WaitEventTimeout(nullptr, milliseconds);
}

bool NextEvent(Event& event)
{
    SDL_Event source;
    while (typed.empty()) {
        if (!SDL_PollEvent(&source))
            return false;
        if (Translate(source, event))
            return true;
    }
    event = Character(typed.front());
    typed.pop_front();
    return true;
}
