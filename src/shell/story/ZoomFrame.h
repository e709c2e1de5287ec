#pragma once

#include "core/math/rect.h"

class GameLevel;
class Model;
class PaneObject;

// Functions for close-ups. A close-up is a level of its own or, inside a search, only a panel.
// FitAboveNarrowBar is also for scenes and puzzles that aren't close-ups.
namespace ZoomFrame {
// Seconds that a close-up takes to grow or shrink.
inline constexpr float ZOOM_TIME = 0.2f;

// Returns the panel's picture, the model "bg_background". Null if there is no picture or no panel.
Model* FindBackground(const PaneObject* panel);
// Returns the area of the picture in the panel's coordinates.
math::rect GetPicture(const Model& background);
// Returns the position from the panel's attributes "ZoomPositionX" and "ZoomPositionY".
math::vector2 GetPosition(const PaneObject& panel);

void Build(const Model& background, float heightReduction);
// Opens a panel with a close button. The panel is destroyed together with `parent`. Null if the data has no
// such panel.
PaneObject* OpenCloseButtonPanel(PaneObject& parent);
// Lets a close-up shrink into the spot from which it grew, then calls its Close. Close may itself call this
// function to start the shrinking. In that case, the second call of Close must really close the level.
// Otherwise, the two functions would call each other forever.
void ShrinkAndClose(GameLevel& closeUp);

// Squeezes the level's picture into the space above the bar, which is always visible on a narrow screen. Does
// nothing on a wide screen.
void FitAboveNarrowBar(const GameLevel& level);
} // namespace ZoomFrame
