#pragma once

#include "core/math/rect.h"

class GameLevel;
class Model;
class PaneObject;

// What all close-ups have in common, those that are levels and those inside a search; and what scenes and
// puzzles have, whether they are close-ups or not: the fit to a narrow screen.
namespace ZoomFrame {
// Seconds in which one grows or shrinks.
inline constexpr float ZOOM_TIME = 0.2f;

// Its picture, "bg_background"; null without one, and without a panel.
Model* FindBackground(const PaneObject* panel);
// In the frame of the panel.
math::rect GetPicture(const Model& background);
// Where its attributes want it.
math::vector2 GetPosition(const PaneObject& panel);

void Build(const Model& background, float lessHeight);
// A close button of its own, which dies with this panel. Null when the data has none.
PaneObject* OpenOverlay(PaneObject& parent);
// A level shrinks into the spot out of which it has grown, and then its Close(false) comes once more.
void ShrinkAndClose(GameLevel& closeUp);

// The bar of a narrow screen never slides away: the picture is pressed together above it.
void FitAboveNarrowBar(const GameLevel& level);
} // namespace ZoomFrame
