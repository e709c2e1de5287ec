// Non-local means across two half renders: what differs between them is noise, and each half is averaged with
// weights found in the other one, so that noise cannot protect itself. Called from develop.py.
#include <algorithm>
#include <cmath>
#include <cstddef>
#include <vector>

namespace
{
// The mean over 3 x 3 neighbours; single pixels are too noisy to compare.
float Around(const std::vector<float>& values, int x, int y, int width, int height)
{
    float sum = 0;
    int count = 0;
    // The window is cut off at the picture's edges, so `count` is 9 inside, 6 along an edge and 4
    // in a corner.
    for (int j = std::max(0, y - 1); j <= std::min(height - 1, y + 1); ++j)
        for (int i = std::max(0, x - 1); i <= std::min(width - 1, x + 1); ++i, ++count)
            sum += values[static_cast<std::size_t>(j) * width + i];
    return sum / count;
}
}

// light, guide: two halves of width x height x 3; features: width x height x channels, already scaled.
extern "C" void Denoise(const float* const light[2], const float* const guide[2], const float* noise, const float* features, int channels,
                        int width, int height, int reach, float strength, float* out)
{
    const auto pixels = static_cast<std::size_t>(width) * height;
    // `sums` holds three colours of half 0, then three of half 1, for each pixel. It grows along
    // with `weights` over all offsets, while `apart` and `unlike` are overwritten for each offset.
    std::vector<float> sums(pixels * 6), weights(pixels * 2), apart(pixels), unlike[2] = {std::vector<float>(pixels), std::vector<float>(pixels)};
    for (int dy = -reach; dy <= reach; ++dy)
        for (int dx = -reach; dx <= reach; ++dx)
        {
            // Keeps a disc of offsets. With a reach of 3 the limit is 10, so (3, 1) is used and
            // (3, 2) is not.
            if (dx * dx + dy * dy > reach * reach + 1)
                continue;
#pragma omp parallel for schedule(dynamic, 16)
            for (int y = 0; y < height; ++y)
                for (int x = 0; x < width; ++x)
                {
                    const auto here = static_cast<std::size_t>(y) * width + x;
                    // Beyond the border, the nearest edge pixel stands in, so it can be added for
                    // several offsets.
                    const auto there = static_cast<std::size_t>(std::clamp(y + dy, 0, height - 1)) * width + std::clamp(x + dx, 0, width - 1);
                    float d = 0;
                    for (int c = 0; c < channels; ++c)
                        d += (features[here * channels + c] - features[there * channels + c]) * (features[here * channels + c] - features[there * channels + c]);
                    apart[here] = d;
                    for (int half = 0; half < 2; ++half)
                    {
                        float e = 0;
                        for (int c = 0; c < 3; ++c)
                            e += (guide[half][here * 3 + c] - guide[half][there * 3 + c]) * (guide[half][here * 3 + c] - guide[half][there * 3 + c]) / 3;
                        // Subtracts the difference that noise alone explains. With noise 0.02
                        // here, 0.01 there, `e` 0.05 and strength 1, this gives about 0.67. The
                        // small constant prevents a division by zero where neither pixel has
                        // noise. Results below 0 are kept, so that they can offset others in the
                        // mean.
                        unlike[half][here] = (e - noise[here] - std::min(noise[here], noise[there])) / (1e-5f + strength * (noise[here] + noise[there]));
                    }
                }
#pragma omp parallel for schedule(dynamic, 16)
            // Needs the first loop to be complete, because Around also reads the rows above and
            // below. Each thread writes only to pixels of its own rows.
            for (int y = 0; y < height; ++y)
                for (int x = 0; x < width; ++x)
                {
                    const auto here = static_cast<std::size_t>(y) * width + x;
                    // Such a weight would be below exp(-12), about 0.000006.
                    if (apart[here] > 12)
                        continue;
                    const auto there = static_cast<std::size_t>(std::clamp(y + dy, 0, height - 1)) * width + std::clamp(x + dx, 0, width - 1);
                    for (int half = 0; half < 2; ++half)
                    {
                        // Limiting the mean at 0 keeps the weight at 1 or less.
                        const float w = std::exp(-std::max(Around(unlike[1 - half], x, y, width, height), 0.0f) - apart[here]);
                        weights[here * 2 + half] += w;
                        for (int c = 0; c < 3; ++c)
                            sums[here * 6 + half * 3 + c] += light[half][there * 3 + c] * w;
                    }
                }
        }
    // The offset (0, 0) gives each pixel a weight of 1, so no total is 0. Each half is divided by
    // its own total, so both count equally: 6 / 3 and 4 / 1 give 3.
    for (std::size_t i = 0; i < pixels; ++i)
        for (int c = 0; c < 3; ++c)
            out[i * 3 + c] = (sums[i * 6 + c] / weights[i * 2] + sums[i * 6 + 3 + c] / weights[i * 2 + 1]) / 2;
}
