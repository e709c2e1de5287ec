#pragma once

#include "core/math/vector2.h"

// The mouse pointer, as far as the renderer uses it. Its position is in virtual units.
class IPointer
{
public:
    virtual math::vector2 GetRawPosition() const = 0;
    // Sets how a point p of the window is converted to virtual units: (p - offset) * scale.
    virtual void SetRecalculateParams(float scaleX, float scaleY, float offsetX, float offsetY) = 0;
    // Moves the pointer and the system's cursor to this position.
    virtual void SetCursorPosition(math::vector2 position) = 0;

protected:
    ~IPointer() = default;
};
