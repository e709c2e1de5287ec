#pragma once

class Functors;

// The functions that panels and buttons call by the names in the game's data.
namespace UiCallbackTable {
// Registers the shell's callbacks, then those of all RegisterUiCallbacks objects.
void Register();
} // namespace UiCallbackTable

// Registers callbacks for the panels of a scene or puzzle. Define an object of this type in its .cpp file:
//
//     const RegisterUiCallbacks callbacks([](Functors& functors) { functors.AddAction("knock", OnKnock); });
struct RegisterUiCallbacks {
    explicit RegisterUiCallbacks(void (*add)(Functors&));
};
