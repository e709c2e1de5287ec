#pragma once

// Switches text input on or off. Events of typed characters are only created while it is on. If the desktop
// has an on-screen keyboard, it is shown during that time. Calling the function with true again shows a
// keyboard that the player has closed.
void SetTextInput(bool on);
