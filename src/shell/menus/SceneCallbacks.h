#pragma once

class PaneObject;
class PanelControl;

// What the panels over a running level call by name. Without a level, or with one of another kind, nothing
// happens.
namespace SceneCallbacks {
// The bar makes way while the map is open. The first two chapters have none.
void ToggleMap(PanelControl* control);
void CloseMap(PanelControl* control);
void OnMapZone(PanelControl* control);
void OnMapButton(PanelControl* control);

void OpenDiary(PanelControl* control);
void CloseZoom(PanelControl* control);
void SkipSearchTutorial(PanelControl* control);
// "button_ok" says yes, any other no.
void OnAnswer(PanelControl* control);

// The bar makes way for somebody's words, too.
void OnDialogBegin(PaneObject* dialog);
void OnDialogEnd(PaneObject* dialog);
} // namespace SceneCallbacks
