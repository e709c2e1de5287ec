#pragma once

#include <array>
#include <cstdint>

// A colour with channels from 0 to 1. The shifts are the positions of the channels in a packed colour, in
// bits. The usual order is alpha, red, green, blue.
struct UnpackedColor {
    std::array<float, 4> channels;
    std::array<int, 4> shifts;
};

constexpr std::array<int, 4> ARGB_SHIFTS = {24, 16, 8, 0};

UnpackedColor UnpackColor(std::uint32_t color, const std::array<int, 4>& shifts = ARGB_SHIFTS);
std::uint32_t PackColor(const UnpackedColor& color);
UnpackedColor MultiplyColor(const UnpackedColor& a, const UnpackedColor& b);
// Blends the source over the destination. The source's first channel is its opacity. The destination's first
// channel doesn't change.
void BlendOver(const UnpackedColor& source, UnpackedColor& destination);
