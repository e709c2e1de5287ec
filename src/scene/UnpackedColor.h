#pragma once

#include <array>
#include <cstdint>

// The channels of a colour from 0 to 1, in the order of a table of shifts; usually alpha, red, green, blue.
struct UnpackedColor {
    std::array<float, 4> channels;
    std::array<int, 4> shifts;
};

constexpr std::array<int, 4> ARGB_SHIFTS = {24, 16, 8, 0};

UnpackedColor UnpackColor(std::uint32_t color, const std::array<int, 4>& shifts = ARGB_SHIFTS);
std::uint32_t PackColor(const UnpackedColor& color);
UnpackedColor MultiplyColor(const UnpackedColor& a, const UnpackedColor& b);
// The source over the destination, whose first channel stays.
void BlendOver(const UnpackedColor& source, UnpackedColor& destination);
