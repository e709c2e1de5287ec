#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>

// A picture in main memory: ARGB words in rows from the top, without gaps between the rows.
struct DecodedImage {
    std::unique_ptr<std::uint32_t[]> pixels;
    int width = 0;
    int height = 0;
    // Bits per pixel in the file. For a PNG or compressed DDS file 32, and for a PSD file 8 per channel.
    // `pixels` always has 32.
    int bits = 0;
};

// Each decoder reads a whole file. If it can't, it returns false and leaves the image unchanged.
//
// If the image already has pixels, DecodeGif, DecodeJpeg and DecodePng read a mask: a picture of the same
// size that only replaces the alpha of the pixels. This makes a JPEG picture transparent. If the mask isn't
// grey, `channel` selects its red (0), green (1) or blue (2). For DecodeJpeg, 0 is blue and 2 is red.
// DecodePng always uses red.
bool DecodeTga(std::span<const std::uint8_t> file, DecodedImage& image);
bool DecodeGif(std::span<const std::uint8_t> file, DecodedImage& image, int channel = 0);
bool DecodeJpeg(std::span<const std::uint8_t> file, DecodedImage& image, int channel = 0);
bool DecodePng(std::span<const std::uint8_t> file, DecodedImage& image);
bool DecodePsd(std::span<const std::uint8_t> file, DecodedImage& image);
// Reads the file from the disk, even if a pack contains it.
bool DecodePsdFile(const std::string& path, DecodedImage& image);

// Returns the side of a texture with room for n pixels: 32, or a larger power of two.
constexpr int NextPowerOfTwo(int n)
{
    int side = 32;
    while (side < n && side < 1 << 30)
        side *= 2;
    return side;
}
