#pragma once

#include <cmath>
#include <cstdint>

namespace math {
// ARGB, alpha in the upper byte. From a (t = 0) to b (t = 1).
std::uint32_t LerpColor(std::uint32_t a, std::uint32_t b, float t);

inline float MinF(float a, float b)
{
    return a < b ? a : b;
}
inline float MaxF(float a, float b)
{
    return a > b ? a : b;
}
inline float Fabs(float x)
{
    return std::fabs(x);
}
inline float RadiansToDegrees(float x)
{
    return x * 180.0f / 3.1415927f;
}
} // namespace math
