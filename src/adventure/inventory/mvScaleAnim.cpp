/*
 * Computes a node's scale from the progress of its flight, using a curve borrowed from another
 * animation.
 */
#include "adventure/inventory/mvScaleAnim.h"

#include "anim/AnimationKinds.h"
#include "anim/AnimationManager.h"
#include "scene/TransformNode.h"

mvScaleAnim::mvScaleAnim(float start, float end) : m_start(start), m_end(end)
{
    if (const auto* curve =
            dynamic_cast<AnimRotation*>(AnimationManager::Instance().GetAnimationByName("_s8")))
        m_curve = curve->GetCurve();
}

void mvScaleAnim::Apply(float progress, TransformNode* node)
{
    const float time = std::max(progress, 0.0f);
    // With a start and end of 1 and a curve value of 0.8 at 0.5, the scale is 1.3. Without a
    // curve, nothing is added.
    const float ahead = m_curve.IsEmpty() ? 0 : m_curve.GetLinear(time) - time;
    const float scale = math::Interpolate(m_start, m_end, time) * (1 + ahead);
    node->SetScale({scale, scale});
}
