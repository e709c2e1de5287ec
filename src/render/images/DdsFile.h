#pragma once

#include <cstdint>
#include <span>
#include <vector>

struct DecodedImage;

// Decodes a DDS file that is compressed as DXT1, DXT3 or DXT5, or uncompressed with 16, 24 or 32 bits. Reads
// only the largest mipmap level. False for any other file.
bool DecodeDds(std::span<const std::uint8_t> file, DecodedImage& image);
// Reads the size from the file's header. False if the header isn't valid.
bool ReadDdsSize(std::span<const std::uint8_t> file, int& width, int& height);
// Returns the content of an uncompressed DDS file with 32 bits per pixel.
std::vector<std::uint8_t> EncodeDds(const std::uint32_t* pixels, int width, int height);
