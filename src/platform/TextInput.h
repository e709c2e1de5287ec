#pragma once

// Switches text input on or off. While text input is on, typed characters create events, and the on-screen
// keyboard is shown if the desktop has one. To show a keyboard that the player has closed, call this function
// with true again.
void SetTextInput(bool on);
