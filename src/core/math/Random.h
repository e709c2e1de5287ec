#pragma once

#include <array>
#include <cstdint>

namespace math {
// The engine's random numbers: MT19937, with the seeding of the algorithm's first version. The same seed
// gives the same numbers.
class Random
{
public:
    Random() { Seed(0); }
    // A generator that all code on the main thread can share.
    static Random& Shared();

    void Seed(std::uint32_t seed);
    // Uses a different seed in each call. If recorded input is played back, the seeds are the same as in the
    // recording.
    void SeedFromTime();
    // Makes SeedFromTime use only a counter instead of the time, so that its seeds can be repeated. Called at
    // the start of a recording or playback.
    static void BeginRepeatable();
    static void EndRepeatable();

    int Next();
    // From 0 to below 1.
    float NextFloat();
    // From -0.5 to below 0.5.
    float NextSigned();
    // From `a` to `b`, both included. Returns `a` if `b` isn't larger.
    int NextInt(int a, int b);
    // From 0 to `n` - 1. 0 if `n` isn't positive.
    int NextBelow(int n);

private:
    std::array<std::uint32_t, 624> m_state;
    unsigned m_index;
};
} // namespace math
