#pragma once

#include <cstdint>

namespace math {
// ARGB, alpha in the upper byte. From a (t = 0) to b (t = 1).
std::uint32_t LerpColor(std::uint32_t a, std::uint32_t b, float t);
} // namespace math
