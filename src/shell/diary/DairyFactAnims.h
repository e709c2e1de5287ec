#pragma once

#include "anim/IAnimation.h"
#include "scene/TransformNode.h"

#include <cmath>
#include <numbers>

// Animates the size of a flying card. The size changes fast at first, then more and more slowly.
class DairyFactScaleAnim : public IAnimation
{
public:
    DairyFactScaleAnim(math::vector2 from, math::vector2 to) : m_from(from), m_to(to) {}
    void Apply(float t, TransformNode* node) override
    {
        node->SetScale(m_to + (m_from - m_to) * ((t - 1) * (t - 1)));
    }

private:
    math::vector2 m_from;
    math::vector2 m_to;
};

// Animates the angle of a flying card. The angle swings past its final value once.
class DairyFactRotateAnim : public IAnimation
{
public:
    DairyFactRotateAnim(float from, float to) : m_from(from), m_to(to) {}
    void Apply(float t, TransformNode* node) override
    {
        const float swing = std::cos(0.95f * std::numbers::pi_v<float> * t);
        node->SetRotation(m_to + (m_from - m_to) * (t - 1) * (t - 1) * swing);
    }

private:
    float m_from;
    float m_to;
};
