#pragma once

class PaneObject;
class PanelControl;

// The panels in which players are chosen, named and deleted. The list itself is the profile's.
namespace PlayerDialog {
// The panel that asks for a name and a difficulty: for one more player, or for the current one. Null without
// it.
PaneObject* OpenNameEntry(bool newPlayer);

// The two callbacks "profile".
void OnCreate(PaneObject* panel);
void OnButton(PanelControl* control);

// As it was typed; no text without a player.
void ShowCurrentName(const PaneObject& panel, const char* label);
} // namespace PlayerDialog

// Which of the list's players can be deleted, and whether there is room for another.
void RefreshPlayerDialog(const PaneObject* list);
