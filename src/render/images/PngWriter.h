#pragma once

#include <cstdint>
#include <cstdio>
#include <string>

// Depth 8 writes the alpha channel as a grey picture, 24 the colours, 32 both. Other depths give false.
bool WritePng(std::FILE* file, const std::uint32_t* pixels, int width, int height, int depth);
// False when the file isn't there whole.
bool SaveTexturePng(int texture, const std::string& fileName, int depth);

// A texture of pitch / 4 x height pixels.
int CreateTextureFromRows(const void* rows, int height, int pitch);
// The frame that the player sees, as a texture of its own.
int CreateTextureFromBackBuffer(int& width, int& height);
