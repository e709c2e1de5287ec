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
    // Bits per pixel in the file. Always 32 for PNG and compressed DDS files, and 8 per channel for PSD
    // files. `pixels` itself always has 32.
    int bits = 0;
};

// Each decoder reads a whole file. If it can't, it returns false and leaves the image unchanged. But if a GIF
// file is cut short inside the picture, DecodeGif returns true, and leaves out the missing rows.
//
// If the image already has pixels, DecodeGif, DecodeJpeg and DecodePng read a mask: a picture of the same
// size that defines the alpha of these pixels. This is how a JPEG picture gets its transparency. If the mask
// isn't grey, only one of its colours is used. For DecodeGif, `channel` 0 is red, 1 green and 2 blue. For
// DecodeJpeg, 0 is blue, 1 green and 2 red. DecodePng always uses red.
bool DecodeTga(std::span<const std::uint8_t> file, DecodedImage& image);
bool DecodeGif(std::span<const std::uint8_t> file, DecodedImage& image, int channel = 0);
bool DecodeJpeg(std::span<const std::uint8_t> file, DecodedImage& image, int channel = 0);
bool DecodePng(std::span<const std::uint8_t> file, DecodedImage& image);
bool DecodePsd(std::span<const std::uint8_t> file, DecodedImage& image);
// Like DecodePsd, but reads the file from this path on disk. Ignores the packs; see loading/file.h.
bool DecodePsdFile(const std::string& path, DecodedImage& image);

// Returns the side of a texture with room for n pixels: 32, or a larger power of two.
constexpr int NextPowerOfTwo(int n)
{
    int side = 32;
    while (side < n && side < 1 << 30)
        side *= 2;
    return side;
}
