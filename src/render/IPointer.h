#pragma once

#include "core/math/vector2.h"

// The pointer, as far as the renderer deals with it: what is drawn follows it, and it counts in virtual
// units.
class IPointer
{
public:
    virtual math::vector2 GetRawPosition() const = 0;
    // A pixel p of the window is the virtual position (p - offset) * scale.
    virtual void SetRecalculateParams(float scaleX, float scaleY, float offsetX, float offsetY) = 0;
    // Moves the pointer of the desktop, too.
    virtual void SetCursorPosition(math::vector2 position) = 0;

protected:
    ~IPointer() = default;
};
