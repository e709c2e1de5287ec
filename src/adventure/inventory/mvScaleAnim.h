#pragma once

#include "anim/IAnimation.h"
#include "anim/animCurve.h"

// Takes a flying item from one size to another. It swells on the way by as much as the curve "_s8" runs ahead
// of the time.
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
