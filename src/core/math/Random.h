#pragma once

#include <array>
#include <cstdint>

namespace math {
// The engine's random numbers (MT19937 with its early seeding rule). The same seed gives the same numbers.
class Random
{
public:
    Random() { Seed(0); }
    // For those on the main thread who keep no numbers of their own.
    static Random& Shared();

    void Seed(std::uint32_t seed);
    // A different seed at every call, but the same ones when recorded input is played again.
    void SeedFromTime();
    // Recording or playback begins: from here on SeedFromTime counts its calls in place of the time.
    static void BeginRepeatable();
    static void EndRepeatable();

    int Next();
    // From 0 to below 1.
    float NextFloat();
    // From -0.5 to below 0.5.
    float NextSigned();
    // Both bounds included; a when there is nothing between.
    int NextInt(int a, int b);
    // From 0 to n - 1; 0 for n = 0.
    int NextBelow(int n);

private:
    std::array<std::uint32_t, 624> m_state;
    unsigned m_index;
};
} // namespace math
