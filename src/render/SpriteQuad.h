#pragma once

#include "core/math/rect.h"

#include <cstdint>

// One corner of a quad. Its position is in virtual units. The graphics device reads the vertices in this
// memory layout.
struct SpriteVertex {
    float x = 0;
    float y = 0;
    float z = 0.5f;
    std::uint32_t color = 0xFFFFFFFF; // ARGB
    float u = 0;
    float v = 0;
};

// A rectangle to draw, with its position, its colours and its part of a texture.
struct SpriteQuad {
    // The texture number of a quad whose picture file can't be read. Such a quad isn't drawn.
    static constexpr int MISSING = 0;

    // -1 for a rectangle without a texture, in the colours of its corners.
    int texture = -1;
    std::uint32_t blend = 0;
    SpriteVertex vertex[4]; // top left, top right, bottom left, bottom right

    void SetUV(float u0, float v0, float u1, float v1);
    void SetZ(float z); // nothing calls it
    void SetColor(std::uint32_t color);
    // Places the quad at `rect`, without a transform.
    void SetRectPositions(const math::rect& rect);
    void Transform(const math::rect& rect, const math::matrix3& matrix);
    // Like Transform, but aligns the corners to whole pixels of the window. Used for texts.
    void TransformScaled(const math::rect& rect, const math::matrix3& matrix);
};
