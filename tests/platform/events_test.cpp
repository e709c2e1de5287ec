/*
 * Pushes hand-made SDL events into the library's queue and checks what NextEvent makes of them. A
 * test fills in a raw event; Send pushes it and then reads the queue until it is empty, so an
 * empty list means that the event was swallowed. The tests for presses and for the window send
 * several events in a fixed order, because the result can depend on what came before.
 */
#include "platform/Events.h"
#include "platform/Window.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <SDL.h>

#include <cstring>
#include <optional>

namespace {
using Type = Event::Type;

// Sends events as the window library does.
class EventsTest : public testing::Test
{
protected:
    EventsTest()
    {
        // The ASSERT macros of GoogleTest can't be used in a constructor, so a failure is recorded
        // here and the test goes on. The queue is emptied afterwards, or events from the start
        // would be counted with the first one sent.
        EXPECT_TRUE(m_window.Connect(false));
        Drain();
    }
    static std::vector<Event> Drain()
    {
        std::vector<Event> events;
        for (Event event; NextEvent(event);)
            events.push_back(event);
        return events;
    }
    // Returns everything that is in the queue after the push, not just the results of this event.
    // A test that causes other events, such as by creating a window, must therefore call Drain
    // first.
    static std::vector<Event> Send(SDL_Event event)
    {
        SDL_PushEvent(&event);
        return Drain();
    }

