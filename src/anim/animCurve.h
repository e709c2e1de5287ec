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

// A curve: keys with a time and a value. It can only be evaluated if the keys are sorted and their times are
// between 0 and 1.
template <class T>
class animCurve
{
public:
    struct Key {
        float t;
        T value;
    };

    void AddKey(float t, T value) { m_keys.push_back({std::isfinite(t) ? t : 0.0f, value}); }
    // Sorts the keys by time. Keys with the same time keep their order, because two such keys make the value
    // jump from the first to the second.
    void Sort()
    {
        std::stable_sort(m_keys.begin(), m_keys.end(), [](const Key& a, const Key& b) { return a.t < b.t; });
    }
    // Converts frame numbers to times between 0 and 1.
    void Normalize()
    {
        const float last = m_keys.empty() ? 0.0f : m_keys.back().t;
        for (Key& key : m_keys)
            key.t = last != 0.0f ? key.t / last : 0.0f;
    }

    bool IsEmpty() const { return m_keys.empty(); }
    std::vector<Key>& GetKeys() { return m_keys; }
    const std::vector<Key>& GetKeys() const { return m_keys; }

    // Returns the index of the last key at or before this time, or -1.
    int FindKey(float t) const { return static_cast<int>(FirstAfter(t) - m_keys.begin()) - 1; }

    // GetStep and GetLinear need at least one key.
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
