#pragma once

#include "anim/IAnimation.h"
#include "anim/animCurve.h"

// Scales a flying item from one size to another, and makes it larger in the middle of the flight. For this,
// the scale at the progress t is multiplied by 1 + curve(t) - t, where the curve is the animation "_s8".
class mvScaleAnim : public IAnimation
{
public:
    mvScaleAnim(float start, float end);
    void Apply(float progress, TransformNode* node) override;

private:
    float m_start;
    float m_end;
    math::animCurve<float> m_curve;
};
