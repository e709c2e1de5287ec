#pragma once

class PaneObject;
class PanelControl;

// The panel that sets volumes, brightness, full screen, the kind of cursor and the difficulty, and leads to
// the credits, the figurines and the achievements.
namespace OptionsPanel {
// Lets the controls show what is set now.
void OnCreate(PaneObject* panel);
void OnAction(PanelControl* control);
} // namespace OptionsPanel
