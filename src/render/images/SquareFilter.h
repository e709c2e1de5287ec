#pragma once

#include "core/math/rect.h"

#include <cstdint>

// Scales a rectangle of one picture into a rectangle of another. Each new pixel is the mean of the area that
// it covers in the source.
void SquareFilter(const std::uint32_t* source, std::uint32_t* destination, const math::rect& sourceRect,
                  const math::rect& destinationRect, math::vector2 sourceSize, math::vector2 destinationSize);
// Nothing calls it.
void SquareFilterTextures(int source, int destination, const math::rect& sourceRect,
                          const math::rect& destinationRect);
