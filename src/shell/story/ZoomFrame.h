#pragma once

#include "core/math/rect.h"

class Model;
class PaneObject;

// What all close-ups have in common, those that are levels and those inside a search.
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
} // namespace ZoomFrame
