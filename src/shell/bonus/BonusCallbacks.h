#pragma once

class PaneObject;
class PanelControl;

// The functions that the panels of the bonus section call by name.
namespace BonusCallbacks {
// These two disable the buttons of everything that the player hasn't seen, found or won yet.
void OnCollectionPage(PaneObject* page);
void OnReplayPage(PaneObject* page);

// Shows the button that leaves the scene or puzzle: a replay returns to the bonus section, the story to the
// main menu.
void OnPause(PaneObject* pause);

// Calls the function of krBonusMaterials that belongs to the button's name.
void OnButton(PanelControl* control);
// The button is named "CHAPTER_LOCATION".
void OnReplaySearch(PanelControl* control);
void OnReplayPuzzle(PanelControl* control);
} // namespace BonusCallbacks
