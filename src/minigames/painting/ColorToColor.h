#pragma once

#include "anim/IAnimation.h"

#include <cstdint>

// An animation that blends a node from one colour to another. The alpha only changes at the end.
class ColorToColor : public IAnimation
{
public:
    ColorToColor(std::uint32_t from, std::uint32_t to) : m_from(from), m_to(to) {}

    void Apply(float progress, TransformNode* node) override;

private:
    std::uint32_t m_from;
    std::uint32_t m_to;
};
