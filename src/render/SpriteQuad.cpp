/*
 * Computes the corner positions, texture coordinates and colours of a quad. All functions rely on
 * the vertex order top left, top right, bottom left, bottom right. The two transforms take the
 * pixel offset from Gfx, so it must exist before they are called.
 */
#include "render/SpriteQuad.h"

#include "render/Gfx.h"

#include <array>

namespace {
std::array<math::vector2, 4> GetCorners(const math::rect& rect, const math::matrix3& matrix)
{
    return {math::vector2(rect.left, rect.top).Transform(matrix),
            math::vector2(rect.right, rect.top).Transform(matrix),
            math::vector2(rect.left, rect.bottom).Transform(matrix),
            math::vector2(rect.right, rect.bottom).Transform(matrix)};
}

// Returns how far the right or bottom side must move, so that the rounded length is as close as possible to
// the true length.
float GetCorrection(float trueLength, float roundedLength, float scale)
{
    // With a scale of 2, a side from 0 to 10.4 is cut to 10. The missing 0.4 units are 0.8 window
    // pixels, so the side moves by one pixel, which is 0.5 units.
    const float missing = (trueLength - roundedLength) * scale;
    return missing >= 0.5f ? 1 / scale : missing <= -0.5f ? -1 / scale : 0.0f;
}
} // namespace

void SpriteQuad::SetUV(float u0, float v0, float u1, float v1)
{
    vertex[0].u = vertex[2].u = u0;
    vertex[1].u = vertex[3].u = u1;
    vertex[0].v = vertex[1].v = v0;
    vertex[2].v = vertex[3].v = v1;
}

void SpriteQuad::SetZ(float z)
{
    for (SpriteVertex& v : vertex)
        v.z = z;
}

void SpriteQuad::SetColor(std::uint32_t color)
{
    for (SpriteVertex& v : vertex)
        v.color = color;
}

void SpriteQuad::SetRectPositions(const math::rect& rect)
{
    // The shift is fixed here and doesn't use the pixel offset of Gfx.
    vertex[0].x = vertex[2].x = rect.left - 0.5f;
    vertex[1].x = vertex[3].x = rect.right - 0.5f;
    vertex[0].y = vertex[1].y = rect.top - 0.5f;
    vertex[2].y = vertex[3].y = rect.bottom - 0.5f;
}

void SpriteQuad::Transform(const math::rect& rect, const math::matrix3& matrix)
{
    const math::vector2 offset = Gfx::Instance().GetPixelOffset();
    const std::array<math::vector2, 4> corners = GetCorners(rect, matrix);
    for (std::size_t i = 0; i < 4; ++i) {
        vertex[i].x = corners[i].x + offset.x;
        vertex[i].y = corners[i].y + offset.y;
    }
}

void SpriteQuad::TransformScaled(const math::rect& rect, const math::matrix3& matrix)
{
    const Gfx& gfx = Gfx::Instance();
    const math::vector2 scale = gfx.GetViewScale();
    const math::vector2 offset = gfx.GetPixelOffset();
    const std::array<math::vector2, 4> corners = GetCorners(rect, matrix);
    for (std::size_t i = 0; i < 4; ++i) {
        // Scale to window pixels, drop the fraction and scale back.
        vertex[i].x = std::trunc(corners[i].x * scale.x) / scale.x + offset.x;
        vertex[i].y = std::trunc(corners[i].y * scale.y) / scale.y + offset.y;
    }
    // Cutting both ends can change the length. The top side is measured, and both right corners
    // move equally to keep the shape.
    const float wider = GetCorrection(corners[1].x - corners[0].x, vertex[1].x - vertex[0].x, scale.x);
    vertex[1].x += wider;
    vertex[3].x += wider;
    const float higher = GetCorrection(corners[2].y - corners[0].y, vertex[2].y - vertex[0].y, scale.y);
    vertex[2].y += higher;
    vertex[3].y += higher;
}
