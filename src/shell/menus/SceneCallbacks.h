#pragma once

class PaneObject;
class PanelControl;

// The functions that panels over a running level call by name. Functions that use the current level do
// nothing if there is no level, or if it has the wrong class.
namespace SceneCallbacks {
// Opens or closes the map. The bar's drawer is hidden while the map is open. The first two chapters have no
// map.
void ToggleMap(PanelControl* control);
void CloseMap(PanelControl* control);
void OnMapZone(PanelControl* control);
void OnMapButton(PanelControl* control);

void OpenDiary(PanelControl* control);
void CloseZoom(PanelControl* control);
void SkipSearchTutorial(PanelControl* control);
// Passes the player's answer to the scene. "button_ok" means yes, any other button no.
void OnAnswer(PanelControl* control);

// Fade the bar out while a character speaks, and in again afterwards.
void OnDialogBegin(PaneObject* dialog);
void OnDialogEnd(PaneObject* dialog);
} // namespace SceneCallbacks
