#pragma once

class PaneObject;
class PanelControl;

// The panels in which players are chosen, named and deleted. Profile keeps the list of players.
namespace PlayerDialog {
// Opens the panel that asks for a name and a difficulty, either for a new player or for the current one. Null
// if the panel doesn't exist.
PaneObject* OpenNameEntry(bool newPlayer);

// Panels call both functions by the name "profile".
void OnCreate(PaneObject* panel);
void OnButton(PanelControl* control);

// Shows the current player's name. A '%' in the name isn't read as the start of a tag. Without a player, the
// label is empty.
void ShowCurrentName(const PaneObject& panel, const char* label);
} // namespace PlayerDialog

// Updates the buttons that delete a player or add a new one. `list` is the panel with the list of players.
void RefreshPlayerDialog(const PaneObject* list);
