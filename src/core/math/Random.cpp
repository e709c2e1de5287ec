/*
 * Generates pseudo-random numbers with the Mersenne Twister. Seed fills the state and marks it as
 * used up, so the following Next renews the whole state before it returns a number. The other
 * number functions derive their results from Next. The repeatable mode and the seed counter are
 * shared by all generators.
 */
#include "core/math/Random.h"

#include "core/Singleton.h"
#include "platform/System.h"

#include <algorithm>
#include <cmath>

namespace math {
namespace {
constexpr std::uint32_t DEFAULT_SEED = 4357;
constexpr unsigned SIZE = 624;
constexpr unsigned SHIFT = 397;

bool repeatable = false;
std::uint32_t timeSeeds = 0;

const ResetAfterServices reset([] {
    repeatable = false;
    timeSeeds = 0;
    Random::Shared() = {};
});
} // namespace

Random& Random::Shared()
{
    static Random random;
    return random;
}

void Random::Seed(std::uint32_t seed)
{
    // A seed of 0 would make every word of the state 0, and Next would return only zeros.
    m_state[0] = seed ? seed : DEFAULT_SEED;
    for (unsigned i = 1; i < SIZE; ++i)
        m_state[i] = m_state[i - 1] * 69069;
    m_index = SIZE;
}

void Random::SeedFromTime()
{
    // Add a counter, because objects that are created together call this function within the same
    // millisecond.
    std::uint32_t seed = timeSeeds++;
    // In repeatable mode, the seeds are 0, 1, 2 and so on, so the numbers depend on the order of
    // the calls.
    if (!repeatable)
        seed += System::GetMilliseconds();
    Seed(seed);
}

void Random::BeginRepeatable()
{
    repeatable = true;
    timeSeeds = 0;
}

void Random::EndRepeatable()
{
    repeatable = false;
}

int Random::Next()
{
    if (m_index >= SIZE) {
        for (unsigned i = 0; i < SIZE; ++i) {
            const std::uint32_t y = (m_state[i] & 0x80000000) | (m_state[(i + 1) % SIZE] & 0x7FFFFFFF);
            // The state is renewed in place, so the order matters: from i = 227, the index wraps
            // to words that are already new.
            m_state[i] = m_state[(i + SHIFT) % SIZE] ^ (y >> 1) ^ (y & 1 ? 0x9908B0DF : 0);
        }
        m_index = 0;
    }
    std::uint32_t y = m_state[m_index++];
    y ^= y >> 11;
    y ^= (y << 7) & 0x9D2C5680;
    y ^= (y << 15) & 0xEFC60000;
    y ^= y >> 18;
    // Drop the top bit, so that the result is never negative. The remainders in NextInt and
    // NextBelow rely on this.
    return static_cast<int>(y & 0x7FFFFFFF);
}

float Random::NextFloat()
{
    // Stay below 1: the highest numbers would be rounded up to 1.
    return std::min(static_cast<float>(Next() * (1.0 / 2147483648.0)), std::nextafter(1.0f, 0.0f));
}

float Random::NextSigned()
{
    return NextFloat() - 0.5f;
}

int Random::NextInt(int a, int b)
{
    if (b <= a)
        return a;
    // Count in 64 bits, because the range can be larger than an int. Both ends are included: 1 and
    // 6 give 6 values.
    const std::int64_t count = static_cast<std::int64_t>(b) - a + 1;
    return static_cast<int>(a + Next() % count);
}

int Random::NextBelow(int n)
{
    return n > 0 ? Next() % n : 0;
}
} // namespace math
