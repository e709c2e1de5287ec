#pragma once

class PanelControl;

// Buttons with which developers can jump to any part of the game. Unless a button leads to a menu, it resets
// the current player's progress, and gives them only the items that they would have at that point.
namespace DebugPanel {
// Jumps to the place that a word in the button's name stands for.
void OnJump(PanelControl* control);
// The button is named "CHAPTER_LOCATION".
void OnStartScene(PanelControl* control);
void OnStartPuzzle(PanelControl* control);
} // namespace DebugPanel
