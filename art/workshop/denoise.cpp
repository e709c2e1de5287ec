// Removes noise by non-local means, from two renders of the same picture. Their differences are noise. Each
// render is averaged with weights from the other one, so that its own noise can't influence the weights.
// Called from raw_light.py.
#include <algorithm>
#include <cstddef>
#include <vector>

namespace {
constexpr int BAND = 24; // rows to work on at once, so that they stay in the cache

// Pictures with one channel each, of the same size, one after the other in memory.
struct Planes {
    const float* values;
    int width, height;

    const float* Row(int plane, int y) const
    {
        return values + (static_cast<std::size_t>(plane) * height + std::clamp(y, 0, height - 1)) * width;
    }
};

// Approximates exp(-distance), in a way that lets the compiler calculate many values at once.
float Weight(float distance)
{
    float weight = std::max(0.0f, 1 - distance / 8);
    weight *= weight;
    weight *= weight;
    return weight * weight;
}

// Adds up the squared differences between each pixel of a row and its neighbour at (dx, dy), over `count`
// planes.
void Distances(const Planes& planes, int first, int count, int y, int dx, int dy, float* __restrict out)
{
    std::fill_n(out, planes.width, 0.0f);
    const int end = std::min(planes.width, planes.width - dx);
    for (int plane = first; plane < first + count; ++plane) {
        const float *here = planes.Row(plane, y), *there = planes.Row(plane, y + dy);
        for (int x = std::max(0, -dx); x < end; ++x)
            out[x] += (here[x] - there[x + dx]) * (here[x] - there[x + dx]);
    }
}

struct Band {
    Planes light, seen, noise, features;
    int featureCount, top, rows;
    float strength;
    int width = light.width;
    std::vector<float> sums =
        std::vector<float>(8 * BAND * width); // red, green, blue and weight for each render
    std::vector<float> unlike = std::vector<float>(2 * (BAND + 2) * (width + 2));
    std::vector<float> apart = std::vector<float>(width), weights = std::vector<float>(width);

    float* Sum(int half, int channel, int row) { return &sums[((half * 4 + channel) * BAND + row) * width]; }
    float* Unlike(int half, int row) { return &unlike[(half * (BAND + 2) + row + 1) * (width + 2) + 1]; }

    // Calculates how much more the pixels differ from their neighbours than their noise explains.
    void Compare(int dx, int dy)
    {
        const int end = std::min(width, width - dx);
        for (int half = 0; half < 2; ++half) {
            for (int row = -1; row <= rows; ++row) {
                float* __restrict out = Unlike(half, row);
                Distances(seen, half * 3, 3, top + row, dx, dy, out);
                const float *here = noise.Row(0, top + row), *there = noise.Row(0, top + row + dy);
                for (int x = std::max(0, -dx); x < end; ++x) {
                    const float a = here[x], b = there[x + dx];
                    out[x] = (out[x] / 3 - a - std::min(a, b)) / (1e-5f + strength * (a + b));
                }
            }
        }
    }

    void Gather(int dx, int dy)
    {
        const int begin = std::max(0, -dx), end = std::min(width, width - dx);
        for (int row = 0; row < rows; ++row) {
            Distances(features, 0, featureCount, top + row, dx, dy, apart.data());
            for (int half = 0; half < 2; ++half) {
                // Single pixels are too noisy to compare, so compare the means over 3 x 3 pixels.
                const float *a = Unlike(1 - half, row - 1), *b = Unlike(1 - half, row),
                            *c = Unlike(1 - half, row + 1);
                float* __restrict weight = weights.data();
                for (int x = begin; x < end; ++x) {
                    const float around =
                        a[x - 1] + a[x] + a[x + 1] + b[x - 1] + b[x] + b[x + 1] + c[x - 1] + c[x] + c[x + 1];
                    weight[x] = Weight(std::max(around / 9, 0.0f) + apart[x]);
                }
                for (int channel = 0; channel < 3; ++channel) {
                    const float* there = light.Row(half * 3 + channel, top + row + dy);
                    float* __restrict sum = Sum(half, channel, row);
                    for (int x = begin; x < end; ++x)
                        sum[x] += there[x + dx] * weight[x];
                }
                float* __restrict total = Sum(half, 3, row);
                for (int x = begin; x < end; ++x)
                    total[x] += weight[x];
            }
        }
    }

    void Write(float* out)
    {
        for (int channel = 0; channel < 3; ++channel) {
            for (int row = 0; row < rows; ++row) {
                float* line = out + (static_cast<std::size_t>(channel) * light.height + top + row) * width;
                for (int x = 0; x < width; ++x)
                    line[x] = (Sum(0, channel, row)[x] + Sum(1, channel, row)[x]) /
                              (Sum(0, 3, row)[x] + Sum(1, 3, row)[x]);
            }
        }
    }
};
} // namespace

// `light` contains red, green and blue of both renders, and `seen` the same on a logarithmic scale.
// `features` are already divided by the square roots of their tolerances. Writes three planes to `out`.
extern "C" void Denoise(const float* light, const float* seen, const float* noise, const float* features,
                        float* out, int featureCount, int width, int height, int reach, float strength)
{
#pragma omp parallel for schedule(dynamic)
    for (int top = 0; top < height; top += BAND) {
        const auto planes = [=](const float* values) { return Planes{values, width, height}; };
        Band band{planes(light),
                  planes(seen),
                  planes(noise),
                  planes(features),
                  featureCount,
                  top,
                  std::min(BAND, height - top),
                  strength};
        for (int dy = -reach; dy <= reach; ++dy) {
            for (int dx = -reach; dx <= reach; ++dx) {
                if (dx * dx + dy * dy <= reach * reach + 1) {
                    band.Compare(dx, dy);
                    band.Gather(dx, dy);
                }
            }
        }
        band.Write(out);
    }
}
