#pragma once

#include <cstdint>
#include <span>
#include <vector>

struct DecodedImage;

// Decodes the largest level of a DDS file that is compressed as DXT1, DXT3 or DXT5, or uncompressed with 16,
// 24 or 32 bits. False for any other file.
bool DecodeDds(std::span<const std::uint8_t> file, DecodedImage& image);
// Reads the size from the file's header. False if it isn't a DDS file.
bool ReadDdsSize(std::span<const std::uint8_t> file, int& width, int& height);
// Returns an uncompressed file with 32 bits per pixel.
std::vector<std::uint8_t> EncodeDds(const std::uint32_t* pixels, int width, int height);
