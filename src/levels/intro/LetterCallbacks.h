#pragma once

class PanelControl;

// The panels between the open door and the drive to Dusk Hollow. The player signs the postman's receipt (the
// button's action "enter_name"), reads the letter, and clicks to continue (the action "movie_continue").

// Opens the letter once the player has signed the receipt. The letter replaces all open panels, so the
// current scene is destroyed during this call.
void OnEnterName(PanelControl* button);
