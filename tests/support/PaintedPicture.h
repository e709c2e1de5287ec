#pragma once

#include <png.h>

#include <cmath>
#include <cstdint>
#include <string>
#include <vector>

// Writes a PNG file of soft shapes with a little noise. It takes about as long to decode as a painted scene.
inline void WritePaintedPng(const std::string& path, int width, int height)
{
    std::vector<std::uint8_t> pixels;
    std::uint32_t noise = 1;
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            noise = noise * 1664525 + 1013904223;
            const double light = std::sin(x * 0.01) * std::cos(y * 0.013) * 100 + 128 + (noise >> 30);
            for (const double tint : {1.0, 0.8, 0.6})
                pixels.push_back(static_cast<std::uint8_t>(light * tint));
            pixels.push_back(x < 100 ? 0 : 255);
        }
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = static_cast<png_uint_32>(width);
    image.height = static_cast<png_uint_32>(height);
    image.format = PNG_FORMAT_RGBA;
    png_image_write_to_file(&image, path.c_str(), 0, pixels.data(), 0, nullptr);
}
