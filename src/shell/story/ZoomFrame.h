#pragma once

#include "core/math/rect.h"

class GameLevel;
class Model;
class PaneObject;

// Functions for all close-ups, both those that are levels and those inside a search. FitAboveNarrowBar is
// also for scenes and puzzles that aren't close-ups.
namespace ZoomFrame {
// Seconds that a close-up takes to grow or shrink.
inline constexpr float ZOOM_TIME = 0.2f;

// Returns the panel's picture, the model "bg_background". Null if there is no picture or no panel.
Model* FindBackground(const PaneObject* panel);
// Returns the area of the picture in the panel's coordinates.
math::rect GetPicture(const Model& background);
// Returns the position that the panel's attributes ZoomPositionX and ZoomPositionY give.
math::vector2 GetPosition(const PaneObject& panel);

void Build(const Model& background, float heightReduction);
// Opens a panel with a close button, which is destroyed together with `parent`. Null if the data has no such
// panel.
PaneObject* OpenCloseButtonPanel(PaneObject& parent);
// Lets a close-up that is a level shrink into the spot from which it grew, then calls its Close(false) again.
void ShrinkAndClose(GameLevel& closeUp);

// On a narrow screen, the bar is always visible: squeezes the level's picture into the space above it.
void FitAboveNarrowBar(const GameLevel& level);
} // namespace ZoomFrame
