#pragma once

#include "core/math/vector2.h"

class Gfx;

// What the renderer draws.
class IScene
{
public:
    // Queues everything that is visible; the pointer stands at this place.
    virtual void Draw(Gfx& gfx, math::vector2 pointer) = 0;
    // A virtual unit has another number of pixels now.
    virtual void OnViewScaleChanged() = 0;

protected:
    ~IScene() = default;
};
