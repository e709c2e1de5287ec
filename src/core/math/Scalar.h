/*
 * Converts angles between degrees and radians, so that 180 degrees become 3.1415927, and wraps a
 * few float operations; MinF and MaxF return `b` for equal or unordered arguments.
 */
#pragma once

#include <cmath>

inline float DegToRad(float degrees)
{
    return degrees * 3.1415927f / 180;
}
inline float RadToDeg(float radians)
{
    return radians * 180 / 3.1415927f;
}

// Nothing calls these functions.
namespace math {
inline float RadiansToDegrees(float x)
{
    return RadToDeg(x);
}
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
} // namespace math
