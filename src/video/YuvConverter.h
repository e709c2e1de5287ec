#pragma once

#include <cstddef>
#include <cstdint>

// A decoded film frame. Brightness and two colour differences are in separate planes. The strides are in
// bytes, and can be negative.
struct YuvFrame {
    const std::uint8_t* luma;
    const std::uint8_t* blue;
    const std::uint8_t* red;
    std::ptrdiff_t lumaStride;
    std::ptrdiff_t colorStride;
    // The position of the visible part in the frame.
    int x;
    int y;
    // True if two neighbouring pixels share one colour: in a row for halfWidth, in a column for halfHeight.
    bool halfWidth;
    bool halfHeight;
};

// Converts an area of this size, at the top left of the visible part, to opaque ARGB words. The pitch is in
// bytes.
void ConvertYuv(const YuvFrame& frame, std::uint32_t* pixels, std::size_t pitch, int width, int height);
