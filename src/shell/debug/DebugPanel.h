#pragma once

class PanelControl;

// Buttons with which developers can jump to any part of the game. Unless a button leads to a menu, it first
// resets the current player's progress. The player then gets the map and the doll, except in the garden,
// where they can find the doll. In the chapter Mothers, they also get the lighter.
namespace DebugPanel {
// Jumps to a menu, scene or search, depending on the button's name.
void OnJump(PanelControl* control);
// Start the scene or puzzle that the button's name contains. The name has the form "CHAPTER_LOCATION".
void OnStartScene(PanelControl* control);
void OnStartPuzzle(PanelControl* control);
} // namespace DebugPanel
