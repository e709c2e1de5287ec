#pragma once

#include <cstddef>

constexpr std::size_t CACHE_LINE = 64;

// Asks the processor to load these bytes into its cache. Useful in a loop over more objects than the cache
// can hold.
inline void Prefetch(const void* begin, std::size_t size)
{
    const char* const bytes = static_cast<const char*>(begin);
#pragma GCC unroll 8
    for (std::size_t offset = 0; offset < size; offset += CACHE_LINE)
        __builtin_prefetch(bytes + offset);
    __builtin_prefetch(bytes + size - 1);
}
