/*
 * Blends integers and packed colors, dropping fractions.
 */
#include "anim/animCurve.h"

int math::Interpolate(int a, int b, float f)
{
    // In double, b - a can't overflow as it could in int.
    const double change = (static_cast<double>(b) - a) * static_cast<double>(f);
    return static_cast<int>(a + static_cast<std::int64_t>(change));
}

std::uint32_t math::Interpolate(std::uint32_t a, std::uint32_t b, float f)
{
    std::uint32_t color = 0;
    const float rest = 1.0f - f;
    for (int shift = 0; shift < 32; shift += 8) {
        // Both parts lose their fraction before they are added: 255 and 255 at 0.5 give 127 + 127
        // = 254.
        const auto from = static_cast<std::uint32_t>(static_cast<float>(a >> shift & 0xFF) * rest);
        const auto to = static_cast<std::uint32_t>(static_cast<float>(b >> shift & 0xFF) * f);
        color |= (from + to) << shift;
    }
    return color;
}
