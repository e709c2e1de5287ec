#pragma once

#include <cstdint>
#include <cstdio>
#include <string>

// Writes the pixels as a PNG picture. Depth 8 writes only the alpha channel, as a grey picture. Depth 24
// writes the colours, and 32 all channels. Returns false for any other depth, or if writing fails.
bool WritePng(std::FILE* file, const std::uint32_t* pixels, int width, int height, int depth);
// False if the file couldn't be written completely.
bool SaveTexturePng(int texture, const std::string& fileName, int depth);

// Creates a texture from rows of ARGB words. `pitch` is the length of a row in bytes.
int CreateTextureFromRows(const void* rows, int height, int pitch);
// Creates a texture that contains the frame the player sees.
int CreateTextureFromBackBuffer(int& width, int& height);
