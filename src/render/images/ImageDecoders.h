#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>

// A picture in main memory: rows of ARGB words from the top, one directly after the other.
struct DecodedImage {
    std::unique_ptr<std::uint32_t[]> pixels;
    int width = 0;
    int height = 0;
    // What the file held for each pixel; the words always have 32.
    int bits = 0;
};

// Each decoder takes a whole file and gives false, with the image as it was, for what it can't read.
//
// When the image already has pixels, the file is its mask: it must have the same size, and only the alpha of
// the pixels is taken from it. Thus a JPEG becomes transparent. A mask that is no grey picture gives its red
// (channel 0), green (1) or blue (2).
bool DecodeTga(std::span<const std::uint8_t> file, DecodedImage& image);
bool DecodeGif(std::span<const std::uint8_t> file, DecodedImage& image, int channel = 0);
bool DecodeJpeg(std::span<const std::uint8_t> file, DecodedImage& image, int channel = 0);
bool DecodePng(std::span<const std::uint8_t> file, DecodedImage& image);
bool DecodePsd(std::span<const std::uint8_t> file, DecodedImage& image);
// From the disk, whatever the packs hold.
bool DecodePsdFile(const std::string& path, DecodedImage& image);

// The side of the texture that takes n pixels: 32 or a larger power of two.
constexpr int NextPowerOfTwo(int n)
{
    int side = 32;
    while (side < n && side < 1 << 30)
        side *= 2;
    return side;
}
