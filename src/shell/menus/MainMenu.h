#pragma once

struct advTransition;
class PaneObject;
class PanelControl;

// The main menu: which buttons the player sees, and what each button opens.
namespace MainMenu {
// Returns the menu's panel, or null if it isn't open.
PaneObject* Find();
// Returns the transition that leads back to the main menu after a film.
advTransition GetReturnTransition();

void OnCreate(PaneObject* menu);
void OnButton(PanelControl* control);
// Asks a new player for their name. For other players, starts or continues the story, or shows that it is
// finished.
void Start();

// Shows the button of the bonus chapter, until the menu is next updated. For developers.
void OfferBonusChapter();
} // namespace MainMenu

// Updates the player's name and the available buttons, if the menu is open.
void UpdateMainMenu();

// Ends the levels when the player leaves the game for a menu, or quits. Discards the progress of a replay,
// and of an action that isn't finished. Call this before the levels' panels close.
void DiscardUnfinishedPlay();
// Gives the map and the doll to players who start in the middle of the story.
void GiveMapAndDoll();
