#pragma once

#include "core/math/rect.h"

#include <cstdint>

// One corner of what is drawn, in virtual units. The graphics device takes it as it stands.
struct SpriteVertex {
    float x = 0;
    float y = 0;
    float z = 0.5f;
    std::uint32_t color = 0xFFFFFFFF; // ARGB
    float u = 0;
    float v = 0;
};

// The unit of drawing: a rectangle of a texture, placed and coloured.
struct SpriteQuad {
    // In place of a texture whose file can't be read: nothing is drawn.
    static constexpr int MISSING = 0;

    // -1 for a plain box in the colours of the corners.
    int texture = -1;
    std::uint32_t blend = 0;
    SpriteVertex vertex[4]; // top left, top right, bottom left, bottom right

    void SetUV(float u0, float v0, float u1, float v1);
    void SetZ(float z); // nothing calls it
    void SetColor(std::uint32_t color);
    // The corners of the rectangle as they are.
    void SetRectPositions(const math::rect& rect);
    void Transform(const math::rect& rect, const math::matrix3& matrix);
    // On whole pixels of the window, for texts.
    void TransformScaled(const math::rect& rect, const math::matrix3& matrix);
};
