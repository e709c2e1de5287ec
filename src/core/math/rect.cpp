/*
 * Grows, tests, moves and transforms rectangles. Set sorts the bounds, so only SetEmpty's reversed
 * bounds mark an empty rectangle; functions that build a new one from corners have to check for
 * that first.
 */
#include "core/math/rect.h"

#include <algorithm>
#include <utility>

namespace math {
void rect::Set(float x1, float y1, float x2, float y2)
{
    left = x1;
    top = y1;
    right = x2;
    bottom = y2;
    Normalize();
}

void rect::SetEmpty()
{
    // Reversed and huge, so that the min and max in AddPoint take all four bounds from the first
    // point.
    left = top = 1e37f;
    right = bottom = -1e37f;
}

void rect::AddPoint(float x, float y)
{
    left = std::min(left, x);
    top = std::min(top, y);
    right = std::max(right, x);
    bottom = std::max(bottom, y);
}

void rect::AddRect(const rect& r)
{
    // The corners of an empty rectangle would stretch this one to 1e37 on all sides.
    if (r.IsEmpty())
        return;
    AddPoint(r.GetMin());
    AddPoint(r.GetMax());
}

bool rect::Intersects(const rect& r) const
{
    // The overlap runs from the larger minimum to the smaller maximum. Sharing an edge is enough:
    // 0 to 10 and 10 to 20 intersect.
    return std::max(left, r.left) <= std::min(right, r.right) &&
           std::max(top, r.top) <= std::min(bottom, r.bottom);
}

bool rect::IntersectsCircle(vector2 centre, float radius) const
{
    if (left > centre.x + radius || right < centre.x - radius)
        return false;
    if (top <= centre.y && centre.y <= bottom)
        return true;
    if (top > centre.y + radius || bottom < centre.y - radius)
        return false;
    if (left <= centre.x && centre.x <= right)
        return true;
    // The centre is now diagonally outside, so the nearest point of the rectangle is a corner.
    const vector2 corner(centre.x < left ? left : right, centre.y < top ? top : bottom);
    return (centre - corner).LengthSquared() < radius * radius;
}

void rect::Offset(vector2 v)
{
    *this = Translated(v);
}

rect rect::Translated(vector2 v) const
{
    // The constructor would sort the bounds of an empty rectangle and make it enormous.
    return IsEmpty() ? *this : rect(GetMin() + v, GetMax() + v);
}

void rect::Normalize()
{
    if (left > right)
        std::swap(left, right);
    if (top > bottom)
        std::swap(top, bottom);
}

rect rect::Transform(const matrix3& m) const
{
    if (IsEmpty())
        return *this;
    rect box;
    // A default rectangle contains the origin, which would otherwise become part of the box.
    box.SetEmpty();
    for (const vector2 corner :
         {vector2(left, top), vector2(right, top), vector2(left, bottom), vector2(right, bottom)})
        box.AddPoint(corner.Transform(m));
    return box;
}
} // namespace math
