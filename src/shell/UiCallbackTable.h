#pragma once

class Functors;

// What the panels and buttons of the game's data call by name.
namespace UiCallbackTable {
// The shell's own callbacks, then those of all RegisterUiCallbacks.
void Register();
} // namespace UiCallbackTable

// For a scene or puzzle whose panels have callbacks of their own, in its file:
//
//     const RegisterUiCallbacks callbacks([](Functors& functors) { functors.AddAction("knock", OnKnock); });
struct RegisterUiCallbacks {
    explicit RegisterUiCallbacks(void (*add)(Functors&));
};
