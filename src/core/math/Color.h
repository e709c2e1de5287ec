#pragma once

#include <cstdint>

namespace math {
// Mixes two ARGB colours: returns `a` if `t` is 0, and `b` if `t` is 1.
std::uint32_t LerpColor(std::uint32_t a, std::uint32_t b, float t);
} // namespace math
