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
// Draws only pixels whose alpha is at most the number in the upper byte. To let a sprite appear gradually,
// raise this number.
constexpr std::uint32_t ALPHA_REF = 5;
constexpr std::uint32_t LINE = 6;
constexpr std::uint32_t ADDITIVE_BY_ALPHA = 7;
// The two upper bytes are the factors for the sprite and for the pixels behind it. If both are 0, the mode is
// additive.
constexpr std::uint32_t GIVEN_FACTORS = 8;
// Without further bits, the sprite replaces the pixels behind it. The further bits define how the texture and
// the vertex colour are combined.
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
