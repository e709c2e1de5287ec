#pragma once

class Functors;

// Registers functions that panels and buttons in the game's data can call by name.
namespace UiCallbackTable {
// Registers the shell's callbacks, then those of all RegisterUiCallbacks objects.
void Register();
} // namespace UiCallbackTable

// Registers callbacks for the panels of a scene or puzzle. Define an object of this type in the .cpp file of
// that scene or puzzle:
//
//     const RegisterUiCallbacks callbacks([](Functors& functors) { functors.AddAction("knock", OnKnock); });
struct RegisterUiCallbacks {
    explicit RegisterUiCallbacks(void (*add)(Functors&));
};
