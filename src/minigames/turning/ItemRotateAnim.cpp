/*
 * Sets a node's angle with a quadratic ease-in.
 */
#include "minigames/turning/ItemRotateAnim.h"

#include "scene/TransformNode.h"

#include <numbers>

void ItemRotateAnim::Apply(float progress, TransformNode* node)
{
    constexpr float fullTurn = 2 * std::numbers::pi_v<float>;
    float angle = std::lerp(m_from, m_to, progress * progress);
    // For example, a turn from 270 to 360 degrees ends at 0.
    if (progress >= 1 && std::abs(angle) > 0.75f * fullTurn)
        angle -= std::copysign(fullTurn, angle);
    node->SetRotation(angle);
}
