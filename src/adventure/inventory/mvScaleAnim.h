#pragma once

#include "anim/IAnimation.h"
#include "anim/animCurve.h"

// Scales a flying item from `start` to `end`, and makes it larger on the way: at the progress t, the scale is
// multiplied by 1 + c(t) - t, where c is the curve of the animation "_s8".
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
