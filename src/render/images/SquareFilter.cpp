/*
 * Scales pictures by averaging areas. For each destination pixel, SquareFilter maps the edges back
 * into the source, which gives one Span for the columns and one for the rows. GetMean then adds up
 * the source pixels inside, each weighted by the part that is covered. SquareFilterTextures does
 * the same for two textures, which it locks meanwhile.
 */
#include "render/images/SquareFilter.h"

#include "render/Gfx.h"
#include "render/images/Pixel.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace {
using Channels = std::array<float, 4>;

// The source pixels along one axis that a destination pixel covers.
struct Span {
    Span(float from, float to) : start(Snap(from)), end(Snap(to)) {}

    // The end is exclusive. A span from 1.5 to 3.2 has the pixels 1 to 3, with coverages 0.5, 1
    // and 0.2.
    int GetFirst() const { return static_cast<int>(std::floor(start)); }
    int GetEnd() const { return static_cast<int>(std::ceil(end)); }
    float GetCoverage(int pixel) const
    {
        return std::min(end, static_cast<float>(pixel + 1)) - std::max(start, static_cast<float>(pixel));
    }

    // Rounds an edge that is almost a whole number. Otherwise, a rounding error could include one more pixel.
    static float Snap(float edge)
    {
        const float whole = std::round(edge);
        // An end at 2.000004 becomes 2. Otherwise, GetEnd would return 3 and include pixel 2.
        return std::fabs(edge - whole) < 0.00001f ? whole : edge;
    }
    float start;
    float end;
};

Channels GetMean(const std::uint32_t* pixels, int width, int height, const Span& columns, const Span& rows,
                 math::vector2 scale)
{
    Channels sum{};
    // Parts of the area outside the source add nothing, and the other weights don't grow to make
    // up for it. Such pixels fade towards transparent black.
    for (int y = std::max(rows.GetFirst(), 0); y < std::min(rows.GetEnd(), height); ++y) {
        for (int x = std::max(columns.GetFirst(), 0); x < std::min(columns.GetEnd(), width); ++x) {
            const std::uint32_t pixel = pixels[static_cast<std::ptrdiff_t>(y) * width + x];
            // A span is 1 / scale long, so coverage times scale is a fraction of the span. At
            // scale 0.5, a destination pixel covers 2 x 2 source pixels, and each weighs 0.25.
            const float weight = columns.GetCoverage(x) * scale.x * rows.GetCoverage(y) * scale.y;
            sum[0] += weight * static_cast<float>(GetAlpha(pixel));
            sum[1] += weight * static_cast<float>(GetRed(pixel));
            sum[2] += weight * static_cast<float>(GetGreen(pixel));
            sum[3] += weight * static_cast<float>(GetBlue(pixel));
        }
    }
    return sum;
}
} // namespace

void SquareFilter(const std::uint32_t* source, std::uint32_t* destination, const math::rect& sourceRect,
                  const math::rect& destinationRect, math::vector2 sourceSize, math::vector2 destinationSize)
{
    const math::vector2 scale = {destinationRect.GetWidth() / sourceRect.GetWidth(),
                                 destinationRect.GetHeight() / sourceRect.GetHeight()};
    // An empty source rectangle gives an infinite scale or NaN, and a reversed rectangle can give
    // a negative one. Nothing is drawn then.
    if (!std::isfinite(scale.x) || !std::isfinite(scale.y) || scale.x <= 0 || scale.y <= 0)
        return;
    // Rounding can lift a sum slightly above 255. PackPixel keeps only the low 8 bits, so 256
    // would turn into 0.
    const auto clampChannel = [](float value) { return static_cast<int>(std::clamp(value, 0.0f, 255.0f)); };
    const auto left = static_cast<int>(destinationRect.left);
    const auto top = static_cast<int>(destinationRect.top);
    const auto width = static_cast<int>(destinationSize.x);
    const auto height = static_cast<int>(destinationSize.y);
    // The loops count from the corner of the destination rectangle. With left 90 and a width of
    // 100, at most 10 columns remain; with left -3, x starts at 3.
    const int endX = std::min(static_cast<int>(destinationRect.GetWidth()), width - left);
    const int endY = std::min(static_cast<int>(destinationRect.GetHeight()), height - top);
    for (int y = std::max(0, -top); y < endY; ++y) {
        // The end of one span is calculated like the start of the next, so neighbouring pixels
        // share an edge.
        const Span rows(static_cast<float>(y) / scale.y + sourceRect.top,
                        static_cast<float>(y + 1) / scale.y + sourceRect.top);
        for (int x = std::max(0, -left); x < endX; ++x) {
            const Span columns(static_cast<float>(x) / scale.x + sourceRect.left,
                               static_cast<float>(x + 1) / scale.x + sourceRect.left);
            const Channels mean = GetMean(source, static_cast<int>(sourceSize.x),
                                          static_cast<int>(sourceSize.y), columns, rows, scale);
            destination[static_cast<std::ptrdiff_t>(top + y) * width + left + x] = PackPixel(
                clampChannel(mean[0]), clampChannel(mean[1]), clampChannel(mean[2]), clampChannel(mean[3]));
        }
    }
}

void SquareFilterTextures(int source, int destination, const math::rect& sourceRect,
                          const math::rect& destinationRect)
{
    Gfx& gfx = Gfx::Instance();
    int pitch = 0;
    const std::uint32_t* from = gfx.LockTexture(source, pitch);
    std::uint32_t* to = gfx.LockTexture(destination, pitch);
    if (from && to)
        SquareFilter(from, to, sourceRect, destinationRect, gfx.GetTextureSize(source),
                     gfx.GetTextureSize(destination));
    // One lock can succeed without the other, so each texture has its own check.
    if (from)
        gfx.UnlockTexture(source);
    if (to)
        gfx.UnlockTexture(destination);
}
