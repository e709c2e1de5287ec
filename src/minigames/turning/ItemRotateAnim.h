#pragma once

#include "anim/IAnimation.h"

// Turns a node from one angle to another, slowly at first. If the final angle is more than three quarters of
// a turn from 0, the animation brings it nearer to 0 by a full turn, which looks the same. Otherwise, the
// angle would keep growing when the player turns the node again and again.
class ItemRotateAnim : public IAnimation
{
public:
    ItemRotateAnim(float from, float to) : m_from(from), m_to(to) {}

    void Apply(float progress, TransformNode* node) override;

private:
    float m_from;
    float m_to;
};
