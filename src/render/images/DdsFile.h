#pragma once

#include <cstdint>
#include <span>
#include <vector>

struct DecodedImage;

// The first level of a DDS picture: compressed as DXT1, DXT3 or DXT5, or plain with 16, 24 or 32 bits. False
// for anything else.
bool DecodeDds(std::span<const std::uint8_t> file, DecodedImage& image);
// False for what is no DDS file; otherwise the size that it claims.
bool ReadDdsSize(std::span<const std::uint8_t> file, int& width, int& height);
// Plain, with 32 bits.
std::vector<std::uint8_t> EncodeDds(const std::uint32_t* pixels, int width, int height);
