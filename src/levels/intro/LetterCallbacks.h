#pragma once

class PanelControl;

// The panels between the open door and the drive to Dusk Hollow: the postman's receipt "EnterName", the
// letter, and the click that goes on. Documents name these steps "enter_name" and "movie_continue".

// The receipt is signed, and the letter takes the place of all that is open: the scene dies in this call.
void OnEnterName(PanelControl* button);
