#pragma once

class PaneObject;
class PanelControl;

// What the panels of the bonus section call by name.
namespace BonusCallbacks {
// On a page, only what the player has seen, found or won can be chosen.
void OnCollectionPage(PaneObject* page);
void OnReplayPage(PaneObject* page);

// The pause leads out of a replay to where that was chosen, and else to the main menu.
void OnPause(PaneObject* pause);

// The button's name says what krBonusMaterials does.
void OnButton(PanelControl* control);
// The button is named "CHAPTER_LOCATION".
void OnReplaySearch(PanelControl* control);
void OnReplayPuzzle(PanelControl* control);
} // namespace BonusCallbacks
