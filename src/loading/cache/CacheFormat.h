#pragma once

#include <cstdint>

// Constants that the reader and the writer of data caches share.
constexpr std::uint32_t CACHE_MAGIC = 0x464C4D50;
constexpr std::uint32_t NO_REFERENCE = 0xFFFFFFFF;
