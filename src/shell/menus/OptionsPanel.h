#pragma once

class PaneObject;
class PanelControl;

// The options panel, in which the player changes settings such as the volumes, the brightness and the
// difficulty. It also opens the credits, the figurines and the achievements.
namespace OptionsPanel {
// Sets the controls to the current settings.
void OnCreate(PaneObject* panel);
void OnAction(PanelControl* control);
} // namespace OptionsPanel
