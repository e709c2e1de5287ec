#pragma once

class PaneObject;
class PanelControl;

// The choice between the three difficulties: a check box "cb_*" and a label "mode_*" for each.
namespace DifficultyDialog {
// The player's, from 1 to 3. Whatever else his file holds is put right.
int GetValidDifficulty();

// The two callbacks "game_mode". Only "btn_ok" changes the difficulty.
void OnCreate(PaneObject* panel);
void OnButton(PanelControl* control);
} // namespace DifficultyDialog
