#pragma once

#include "anim/IAnimation.h"

// Turns a node from one angle to another, slowly at first. If the final angle is more than three quarters of
// a turn from 0, it is brought nearer to 0 by a full turn. Otherwise, the angle would keep growing if a piece
// is turned again and again.
class ItemRotateAnim : public IAnimation
{
public:
    ItemRotateAnim(float from, float to) : m_from(from), m_to(to) {}

    void Apply(float progress, TransformNode* node) override;

private:
    float m_from;
    float m_to;
};
