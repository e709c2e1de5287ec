#pragma once

#include "core/math/vector2.h"

#include <vector>

class IAnimation;
class TransformNode;

// A path along which a piece can move, stored as a chain of points. The progress on the path runs from 0 at
// its start to 1 at its end.
class Track
{
public:
    // Creates a straight track.
    Track(math::vector2 from, math::vector2 to) : m_points{from, to} {}
    // Applies the animation to the node to record the path, and then restores the node's position.
    Track(IAnimation& animation, TransformNode& node);

    math::vector2 GetPoint(float progress) const;
    // Returns the progress at which the path comes nearest to the point.
    float FindNearest(math::vector2 point) const;

private:
    std::vector<math::vector2> m_points;
};
