// Draws areas for debugging: the outline of a rectangle or polygon, and a cross for a circle.

#include "core/math/PointSet.h"
#include "render/Gfx.h"

void math::rect::Draw(std::uint32_t color) const
{
    Gfx& gfx = Gfx::Instance();
    gfx.AddLine({left, top}, {right, top}, color);
    gfx.AddLine({left, bottom}, {right, bottom}, color);
    gfx.AddLine({left, top}, {left, bottom}, color);
    gfx.AddLine({right, top}, {right, bottom}, color);
}

void math::PointSet::Draw(std::uint32_t color) const
{
    Gfx& gfx = Gfx::Instance();
    if (IsCircle()) {
        gfx.DrawCross(GetWorldPoint(0), color, static_cast<int>(2 * GetPoint(1).Length()));
        return;
    }
    for (int i = 0; i < GetCount(); ++i)
        gfx.AddLine(GetWorldPoint(i), GetWorldPoint((i + 1) % GetCount()), color);
}
