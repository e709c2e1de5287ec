#pragma once

#include "core/math/vector2.h"

#include <vector>

class IAnimation;
class TransformNode;

// The way along which an animation moves a node, from progress 0 to 1, taken down once as a chain of points.
class Track
{
public:
    // A straight one.
    Track(math::vector2 from, math::vector2 to) : m_points{from, to} {}
    // The animation is tried out on the node, which keeps its place.
    Track(IAnimation& animation, TransformNode& node);

    math::vector2 GetPoint(float progress) const;
    // The progress at which the way comes nearest to the point.
    float FindNearest(math::vector2 point) const;

private:
    std::vector<math::vector2> m_points;
};
