#pragma once

#include <cstdint>

// How a picture is laid over what is on the screen: the numbers that documents, sprites and the renderer
// share.
namespace Blend {
constexpr std::uint32_t NORMAL = 0;
constexpr std::uint32_t ADDITIVE = 1;
constexpr std::uint32_t WHITE_COLOR = 2;
constexpr std::uint32_t COLOR = 3;
constexpr std::uint32_t BLACK_COLOR = 4;
// The picture appears bit by bit: its alpha says when, and the number's upper byte how far it is.
constexpr std::uint32_t ALPHA_REF = 5;
constexpr std::uint32_t LINE = 6;
constexpr std::uint32_t ADDITIVE_BY_ALPHA = 7;
// The two upper bytes are the factors of the picture and of what is below it; without them it is additive.
constexpr std::uint32_t GIVEN_FACTORS = 8;
// Alone it covers all; the other bits say how texture and colour are combined.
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
