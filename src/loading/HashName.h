#pragma once

#include <cstdint>

// Returns the hash of a name. Binary documents contain hashes instead of attribute names, and data caches
// contain hashes instead of function names. 0xFFFFFFFF for null.
std::uint32_t HashName(const char* name);
