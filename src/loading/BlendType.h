#pragma once

#include <cstdint>

// Blend modes: how a sprite is combined with the pixels behind it. Documents, sprites and the renderer share
// these numbers.
namespace Blend {
constexpr std::uint32_t NORMAL = 0;
constexpr std::uint32_t ADDITIVE = 1;
constexpr std::uint32_t WHITE_COLOR = 2;
constexpr std::uint32_t COLOR = 3;
constexpr std::uint32_t BLACK_COLOR = 4;
// Draws only pixels whose alpha is at or below a limit. The highest byte of the blend mode contains the
// limit. To let a sprite appear gradually, raise the limit.
constexpr std::uint32_t ALPHA_REF = 5;
constexpr std::uint32_t LINE = 6;
constexpr std::uint32_t ADDITIVE_BY_ALPHA = 7;
// The two highest bytes are the factors for the sprite and for the pixels behind it. If both are 0, the mode
// is additive.
constexpr std::uint32_t GIVEN_FACTORS = 8;
// Replaces the pixels behind the sprite. If any higher bits are set, the sprite is blended instead, and these
// bits define how its texture and vertex colour are combined.
constexpr std::uint32_t COPY = 9;

constexpr bool IsAlphaRef(std::uint32_t blend)
{
    return (blend & 0xFF) == ALPHA_REF;
}
constexpr std::uint32_t MakeAlphaRef(int shown)
{
    return static_cast<std::uint32_t>(shown) << 24 | ALPHA_REF;
}
} // namespace Blend
