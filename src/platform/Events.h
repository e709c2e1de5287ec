#pragma once

// What the desktop tells the window.
struct Event {
    enum class Type {
        Close,
        FocusGained,
        FocusLost,
        Minimized,
        Restored,
        Redraw,
        SizeChanged, // in pixels, to x and y
        DisplayTurned,
        KeyDown,
        KeyUp,
        Character,
        PointerMoved,
        ButtonDown,
        ButtonUp,
        DoubleClick, // in place of the second press
        Wheel,
        PointerLeft,
    };

    Type type;
    // The numbers that the data uses: 8 Backspace, 13 Enter, 27 Escape, 32 space, 35 End, 36 Home, 37 to 40
    // the arrows, 46 Delete, '0' to '9', 'A' to 'Z', 112 to 123 F1 to F12.
    int key = 0;
    // The left Alt key is held; for Enter either one, since the right one only helps to type other keys.
    bool alt = false;
    // One UTF-16 unit of typed text.
    char16_t character = 0;
    // 0 left, 1 right, 2 middle.
    int button = 0;
    // The pointer in the window, in pixels.
    int x = 0;
    int y = 0;
    // Above 0 away from the player.
    int wheel = 0;
};

// Takes the next waiting event; false when there is none. Main thread only.
bool NextEvent(Event& event);
// Returns as soon as an event waits, and after this time in any case. Main thread only.
void WaitForEvent(int milliseconds);
