#pragma once

#include "core/math/vector2.h"

// The mouse pointer, as far as the renderer uses it. Its position is in virtual units.
class IPointer
{
public:
    virtual math::vector2 GetRawPosition() const = 0;
    // A pixel p of the window then has the virtual position (p - offset) * scale.
    virtual void SetRecalculateParams(float scaleX, float scaleY, float offsetX, float offsetY) = 0;
    // Also moves the system's cursor.
    virtual void SetCursorPosition(math::vector2 position) = 0;

protected:
    ~IPointer() = default;
};
