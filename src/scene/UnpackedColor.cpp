/*
 * Splits packed colours into float channels for multiplying and blending, and packs them again
 * with the shifts they carry.
 */
#include "scene/UnpackedColor.h"

#include <algorithm>

UnpackedColor UnpackColor(std::uint32_t color, const std::array<int, 4>& shifts)
{
    UnpackedColor unpacked{{}, shifts};
    for (std::size_t i = 0; i < shifts.size(); ++i)
        unpacked.channels[i] = static_cast<float>(color >> shifts[i] & 0xFF) / 255;
    return unpacked;
}

std::uint32_t PackColor(const UnpackedColor& color)
{
    std::uint32_t packed = 0;
    for (std::size_t i = 0; i < color.shifts.size(); ++i) {
        // The arithmetic doesn't limit channels to 1. Without the clamp, a value above 255 would
        // spill into a neighbour's bits. The cast rounds down, so 0.5 gives 127.
        const float channel = std::clamp(color.channels[i] * 255, 0.0f, 255.0f);
        packed |= static_cast<std::uint32_t>(channel) << color.shifts[i];
    }
    return packed;
}

UnpackedColor MultiplyColor(const UnpackedColor& a, const UnpackedColor& b)
{
    UnpackedColor product = a;
    for (std::size_t i = 0; i < product.channels.size(); ++i)
        product.channels[i] *= b.channels[i];
    return product;
}

void BlendOver(const UnpackedColor& source, UnpackedColor& destination)
{
    const float opacity = source.channels[0];
    // With opacity 0.25, a destination of 0.8 and a source of 0.4 give 0.8 * 0.75 + 0.4 * 0.25 =
    // 0.7.
    for (std::size_t i = 1; i < destination.channels.size(); ++i)
        destination.channels[i] = destination.channels[i] * (1 - opacity) + source.channels[i] * opacity;
}
