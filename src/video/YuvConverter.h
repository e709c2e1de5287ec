#pragma once

#include <cstddef>
#include <cstdint>

// A decoded film frame: brightness and two colour differences, each in a plane of its own. The strides are in
// bytes and may be negative.
struct YuvFrame {
    const std::uint8_t* luma;
    const std::uint8_t* blue;
    const std::uint8_t* red;
    std::ptrdiff_t lumaStride;
    std::ptrdiff_t colorStride;
    // Where the picture begins in the frame.
    int x;
    int y;
    // Along these axes one colour serves two pixels.
    bool halfWidth;
    bool halfHeight;
};

// The top left part of the picture as opaque ARGB words; the pitch is in bytes.
void ConvertYuv(const YuvFrame& frame, std::uint32_t* pixels, std::size_t pitch, int width, int height);
