#include "video/YuvConverter.h"

#include <cstring>
#include <vector>

// This code converts sixteen pixels at a time, because every pixel of a film passes through it. It uses the
// compiler's portable vectors, none of which is larger than an AVX2 register. For processors with smaller
// registers, the compiler splits the vectors. To use AVX2 only where it exists, the code is inlined into two
// functions, and one of them is compiled for AVX2.
#pragma GCC diagnostic ignored "-Wpsabi"
#define INLINED [[gnu::always_inline]] inline

namespace {
using Bytes [[gnu::vector_size(16)]] = std::uint8_t;
using Shorts [[gnu::vector_size(32)]] = std::int16_t;
using Words [[gnu::vector_size(32)]] = std::uint16_t;
constexpr std::size_t STEP = 16;

template <class Vector, class T>
INLINED Vector Load(const T* source)
{
    Vector vector;
    std::memcpy(&vector, source, sizeof(vector));
    return vector;
}

template <class Vector, class T>
INLINED void Store(const Vector& vector, T* destination)
{
    std::memcpy(destination, &vector, sizeof(vector));
}

// Returns value * FACTOR / 16384, rounded towards zero. The value has 8 bits and a sign. FACTOR is split into
// two bytes, so that each product fits into 16 bits.
template <std::uint16_t FACTOR>
INLINED Shorts Scale(const Shorts& value)
{
    const Shorts sign = value >> 15;
    const auto size = reinterpret_cast<Words>((value ^ sign) - sign);
    constexpr std::uint16_t UPPER = FACTOR >> 8;
    constexpr std::uint16_t LOWER = FACTOR & 0xFF;
    const auto scaled = reinterpret_cast<Shorts>((size * UPPER + (size * LOWER >> 8)) >> 6);
    return (scaled ^ sign) - sign;
}

// The amounts that the colour differences of one row add to the red, green and blue of its pixels.
struct ColorRow {
    explicit ColorRow(std::size_t width) : red(width), green(width), blue(width) {}
    std::vector<std::int16_t> red;
    std::vector<std::int16_t> green;
    std::vector<std::int16_t> blue;
};

// Stores sixteen colours in the row. If `doubled` is set, each colour is stored twice, for two neighbouring
// pixels.
INLINED void StoreColors(const Shorts& colors, bool doubled, std::int16_t* row, std::size_t i)
{
    if (doubled) {
        Store(__builtin_shufflevector(colors, colors, 0, 0, 1, 1, 2, 2, 3, 3, 4, 4, 5, 5, 6, 6, 7, 7),
              row + i * 2);
        Store(__builtin_shufflevector(colors, colors, 8, 8, 9, 9, 10, 10, 11, 11, 12, 12, 13, 13, 14, 14, 15,
                                      15),
              row + i * 2 + STEP);
    } else {
        Store(colors, row + i);
    }
}

INLINED void ConvertColors(const std::uint8_t* blue, const std::uint8_t* red, bool doubled, ColorRow& row,
                           std::size_t i)
{
    const Shorts b = __builtin_convertvector(Load<Bytes>(blue), Shorts) - 128;
    const Shorts r = __builtin_convertvector(Load<Bytes>(red), Shorts) - 128;
    StoreColors(Scale<26252>(r), doubled, row.red.data(), i);
    StoreColors(-Scale<6445>(b) - Scale<13372>(r), doubled, row.green.data(), i);
    StoreColors(Scale<33179>(b), doubled, row.blue.data(), i);
}

INLINED void ReadColors(const std::uint8_t* blue, const std::uint8_t* red, std::size_t count, bool doubled,
                        ColorRow& row)
{
    std::size_t i = 0;
    for (; i + STEP <= count; i += STEP)
        ConvertColors(blue + i, red + i, doubled, row, i);
    if (i < count) {
        std::uint8_t lastBlue[STEP] = {};
        std::uint8_t lastRed[STEP] = {};
        std::memcpy(lastBlue, blue + i, count - i);
        std::memcpy(lastRed, red + i, count - i);
        ConvertColors(lastBlue, lastRed, doubled, row, i);
    }
}

INLINED Words Clamp(const Shorts& value)
{
    const Shorts positive = value < 0 ? Shorts{} : value;
    return reinterpret_cast<Words>(positive > 255 ? Shorts{} + 255 : positive);
}

// Returns (luma - 16) * 256 / 219, rounded towards zero, because black is 16 and white is 235 in films.
INLINED Shorts GetBrightness(const Shorts& luma)
{
    const auto words = reinterpret_cast<Words>(luma);
    const auto scaled = reinterpret_cast<Shorts>(words + ((words * 173 + 305) >> 10));
    return scaled - 19 - (luma < 16);
}

// Converts sixteen pixels. Index i is the position of their first colour in `colors`.
INLINED void ConvertPixels(const std::uint8_t* luma, const ColorRow& colors, std::size_t i,
                           std::uint32_t* pixels)
{
    const Shorts brightness = GetBrightness(__builtin_convertvector(Load<Bytes>(luma), Shorts));
    const Words red = Clamp(brightness + Load<Shorts>(colors.red.data() + i));
    const Words green = Clamp(brightness + Load<Shorts>(colors.green.data() + i));
    const Words blue = Clamp(brightness + Load<Shorts>(colors.blue.data() + i));
    const Words low = blue | green << 8;
    const Words high = red | 0xFF00;
    Store(__builtin_shufflevector(low, high, 0, 16, 1, 17, 2, 18, 3, 19, 4, 20, 5, 21, 6, 22, 7, 23), pixels);
    Store(__builtin_shufflevector(low, high, 8, 24, 9, 25, 10, 26, 11, 27, 12, 28, 13, 29, 14, 30, 15, 31),
          pixels + STEP / 2);
}

INLINED void ConvertRow(const std::uint8_t* luma, const ColorRow& colors, std::size_t firstColor,
                        std::uint32_t* pixels, std::size_t width)
{
    std::size_t i = 0;
    for (; i + STEP <= width; i += STEP)
        ConvertPixels(luma + i, colors, firstColor + i, pixels + i);
    if (i < width) {
        std::uint8_t lastLuma[STEP] = {};
        std::uint32_t lastPixels[STEP];
        std::memcpy(lastLuma, luma + i, width - i);
        ConvertPixels(lastLuma, colors, firstColor + i, lastPixels);
        std::memcpy(pixels + i, lastPixels, (width - i) * sizeof(std::uint32_t));
    }
}

INLINED void ConvertFrame(const YuvFrame& frame, std::uint32_t* pixels, std::size_t pitch, int width,
                          int height)
{
    const int columnShift = frame.halfWidth ? 1 : 0;
    const int rowShift = frame.halfHeight ? 1 : 0;
    const int firstColor = frame.x >> columnShift;
    const int lastColor = (frame.x + width - 1) >> columnShift;
    const auto colorCount = static_cast<std::size_t>(lastColor - firstColor + 1);
    // Leave room for the last step, which always stores sixteen colours.
    ColorRow colors((colorCount << columnShift) + 2 * STEP);
    int readRow = -1;
    for (int y = frame.y; y < frame.y + height; ++y) {
        const int colorRow = y >> rowShift;
        if (colorRow != readRow) {
            const std::ptrdiff_t offset = colorRow * frame.colorStride + firstColor;
            ReadColors(frame.blue + offset, frame.red + offset, colorCount, frame.halfWidth, colors);
            readRow = colorRow;
        }
        ConvertRow(frame.luma + y * frame.lumaStride + frame.x, colors,
                   static_cast<std::size_t>(frame.x & columnShift), pixels, static_cast<std::size_t>(width));
        pixels += pitch / sizeof(std::uint32_t);
    }
}

#ifdef __x86_64__
[[gnu::target("avx2")]] void ConvertFrameWide(const YuvFrame& frame, std::uint32_t* pixels, std::size_t pitch,
                                              int width, int height)
{
    ConvertFrame(frame, pixels, pitch, width, height);
}
#endif
} // namespace

void ConvertYuv(const YuvFrame& frame, std::uint32_t* pixels, std::size_t pitch, int width, int height)
{
#ifdef __x86_64__
    if (__builtin_cpu_supports("avx2")) {
        ConvertFrameWide(frame, pixels, pitch, width, height);
        return;
    }
#endif
    ConvertFrame(frame, pixels, pitch, width, height);
}
