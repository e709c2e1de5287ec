#pragma once

#include "anim/IAnimation.h"

// Turns a node from one angle to another, slowly at first. It ends within three quarters of a turn of
// upright, so that the angle of a piece that is turned again and again doesn't grow.
class ItemRotateAnim : public IAnimation
{
public:
    ItemRotateAnim(float from, float to) : m_from(from), m_to(to) {}

    void Apply(float progress, TransformNode* node) override;

private:
    float m_from;
    float m_to;
};
