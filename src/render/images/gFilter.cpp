#include "render/images/gFilter.h"

#include "core/Log.h"
#include "core/Timer.h"
#include "render/images/Pixel.h"
#include "render/images/TexturePixels.h"

#include <algorithm>
#include <vector>

namespace {
// A running mean of each colour, as a fixed-point number with 16 fractional bits. It starts with the first
// pixel of the line. If it started with black, the beginning of the line would become too dark.
struct Mean {
    std::uint32_t red;
    std::uint32_t green;
    std::uint32_t blue;

    explicit Mean(std::uint32_t first)
        : red(static_cast<std::uint32_t>(GetRed(first)) << 16),
          green(static_cast<std::uint32_t>(GetGreen(first)) << 16),
          blue(static_cast<std::uint32_t>(GetBlue(first)) << 16)
    {
    }

    std::uint32_t Add(std::uint32_t pixel, int strength)
    {
        const std::uint32_t weight = (1u << strength) - 1;
        const auto step = [=](std::uint32_t sum, int channel) {
            return (sum >> strength) * weight + (static_cast<std::uint32_t>(channel) << (16 - strength));
        };
        red = step(red, GetRed(pixel));
        green = step(green, GetGreen(pixel));
        blue = step(blue, GetBlue(pixel));
        return PackPixel(255, static_cast<int>(red >> 16), static_cast<int>(green >> 16),
                         static_cast<int>(blue >> 16));
    }
};
} // namespace

gFilter::gFilter(int strength) : m_strength(std::clamp(strength, 0, 16)) {}

// Filters the row forwards and then backwards, so that the blur has no direction.
void gFilter::FilterRow(std::uint32_t* row, int count) const
{
    Mean mean(row[0]);
    for (int i = 0; i < count; ++i)
        row[i] = mean.Add(row[i], m_strength);
    for (int i = count - 1; i >= 0; --i)
        row[i] = mean.Add(row[i], m_strength);
}

void gFilter::Blur(std::uint32_t* pixels, int width, int height) const
{
    if (width <= 0 || height <= 0)
        return;
    StopWatch watch;
    watch.Start();
    const auto rowOf = [=](int y) { return pixels + static_cast<std::ptrdiff_t>(y) * width; };
    for (int y = 0; y < height; ++y)
        FilterRow(rowOf(y), width);

    // Filter all columns together, row by row, which is the order in memory. Go down and then up, so that the
    // blur has no direction here either.
    std::vector<Mean> means(pixels, pixels + width);
    const auto filterColumns = [&](std::uint32_t* row) {
        for (Mean& mean : means) {
            *row = mean.Add(*row, m_strength);
            ++row;
        }
    };
    for (int y = 0; y < height; ++y)
        filterColumns(rowOf(y));
    for (int y = height - 1; y >= 0; --y)
        filterColumns(rowOf(y));
    Log("gFilter::Blur time: %f", watch.GetElapsed() * 1000);
}

void gFilter::BlurView(TexturePixels& view) const
{
    if (view.GetPixels())
        Blur(view.GetPixels(), view.GetWidth(), view.GetHeight());
}

void gFilter::BlurTexture(int texture) const
{
    TexturePixels view(texture);
    BlurView(view);
}
