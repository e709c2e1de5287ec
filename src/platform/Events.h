#pragma once

// An event of the window, the keyboard or the pointer.
struct Event {
    enum class Type {
        Close,
        FocusGained,
        FocusLost,
        Minimized,
        Restored,
        Redraw,
        SizeChanged, // x and y hold the new size
        DisplayTurned,
        KeyDown,
        KeyUp,
        Character,
        PointerMoved,
        ButtonDown,
        ButtonUp,
        DoubleClick, // reported instead of ButtonDown for the second press
        Wheel,
        PointerLeft,
    };

    Type type;
    // The game's number for the key: 'A' to 'Z' and '0' to '9' for letters and digits, and other numbers for
    // special keys, such as 13 for Enter, 27 for Escape or 37 to 40 for the arrows.
    int key = 0;
    // True if the left Alt key is held. The right one only counts together with Enter: with other keys, it
    // types special characters.
    bool alt = false;
    // One UTF-16 unit of typed text.
    char16_t character = 0;
    // 0 left, 1 right, 2 middle.
    int button = 0;
    // The position of the pointer in the window, in the same units as Window::GetSize.
    int x = 0;
    int y = 0;
    // Positive if the wheel was turned away from the player.
    int wheel = 0;
};

// Takes the next event from the queue. False if the queue is empty. Main thread only.
bool NextEvent(Event& event);
// Returns as soon as there is an event, or when the time is up. Main thread only.
void WaitForEvent(int milliseconds);
