#pragma once

#include "core/math/vector2.h"

class Gfx;

// The renderer's interface to the scene tree.
class IScene
{
public:
    // Passes all visible drawables to Gfx::QueueDraw. `pointer` is the position of the mouse pointer.
    virtual void Draw(Gfx& gfx, math::vector2 pointer) = 0;
    // Called after the number of pixels per virtual unit has changed.
    virtual void OnViewScaleChanged() = 0;

protected:
    ~IScene() = default;
};
