#pragma once

class PaneObject;
class PanelControl;

// The panel that sets volumes, brightness, full screen and the kind of cursor.
namespace OptionsPanel {
// Its controls show what is.
void OnCreate(PaneObject* panel);
void OnAction(PanelControl* control);
} // namespace OptionsPanel
