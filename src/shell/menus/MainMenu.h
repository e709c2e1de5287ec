#pragma once

struct advTransition;
class PaneObject;
class PanelControl;

// The main menu: which of its buttons a player gets, and where they lead him.
namespace MainMenu {
// Null while it isn't open.
PaneObject* Find();
// For after a film that was started from it.
advTransition GetWayBack();

void OnCreate(PaneObject* menu);
void OnButton(PanelControl* control);
// Asks a new player for his name; begins the story for one who has none, and else goes on with it.
void Start();

// For developers, until the menu is next updated.
void OfferBonusChapter();
} // namespace MainMenu

// The open menu shows the current player's name, and the buttons that he has earned.
void UpdateMainMenu();

// The player leaves the game for a menu: the levels close, and a replay, or an action that he breaks off,
// leaves no trace. It must come before their panels go.
void ForgetUnfinishedPlay();
// For those who begin in the middle of the story.
void GiveMapAndDoll();
