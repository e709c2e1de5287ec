#pragma once

#include "anim/IAnimation.h"
#include "core/math/vector2.h"

// Lets a close-up grow out of a point of the screen or shrink back into it, and fades it in or out.
class krZoomFadeAnim : public IAnimation
{
public:
    // Call these functions while the node has its normal position and scale. The node stays invisible until
    // the animation's progress, from 0 to 1, reaches `delay`.
    static krZoomFadeAnim* CreateIn(TransformNode& node, math::vector2 from, float delay);
    static krZoomFadeAnim* CreateOut(TransformNode& node, math::vector2 to);

    void Apply(float progress, TransformNode* node) override;

private:
    krZoomFadeAnim(TransformNode& node, math::vector2 point, bool fadeIn, float delay);

    math::vector2 m_point;
    math::vector2 m_restingPosition;
    // Not always 1: the scale compensates for the zoom of the scene, and squeezes the close-up on a narrow
    // screen.
    math::vector2 m_restingScale;
    bool m_fadeIn;
    float m_delay;
    bool m_soundPlayed = false;
};
