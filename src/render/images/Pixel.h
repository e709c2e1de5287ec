#pragma once

#include <algorithm>
#include <cstdint>

// A pixel in main memory is a 32-bit word with alpha in the upper byte, then red, green and blue.
constexpr int ALPHA_SHIFT = 24;
constexpr int RED_SHIFT = 16;
constexpr int GREEN_SHIFT = 8;
constexpr int BLUE_SHIFT = 0;

constexpr int GetAlpha(std::uint32_t pixel)
{
    return static_cast<int>(pixel >> ALPHA_SHIFT & 0xFF);
}
constexpr int GetRed(std::uint32_t pixel)
{
    return static_cast<int>(pixel >> RED_SHIFT & 0xFF);
}
constexpr int GetGreen(std::uint32_t pixel)
{
    return static_cast<int>(pixel >> GREEN_SHIFT & 0xFF);
}
constexpr int GetBlue(std::uint32_t pixel)
{
    return static_cast<int>(pixel >> BLUE_SHIFT & 0xFF);
}

// Uses the low 8 bits of each value.
constexpr std::uint32_t PackPixel(int a, int r, int g, int b)
{
    return (static_cast<std::uint32_t>(a) & 0xFF) << ALPHA_SHIFT |
           (static_cast<std::uint32_t>(r) & 0xFF) << RED_SHIFT |
           (static_cast<std::uint32_t>(g) & 0xFF) << GREEN_SHIFT |
           (static_cast<std::uint32_t>(b) & 0xFF) << BLUE_SHIFT;
}

// Nothing calls it.
constexpr void UnpackPixel(std::uint32_t pixel, int& a, int& r, int& g, int& b)
{
    a = GetAlpha(pixel);
    r = GetRed(pixel);
    g = GetGreen(pixel);
    b = GetBlue(pixel);
}

// Returns `a` if `t` is 1, `b` if `t` is 0, and a mixture in between.
constexpr int LerpChannel(int a, int b, float t)
{
    return static_cast<int>(
        std::clamp((1 - t) * static_cast<float>(b) + t * static_cast<float>(a), 0.0f, 255.0f));
}
