#pragma once

#include "core/math/Color.h"
#include "core/math/vector2.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <vector>

namespace math {
inline float Interpolate(float a, float b, float f)
{
    return a + f * (b - a);
}
inline vector2 Interpolate(vector2 a, vector2 b, float f)
{
    return a + (b - a) * f;
}
int Interpolate(int a, int b, float f);
std::uint32_t Interpolate(std::uint32_t a, std::uint32_t b, float f);

// Values at times, in ascending order of time; once loaded, the times lie between 0 and 1.
template <class T>
class animCurve
{
public:
    struct Key {
        float t;
        T value;
    };

    void AddKey(float t, T value) { m_keys.push_back({std::isfinite(t) ? t : 0.0f, value}); }
    // Keys of the same time keep their order, so that two of them make a jump.
    void Sort()
    {
        std::stable_sort(m_keys.begin(), m_keys.end(), [](const Key& a, const Key& b) { return a.t < b.t; });
    }
    // From frame numbers to parts of the whole.
    void Normalize()
    {
        const float last = m_keys.empty() ? 0.0f : m_keys.back().t;
        for (Key& key : m_keys)
            key.t = last != 0.0f ? key.t / last : 0.0f;
    }

    bool IsEmpty() const { return m_keys.empty(); }
    std::vector<Key>& GetKeys() { return m_keys; }
    const std::vector<Key>& GetKeys() const { return m_keys; }

    // The last key at or before this time, -1 when there is none.
    int FindKey(float t) const { return static_cast<int>(FirstAfter(t) - m_keys.begin()) - 1; }

    // Both need a key at least.
    T GetStep(float t) const
    {
        return t > 1.0f ? m_keys.back().value : m_keys[static_cast<size_t>(std::max(FindKey(t), 0))].value;
    }
    T GetLinear(float t) const
    {
        if (t <= 0.0f)
            return m_keys.front().value;
        const auto next = t >= 1.0f ? m_keys.end() : FirstAfter(t);
        if (next == m_keys.end())
            return m_keys.back().value;
        if (next == m_keys.begin())
            return next->value;
        const auto previous = next - 1;
        return Interpolate(previous->value, next->value, (t - previous->t) / (next->t - previous->t));
    }

private:
    auto FirstAfter(float t) const
    {
        return std::find_if(m_keys.begin(), m_keys.end(), [t](const Key& key) { return t < key.t; });
    }

    std::vector<Key> m_keys;
};
} // namespace math
