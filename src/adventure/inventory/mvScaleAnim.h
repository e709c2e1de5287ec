#pragma once

#include "anim/IAnimation.h"
#include "anim/animCurve.h"

// Scales a flying item from one size to another. During the flight, the item is also enlarged a little: by
// the amount by which the curve "_s8" is ahead of the linear progress.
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
