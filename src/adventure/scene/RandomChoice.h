#pragma once

#include "core/math/Random.h"

#include <algorithm>
#include <vector>

// Random choices for scenes. When recorded input is played back, they are the same as in the recording.

inline math::Random MakeRandom()
{
    math::Random random;
    random.SeedFromTime();
    return random;
}

template <class T>
void Shuffle(std::vector<T>& items)
{
    math::Random random = MakeRandom();
    for (int count = static_cast<int>(items.size()); count > 1; --count)
        std::iter_swap(items.begin() + (count - 1), items.begin() + random.NextBelow(count));
}

// The list must not be empty.
template <class T>
const T& PickOne(const std::vector<T>& items)
{
    return *(items.begin() + MakeRandom().NextBelow(static_cast<int>(items.size())));
}
