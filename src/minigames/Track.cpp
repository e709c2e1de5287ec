#include "minigames/Track.h"

#include "anim/IAnimation.h"
#include "scene/TransformNode.h"

#include <algorithm>
#include <limits>

Track::Track(IAnimation& animation, TransformNode& node)
{
    // Store the path as 240 straight lines. If an animation has its keys at halves, thirds, fifths or
    // sixteenths of its time, a line ends at each key, so corners stay exact.
    constexpr int links = 240;
    const math::vector2 place = node.GetPosition();
    for (int i = 0; i <= links; ++i) {
        animation.Apply(static_cast<float>(i) / links, &node);
        m_points.push_back(node.GetPosition());
    }
    node.SetPosition(place);
}

math::vector2 Track::GetPoint(float progress) const
{
    const float along = std::clamp(progress, 0.0f, 1.0f) * static_cast<float>(m_points.size() - 1);
    const std::size_t link = std::min(static_cast<std::size_t>(along), m_points.size() - 2);
    return m_points[link] + (m_points[link + 1] - m_points[link]) * (along - static_cast<float>(link));
}

float Track::FindNearest(math::vector2 point) const
{
    float nearest = 0;
    float shortest = std::numeric_limits<float>::max();
    for (std::size_t link = 0; link + 1 < m_points.size(); ++link) {
        const math::vector2 way = m_points[link + 1] - m_points[link];
        const math::vector2 offset = point - m_points[link];
        const float length = way.LengthSquared();
        const float part = length > 0 ? std::clamp(offset.Dot(way) / length, 0.0f, 1.0f) : 0;
        if (const float distance = (offset - way * part).LengthSquared(); distance < shortest) {
            shortest = distance;
            nearest = static_cast<float>(link) + part;
        }
    }
    return nearest / static_cast<float>(m_points.size() - 1);
}
