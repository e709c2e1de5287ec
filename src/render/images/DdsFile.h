#pragma once

#include <cstdint>
#include <span>
#include <vector>

struct DecodedImage;

// Decodes the largest mipmap level of a DDS file. Supports the compressed formats DXT1, DXT3 and DXT5, and
// uncompressed RGB with 16, 24 or 32 bits per pixel. False if the file has another format or is damaged.
bool DecodeDds(std::span<const std::uint8_t> file, DecodedImage& image);
// Reads the size from the file's header. False if the header isn't valid.
bool ReadDdsSize(std::span<const std::uint8_t> file, int& width, int& height);
// Returns the content of an uncompressed DDS file with 32 bits per pixel.
std::vector<std::uint8_t> EncodeDds(const std::uint32_t* pixels, int width, int height);
