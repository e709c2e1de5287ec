#pragma once

class PanelControl;

// The developers' ways into the middle of the game. All but those to the menu take the current player there
// with what the story has given by then, and nothing else.
namespace DebugPanel {
// By a word in the button's name.
void OnJump(PanelControl* control);
// The button is named "CHAPTER_LOCATION".
void OnStartScene(PanelControl* control);
void OnStartPuzzle(PanelControl* control);
} // namespace DebugPanel
