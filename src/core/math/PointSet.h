#pragma once

#include "core/math/rect.h"

#include <vector>

namespace math {
// The shape of a clickable zone: a convex polygon or a circle. The points of a polygon run clockwise on the
// screen. A circle has two points: the centre, and the radius as a vector.
class PointSet
{
public:
    void Allocate(int count);
    void SetPoint(int index, vector2 point) { m_local[static_cast<size_t>(index)] = point; }
    vector2 GetPoint(int index) const { return m_local[static_cast<size_t>(index)]; }
    int GetCount() const { return static_cast<int>(m_local.size()); }
    bool IsCircle() const { return m_local.size() == 2; }

    // Reverses the points of a polygon if they run anticlockwise. Call this for points from the data.
    void MakeClockwise();
    // Ignores dents of less than one unit. If a zone isn't convex, only a part of it can be hit.
    bool IsConvex() const;

    // Places the zone in the world. The functions below use the position from the last call.
    void Transform(const matrix3& m);
    vector2 GetWorldPoint(int index) const { return m_world[static_cast<size_t>(index)]; }

    bool Contains(vector2 point) const;
    bool IntersectsRect(const rect& r) const;
    bool IntersectsCircle(vector2 centre, float radius) const;
    bool Intersects(const PointSet& other) const;

    void Draw(std::uint32_t color) const;

private:
    // An edge of the polygon, in world coordinates. For a point p on the inner side, normal * p + offset is
    // at least 0.
    struct Edge {
        vector2 normal;
        float offset = 0;
        float Distance(vector2 p) const { return normal.Dot(p) + offset; }
    };
    std::vector<vector2> m_local;
    std::vector<vector2> m_world;
    std::vector<Edge> m_edges;
};

bool CirclesOverlap(vector2 centre1, float radius1, vector2 centre2, float radius2);
} // namespace math
