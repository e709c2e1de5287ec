/*
 * Blends two packed colours by interpolating each 8-bit channel separately, alpha included.
 */
#include "core/math/Color.h"

#include <cmath>

namespace math {
std::uint32_t LerpColor(std::uint32_t a, std::uint32_t b, float t)
{
    if (t < 0)
        return a;
    std::uint32_t result = 0;
    for (int shift = 0; shift < 32; shift += 8) {
        const float from = static_cast<float>(a >> shift & 0xFF) / 255;
        const float to = static_cast<float>(b >> shift & 0xFF) / 255;
        // Round to the nearest value: halfway between 0 and 255 is 127.5, which becomes 128.
        const long channel = std::lround((from + t * (to - from)) * 255);
        result |= (static_cast<std::uint32_t>(channel) & 0xFF) << shift;
    }
    return result;
}
} // namespace math
