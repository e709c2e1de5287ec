#pragma once

#include <cstdint>
#include <vector>

// Small picture files, written in memory.

using Bytes = std::vector<std::uint8_t>;
void Append(Bytes& bytes, const Bytes& more);
void AppendLittle(Bytes& bytes, int value, int size);
void AppendBig(Bytes& bytes, int value, int size);

constexpr std::uint32_t GIF_COLORS[] = {0xFF000000, 0xFF102030, 0xFF405060, 0xFF708090};
struct GifPicture {
    int width;
    int height;
    std::vector<std::uint8_t> indexes;
    int transparent = -1;
    bool interlaced = false;
    int left = 0;
    int top = 0;
    int screenWidth = width;
    int screenHeight = height;
};
Bytes MakeGif(const GifPicture& picture);

// Returns a JPEG file of a single colour. The colour space is a J_COLOR_SPACE, 2 for RGB.
Bytes MakeJpeg(int width, int height, std::uint32_t color, bool progressive, int colorSpace = 2);

// A picture of one row with two pixels. If it has a palette, colour 0 is red and colour 1 is green.
struct PngPicture {
    int colorType;
    int bitDepth;
    Bytes row;
    // The alpha values of the palette's first colours, or the transparent value of a grey picture.
    Bytes transparency = {};
    bool interlaced = false;
};
Bytes MakePng(const PngPicture& picture);
