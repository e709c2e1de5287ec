#pragma once

class PaneObject;
class PanelControl;

// Lets the player choose one of the three difficulties. Each has a check box "cb_*" and a label "mode_*".
namespace DifficultyDialog {
// Returns the player's difficulty, from 1 to 3. If the profile contains another value, corrects it.
int GetValidDifficulty();

// Panels call both functions by the name "game_mode". Only the button "btn_ok" changes the difficulty.
void OnCreate(PaneObject* panel);
void OnButton(PanelControl* control);
} // namespace DifficultyDialog
