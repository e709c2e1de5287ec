#pragma once

#include "anim/IAnimation.h"
#include "core/math/vector2.h"

// Lets a close-up grow out of a point of the screen, or shrink back into it, fading as it goes.
class krZoomFadeAnim : public IAnimation
{
public:
    // The node stands where it rests now. On its way in it stays unseen for the first part of the time.
    static krZoomFadeAnim* CreateIn(TransformNode& node, math::vector2 from, float delay);
    static krZoomFadeAnim* CreateOut(TransformNode& node, math::vector2 to);

    void Apply(float progress, TransformNode* node) override;

private:
    krZoomFadeAnim(TransformNode& node, math::vector2 point, bool fadeIn, float delay);

    math::vector2 m_point;
    math::vector2 m_restingPosition;
    // Not always 1: it makes up for the zoom of the scene, and squeezes the close-up on a narrow screen.
    math::vector2 m_restingScale;
    bool m_fadeIn;
    float m_delay;
    bool m_soundPlayed = false;
};
