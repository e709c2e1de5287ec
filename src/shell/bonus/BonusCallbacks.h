#pragma once

class PaneObject;
class PanelControl;

// The functions for the bonus section and its replays that panels call by name.
namespace BonusCallbacks {
// Disables the buttons of films, collectibles, searches and puzzles that the player hasn't unlocked yet.
void OnCollectionPage(PaneObject* page);
void OnReplayPage(PaneObject* page);

// Shows one of two buttons in the pause panel: in a replay, the button that leads back to the bonus section,
// otherwise the button that leads to the main menu.
void OnPause(PaneObject* pause);

// Performs the action that belongs to the button's name, for example opens a part of the bonus section.
void OnButton(PanelControl* control);
// Starts the search or puzzle after which the button is named. The name has the form "CHAPTER_LOCATION".
void OnReplaySearch(PanelControl* control);
void OnReplayPuzzle(PanelControl* control);
} // namespace BonusCallbacks
