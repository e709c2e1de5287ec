/*
 * Tests clickable zones against points, rectangles, circles and each other. The points are first
 * stored in local coordinates; Transform then derives the world points and the edges that the hit
 * tests read, so it must run again after a point changes. Polygon tests check on which side of
 * each edge something lies. A circle has no edges and is handled separately in each test.
 */
#include "core/math/PointSet.h"

#include <algorithm>

namespace math {
void PointSet::Allocate(int count)
{
    m_local.assign(static_cast<std::size_t>(count), {});
    m_world = m_local;
    m_edges.assign(IsCircle() ? 0 : m_local.size(), {});
}

void PointSet::MakeClockwise()
{
    float area = 0;
    for (std::size_t i = 0; i < m_local.size(); ++i) {
        const vector2 from = m_local[i];
        const vector2 to = m_local[(i + 1) % m_local.size()];
        // The sum is twice the signed area. With y pointing down, it is positive for clockwise
        // points: (0,0), (1,0), (1,1) gives 1.
        area += from.x * to.y - to.x * from.y;
    }
    if (area < 0 && !IsCircle())
        std::reverse(m_local.begin(), m_local.end());
}

bool PointSet::IsConvex() const
{
    // Transform a copy, so that the zone keeps its own place in the world.
    PointSet placed = *this;
    placed.Transform({});
    return std::all_of(placed.m_edges.begin(), placed.m_edges.end(), [&](const Edge& edge) {
        return std::all_of(m_local.begin(), m_local.end(),
                           [&](vector2 point) { return edge.Distance(point) > -1; });
    });
}

void PointSet::Transform(const matrix3& m)
{
    if (IsCircle()) {
        // Only the centre moves. The tests take the radius from m_local, so scaling the transform
        // doesn't change it.
        m_world[0] = m_local[0].Transform(m);
        return;
    }
    std::transform(m_local.begin(), m_local.end(), m_world.begin(),
                   [&](vector2 p) { return p.Transform(m); });

    // If the transform mirrors the zone, its points run anticlockwise, and the normals must be reversed.
    const float side = m.Determinant2() < 0 ? -1.0f : 1.0f;
    for (std::size_t i = 0; i < m_world.size(); ++i) {
        const vector2 from = m_world[i];
        const vector2 to = m_world[(i + 1) % m_world.size()];
        // The normal points inwards. The edge from (0,0) to (10,0) gets the normal (0,1), so the
        // point (5,3) has the distance 3.
        vector2 normal = side * vector2(from.y - to.y, to.x - from.x);
        normal.Normalize();
        m_edges[i] = {normal, -normal.Dot(from)};
    }
}

bool PointSet::Contains(vector2 point) const
{
    // A point exactly on the border is outside a circle, but inside a polygon.
    if (IsCircle())
        return (point - m_world[0]).LengthSquared() < m_local[1].LengthSquared();
    return std::none_of(m_edges.begin(), m_edges.end(),
                        [&](const Edge& edge) { return edge.Distance(point) < 0; });
}

bool PointSet::IntersectsRect(const rect& r) const
{
    if (IsCircle())
        return r.IntersectsCircle(m_world[0], m_local[1].Length());

    const vector2 corners[] = {{r.left, r.top}, {r.right, r.top}, {r.left, r.bottom}, {r.right, r.bottom}};
    for (const Edge& edge : m_edges) {
        // If all corners are outside the same edge, that edge separates the rectangle from the
        // zone.
        if (std::all_of(std::begin(corners), std::end(corners),
                        [&](vector2 corner) { return edge.Distance(corner) < 0; }))
            return false;
    }
    // No edge may separate them even though they are apart, for example near a sharp corner.
    // Comparing the bounding box covers the rectangle's own sides.
    rect box;
    box.SetEmpty();
    for (const vector2 point : m_world)
        box.AddPoint(point);
    return box.Intersects(r);
}

bool PointSet::IntersectsCircle(vector2 centre, float radius) const
{
    if (IsCircle())
        return CirclesOverlap(m_world[0], m_local[1].Length(), centre, radius);

    bool outside = false;
    bool touched = false;
    for (std::size_t i = 0; i < m_edges.size(); ++i) {
        const Edge& edge = m_edges[i];
        if (edge.Distance(centre) >= 0)
            continue;
        // Move from the centre towards the edge by the radius. If even that point is outside, the
        // circle can't reach the zone.
        if (edge.Distance(centre + radius * edge.normal) < 0)
            return false;
        outside = true;

        const vector2 from = m_world[i];
        const vector2 to = m_world[(i + 1) % m_world.size()];
        const float along = (centre - from).Dot(to - from);
        const float reach = radius * radius;
        // The circle reaches the edge's line, but it must also touch the edge itself: either the
        // centre lies beside the edge, or an end is within the radius. For the edge from (0,0) to
        // (10,0) and the centre (12,-1), `along` is 120 and the limit is 100, so the end (10,0)
        // decides.
        touched = touched || (along >= 0 && along <= (to - from).LengthSquared()) ||
                  (centre - from).LengthSquared() < reach || (centre - to).LengthSquared() < reach;
    }
    // If the centre is outside no edge, it lies in the polygon, and they intersect at any radius.
    return touched || !outside;
}

bool PointSet::Intersects(const PointSet& other) const
{
    if (IsCircle())
        return other.IntersectsCircle(m_world[0], m_local[1].Length());
    // Swap the two. The other zone is a circle, so the call ends in the branch above.
    if (other.IsCircle())
        return other.Intersects(*this);

    // Zones that only touch count as apart, because a distance of 0 isn't enough.
    const auto isApart = [](const PointSet& a, const PointSet& b) {
        return std::any_of(a.m_edges.begin(), a.m_edges.end(), [&](const Edge& edge) {
            return std::none_of(b.m_world.begin(), b.m_world.end(),
                                [&](vector2 point) { return edge.Distance(point) > 0; });
        });
    };
    // Check the edges of both, because the separating edge may belong to either polygon.
    return !isApart(*this, other) && !isApart(other, *this);
}

bool CirclesOverlap(vector2 centre1, float radius1, vector2 centre2, float radius2)
{
    const float reach = radius1 + radius2;
    return (centre1 - centre2).LengthSquared() < reach * reach;
}
} // namespace math
