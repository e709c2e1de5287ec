#pragma once

#include <cstdint>

// Returns the hash that binary documents and data caches contain instead of a name. 0xFFFFFFFF for null.
std::uint32_t HashName(const char* name);
