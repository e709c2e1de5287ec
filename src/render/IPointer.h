#pragma once

#include "core/math/vector2.h"

// The renderer's interface to the mouse pointer. The pointer's position is in virtual units.
class IPointer
{
public:
    virtual math::vector2 GetRawPosition() const = 0;
    // Sets how a point of the window is converted to virtual units: (point - offset) * scale.
    virtual void SetRecalculateParams(float scaleX, float scaleY, float offsetX, float offsetY) = 0;
    // Moves the pointer and the system's cursor to this position.
    virtual void SetCursorPosition(math::vector2 position) = 0;

protected:
    ~IPointer() = default;
};
