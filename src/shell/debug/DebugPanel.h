#pragma once

class PanelControl;

// Buttons with which developers jump to a part of the game. Unless a button leads to a menu, it first resets
// the current player's progress. The player then usually gets the map and the doll and, in the chapter
// Mothers, the lighter.
namespace DebugPanel {
// Jumps to a menu, scene or search, depending on the button's name.
void OnJump(PanelControl* control);
// Starts the scene or puzzle after which the button is named. The name has the form "CHAPTER_LOCATION".
void OnStartScene(PanelControl* control);
void OnStartPuzzle(PanelControl* control);
} // namespace DebugPanel