    Window m_window;
};

TEST_F(EventsTest, KeysHaveTheNumbersThatDataUses)
{
    struct Case {
        SDL_Keycode key;
        int number;
    };
    // Both Enter keys share the number 13. SDL names letters by their small form, but the game's
    // number is that of the capital: SDLK_z is 122 and becomes 90. The function keys are
    // consecutive, from 112 to 123.
    for (const Case& each :
         {Case{SDLK_BACKSPACE, 8}, Case{SDLK_RETURN, 13}, Case{SDLK_KP_ENTER, 13}, Case{SDLK_ESCAPE, 27},
          Case{SDLK_SPACE, 32}, Case{SDLK_END, 35}, Case{SDLK_HOME, 36}, Case{SDLK_LEFT, 37},
          Case{SDLK_RIGHT, 39}, Case{SDLK_DELETE, 46}, Case{SDLK_0, '0'}, Case{SDLK_z, 'Z'},
          Case{SDLK_F1, 112}, Case{SDLK_F12, 123}}) {
        SDL_Event event{};
        event.type = SDL_KEYUP;
        event.key.keysym.sym = each.key;
        const std::vector<Event> events = Send(event);
        ASSERT_EQ(events.size(), 1u) << each.number;
        EXPECT_EQ(events[0].key, each.number);
        EXPECT_EQ(events[0].type, Type::KeyUp);
    }
}

TEST_F(EventsTest, OnOtherKeyboardsLettersHaveTheirLatinPositions)
{
    struct Case {
        SDL_Keycode key;
        SDL_Scancode place;
        int number;
    };
    // A letter outside the Latin alphabet takes the number of its position. A Latin letter keeps
    // its own number: the French Q lies at the position of A and stays 'Q'. The French comma must
    // not become 'M' although it lies there, and the German letter lies where there is no Latin
    // letter.
    for (const Case& each : {Case{0x444, SDL_SCANCODE_A, 'A'}, // Russian
                             Case{0x3B6, SDL_SCANCODE_Z, 'Z'}, // Greek
                             Case{SDLK_q, SDL_SCANCODE_A, 'Q'}, Case{SDLK_COMMA, SDL_SCANCODE_M, 0}, // French
                             Case{0xF6, SDL_SCANCODE_SEMICOLON, 0}}) {                               // German
        SDL_Event event{};
        event.type = SDL_KEYDOWN;
        event.key.keysym.sym = each.key;
        event.key.keysym.scancode = each.place;
        const std::vector<Event> events = Send(event);
        // A key without a number may give no event or an event with the number 0; both are
        // accepted.
        EXPECT_EQ(events.empty() ? 0 : events[0].key, each.number) << each.key;
    }
}

TEST_F(EventsTest, TheRightAltKeyOnlyCountsTogetherWithEnter)
{
    struct Case {
        SDL_Keycode key;
        int held;
        bool alt;
    };
    // On many keyboards the right Alt key is AltGr, which is used to type characters, so with Q it
    // must not look like a shortcut. Enter types no such character, so either Alt key counts
    // there.
    for (const Case& each : {Case{SDLK_RETURN, KMOD_LALT, true}, Case{SDLK_RETURN, KMOD_RALT, true},
                             Case{SDLK_KP_ENTER, KMOD_RALT, true}, Case{SDLK_RETURN, KMOD_CTRL, false},
                             Case{SDLK_q, KMOD_LALT, true}, Case{SDLK_q, KMOD_RALT, false}}) {
        SDL_Event event{};
        event.type = SDL_KEYDOWN;
        event.key.keysym.sym = each.key;
        event.key.keysym.mod = static_cast<Uint16>(each.held);
        const std::vector<Event> events = Send(event);
        ASSERT_EQ(events.size(), 1u);
        EXPECT_EQ(events[0].alt, each.alt) << SDL_GetKeyName(each.key) << " with " << each.held;
    }
}

TEST_F(EventsTest, TypedTextComesInUtf16)
{
    // A patch number of 50 or higher means sdl2-compat, which implements SDL 2 on top of SDL 3. It crashes if
    // a program pushes an SDL_TEXTINPUT event of its own.
    SDL_version version;
    SDL_GetVersion(&version);
    if (version.patch >= 50)
        GTEST_SKIP() << "The window library can't send a text";

    SDL_Event event{};
    event.type = SDL_TEXTINPUT;
    std::strcpy(event.text.text, "a\xC3\x96\xF0\x9F\x98\x80");
    std::u16string text;
    // Each event adds one UTF-16 unit. The last character lies beyond U+FFFF and needs two, so the
    // seven bytes must arrive as four events.
    for (const Event& each : Send(event))
        text += each.character;
    EXPECT_EQ(text, u"a\u00D6\U0001F600");
}

TEST_F(EventsTest, EverySecondQuickPressIsADoubleClick)
{
    std::vector<Type> types;
    // SDL keeps counting while presses follow quickly, so the third press has the count 3 and must
    // start a new pair instead of being another double click.
    for (const int clicks : {1, 2, 3, 4}) {
        SDL_Event event{};
        event.type = SDL_MOUSEBUTTONDOWN;
        event.button.button = SDL_BUTTON_RIGHT;
        event.button.clicks = static_cast<Uint8>(clicks);
        for (const Event& each : Send(event)) {
            types.push_back(each.type);
            EXPECT_EQ(each.button, 1);
        }
    }
    EXPECT_THAT(types, testing::ElementsAre(Type::ButtonDown, Type::DoubleClick, Type::ButtonDown,
                                            Type::DoubleClick));
}

TEST_F(EventsTest, AFingerPressesOnceEvenIfTheSystemReportsItTwice)
{
    // SDL marks mouse events that it makes from touches with this source. The system may report
    // the same touch again as an ordinary mouse, in either order.
    constexpr Uint32 finger = SDL_TOUCH_MOUSEID;
    constexpr Uint32 mouse = 0;
    struct Case {
        std::vector<Uint32> presses;
        std::vector<Uint32> releases;
    };
    int clicks = 0;
    const auto send = [&](const std::vector<Uint32>& sources, SDL_EventType type) {
        std::vector<Type> types;
        for (const Uint32 source : sources) {
            SDL_Event event{};
            event.type = type;
            event.button.which = source;
            event.button.button = SDL_BUTTON_LEFT;
            // The count goes up with every report, not with every touch. Three touches reported
            // twice have the counts 1 and 2, 3 and 4, 5 and 6, yet must give a press, a double
            // click and a press. A release repeats the count of the latest press.
            event.button.clicks = static_cast<Uint8>(type == SDL_MOUSEBUTTONDOWN ? ++clicks : clicks);
            for (const Event& each : Send(event))
                types.push_back(each.type);
        }
        return types;
    };
    for (const Case& each : {Case{{finger, mouse}, {finger, mouse}}, Case{{finger, mouse}, {mouse, finger}},
                             Case{{mouse, finger}, {mouse, finger}}, Case{{mouse, finger}, {finger, mouse}},
                             Case{{mouse}, {mouse}}}) {
        clicks = 0;
        for (const Type expected : {Type::ButtonDown, Type::DoubleClick, Type::ButtonDown}) {
            EXPECT_THAT(send(each.presses, SDL_MOUSEBUTTONDOWN), testing::ElementsAre(expected));
            // Each also matches an empty list, so the number of releases is left open, but nothing
            // except releases may come.
            EXPECT_THAT(send(each.releases, SDL_MOUSEBUTTONUP), testing::Each(Type::ButtonUp));
        }
    }
}

TEST_F(EventsTest, AWindowThatIsRestoredAtOnceDoesNotCountAsMinimised)
{
    ASSERT_TRUE(m_window.Create("test", 320, 180, true));
    Drain();
    const auto send = [this](SDL_WindowEventID what) {
        SDL_Event event{};
        event.type = SDL_WINDOWEVENT;
        event.window.event = static_cast<Uint8>(what);
        event.window.windowID = SDL_GetWindowID(static_cast<SDL_Window*>(m_window.GetHandle()));
        const std::vector<Event> events = Send(event);
        return events.empty() ? std::optional<Type>() : events[0].type;
    };
    // Only the message is sent; the window itself is not minimised. This is the state in which the
    // game finds a window that was restored before the message was read.
    EXPECT_EQ(send(SDL_WINDOWEVENT_MINIMIZED), std::nullopt);
    // Some desktops send no other event when the window is shown again.
    EXPECT_EQ(send(SDL_WINDOWEVENT_SHOWN), Type::Restored);
    // If the window has the focus again, the event FOCUS_LOST is outdated, and must be ignored. Without a
    // display, only newer versions of the library give the window the focus.
    m_window.Show();
    Drain();
    // Both outcomes are covered: with the focus, the event must vanish; without it, it must be
    // passed on.
    EXPECT_EQ(send(SDL_WINDOWEVENT_FOCUS_LOST).has_value(), !m_window.HasFocus());
}

TEST_F(EventsTest, HorizontalWheelsAndExtraButtonsAreIgnored)
{
    SDL_Event wheel{};
    wheel.type = SDL_MOUSEWHEEL;
    // The vertical part stays 0, so there is nothing to scroll.
    wheel.wheel.x = 3;
    EXPECT_TRUE(Send(wheel).empty());
    SDL_Event button{};
    button.type = SDL_MOUSEBUTTONDOWN;
    button.button.button = SDL_BUTTON_X1;
    EXPECT_TRUE(Send(button).empty());
}
} // namespace
