#pragma once

class PaneObject;
class PanelControl;

// The functions that the panels of the bonus section call by name.
namespace BonusCallbacks {
// Disable the buttons of films, collectibles, searches and puzzles that the player hasn't unlocked yet.
void OnCollectionPage(PaneObject* page);
void OnReplayPage(PaneObject* page);

// Shows the button that leaves the scene or puzzle: a replay returns to the bonus section, the story to the
// main menu.
void OnPause(PaneObject* pause);

// Performs the action for the button's name, such as opening a book.
void OnButton(PanelControl* control);
// Start the search or puzzle that the button's name contains. The name has the form "CHAPTER_LOCATION".
void OnReplaySearch(PanelControl* control);
void OnReplayPuzzle(PanelControl* control);
} // namespace BonusCallbacks
