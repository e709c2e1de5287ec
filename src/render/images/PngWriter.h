#pragma once

#include <cstdint>
#include <cstdio>
#include <string>

// Depth 8 writes only the alpha channel, as a grey picture, 24 writes the colours, and 32 writes all
// channels. False for other depths.
bool WritePng(std::FILE* file, const std::uint32_t* pixels, int width, int height, int depth);
// False if the file couldn't be written completely.
bool SaveTexturePng(int texture, const std::string& fileName, int depth);

// Creates a texture of pitch / 4 x height pixels from rows of ARGB words.
int CreateTextureFromRows(const void* rows, int height, int pitch);
// Creates a texture that contains the frame the player sees.
int CreateTextureFromBackBuffer(int& width, int& height);
