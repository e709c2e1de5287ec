/*
 * Turns a name into a 32-bit number by adding each byte and subtracting a rotated copy of the sum.
 */
#include "loading/HashName.h"

#include <bit>

std::uint32_t HashName(const char* name)
{
    if (!name)
        return 0xFFFFFFFF;
    std::uint32_t hash = 0;
    // The terminating NUL passes through the loop too, so an empty name gives 0.
    do {
        hash += static_cast<unsigned char>(*name);
        hash -= std::rotl(hash, 13);
    } while (*name++);
    return hash;
}
