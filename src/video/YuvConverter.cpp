#include "video/YuvConverter.h"

#include <cstring>
#include <vector>

// Every pixel of a film passes here, so sixteen are converted at once, with the compiler's portable vectors.
namespace {
using Bytes [[gnu::vector_size(16)]] = std::uint8_t;
using Shorts [[gnu::vector_size(16)]] = std::int16_t;
using Words [[gnu::vector_size(16)]] = std::uint16_t;
constexpr std::size_t STEP = 16;
constexpr std::size_t HALF = STEP / 2;

template <class Vector, class T>
Vector Load(const T* source)
{
    Vector vector;
    std::memcpy(&vector, source, sizeof(vector));
    return vector;
}

template <class Vector, class T>
void Store(const Vector& vector, T* destination)
{
    std::memcpy(destination, &vector, sizeof(vector));
}

Shorts WidenFirst(const Bytes& bytes)
{
    return reinterpret_cast<Shorts>(
        __builtin_shufflevector(bytes, Bytes{}, 0, 16, 1, 17, 2, 18, 3, 19, 4, 20, 5, 21, 6, 22, 7, 23));
}

Shorts WidenLast(const Bytes& bytes)
{
    return reinterpret_cast<Shorts>(__builtin_shufflevector(bytes, Bytes{}, 8, 24, 9, 25, 10, 26, 11, 27, 12,
                                                            28, 13, 29, 14, 30, 15, 31));
}

// value * FACTOR / 16384, cut towards zero. The value has 8 bits and a sign; two products keep within 16.
template <std::uint16_t FACTOR>
Shorts Scale(const Shorts& value)
{
    const Shorts sign = value >> 15;
    const auto size = reinterpret_cast<Words>((value ^ sign) - sign);
    constexpr std::uint16_t UPPER = FACTOR >> 8;
    constexpr std::uint16_t LOWER = FACTOR & 0xFF;
    const auto scaled = reinterpret_cast<Shorts>((size * UPPER + (size * LOWER >> 8)) >> 6);
    return (scaled ^ sign) - sign;
}

// What the colour differences of one row add to its pixels.
struct ColorRow {
    explicit ColorRow(std::size_t width) : red(width), green(width), blue(width) {}
    std::vector<std::int16_t> red;
    std::vector<std::int16_t> green;
    std::vector<std::int16_t> blue;
};

// A colour for one pixel, or for two neighbours.
void StoreColors(const Shorts& colors, bool doubled, std::int16_t* row, std::size_t i)
{
    if (doubled) {
        Store(__builtin_shufflevector(colors, colors, 0, 0, 1, 1, 2, 2, 3, 3), row + i * 2);
        Store(__builtin_shufflevector(colors, colors, 4, 4, 5, 5, 6, 6, 7, 7), row + i * 2 + HALF);
    } else {
        Store(colors, row + i);
    }
}

void ConvertColors(const std::uint8_t* blue, const std::uint8_t* red, bool doubled, ColorRow& row,
                   std::size_t i)
{
    std::uint8_t bytes[STEP];
    std::memcpy(bytes, blue, HALF);
    std::memcpy(bytes + HALF, red, HALF);
    const Shorts b = WidenFirst(Load<Bytes>(bytes)) - 128;
    const Shorts r = WidenLast(Load<Bytes>(bytes)) - 128;
    StoreColors(Scale<26252>(r), doubled, row.red.data(), i);
    StoreColors(-Scale<6445>(b) - Scale<13372>(r), doubled, row.green.data(), i);
    StoreColors(Scale<33179>(b), doubled, row.blue.data(), i);
}

void ReadColors(const std::uint8_t* blue, const std::uint8_t* red, std::size_t count, bool doubled,
                ColorRow& row)
{
    std::size_t i = 0;
    for (; i + HALF <= count; i += HALF)
        ConvertColors(blue + i, red + i, doubled, row, i);
    if (i < count) {
        std::uint8_t lastBlue[HALF] = {};
        std::uint8_t lastRed[HALF] = {};
        std::memcpy(lastBlue, blue + i, count - i);
        std::memcpy(lastRed, red + i, count - i);
        ConvertColors(lastBlue, lastRed, doubled, row, i);
    }
}

Words Clamp(Shorts value)
{
    value = value < 0 ? Shorts{} : value;
    return reinterpret_cast<Words>(value > 255 ? Shorts{} + 255 : value);
}

// Films are black at 16 and brightest at 235: (luma - 16) * 256 / 219, cut towards zero.
Shorts GetBrightness(const Shorts& luma)
{
    const auto words = reinterpret_cast<Words>(luma);
    const auto scaled = reinterpret_cast<Shorts>(words + ((words * 173 + 305) >> 10));
    return scaled - 19 - (luma < 16);
}

// Eight pixels, with the colours that begin at this place of the row.
[[gnu::always_inline]] inline void ConvertHalf(const Shorts& luma, const ColorRow& colors, std::size_t i,
                                               std::uint32_t* pixels)
{
    const Shorts brightness = GetBrightness(luma);
    const Words red = Clamp(brightness + Load<Shorts>(colors.red.data() + i));
    const Words green = Clamp(brightness + Load<Shorts>(colors.green.data() + i));
    const Words blue = Clamp(brightness + Load<Shorts>(colors.blue.data() + i));
    const Words low = blue | green << 8;
    const Words high = red | 0xFF00;
    Store(__builtin_shufflevector(low, high, 0, 8, 1, 9, 2, 10, 3, 11), pixels);
    Store(__builtin_shufflevector(low, high, 4, 12, 5, 13, 6, 14, 7, 15), pixels + HALF / 2);
}

void ConvertRow(const std::uint8_t* luma, const ColorRow& colors, std::size_t firstColor,
                std::uint32_t* pixels, std::size_t width)
{
    const auto convert = [&](const std::uint8_t* source, std::size_t i, std::uint32_t* destination) {
        const auto bytes = Load<Bytes>(source);
        ConvertHalf(WidenFirst(bytes), colors, firstColor + i, destination);
        ConvertHalf(WidenLast(bytes), colors, firstColor + i + HALF, destination + HALF);
    };
    std::size_t i = 0;
    for (; i + STEP <= width; i += STEP)
        convert(luma + i, i, pixels + i);
    if (i < width) {
        std::uint8_t lastLuma[STEP] = {};
        std::uint32_t lastPixels[STEP];
        std::memcpy(lastLuma, luma + i, width - i);
        convert(lastLuma, i, lastPixels);
        std::memcpy(pixels + i, lastPixels, (width - i) * sizeof(std::uint32_t));
    }
}
} // namespace

void ConvertYuv(const YuvFrame& frame, std::uint32_t* pixels, std::size_t pitch, int width, int height)
{
    const int columnShift = frame.halfWidth ? 1 : 0;
    const int rowShift = frame.halfHeight ? 1 : 0;
    const int firstColor = frame.x >> columnShift;
    const int lastColor = (frame.x + width - 1) >> columnShift;
    const auto colorCount = static_cast<std::size_t>(lastColor - firstColor + 1);
    // With room for the last step.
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
