#pragma once

class PaneObject;
class PanelControl;

// The main menu: which of its buttons a player gets, and where they lead him.
namespace MainMenu {
// Null while it isn't open.
PaneObject* Find();

// Whatever the player has left half done is forgotten here.
void OnCreate(PaneObject* menu);
void OnButton(PanelControl* control);
// Asks a new player for his name; begins the story for one who has none, and else goes on with it.
void Start();
} // namespace MainMenu

// The open menu shows the current player's name, and the buttons that he has earned.
void UpdateMainMenu();
