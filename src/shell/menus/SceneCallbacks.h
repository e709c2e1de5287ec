#pragma once

class PaneObject;
class PanelControl;

// Functions that panels call by name while a level is running. A function that needs a scene does nothing if
// the current level isn't a scene.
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

// OnDialogBegin fades the bar out while a character speaks, and OnDialogEnd fades it in again.
void OnDialogBegin(PaneObject* dialog);
void OnDialogEnd(PaneObject* dialog);
} // namespace SceneCallbacks
