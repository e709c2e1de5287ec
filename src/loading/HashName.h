#pragma once

#include <cstdint>

// The hash that binary documents and data caches hold in place of names; 0xFFFFFFFF for null.
std::uint32_t HashName(const char* name);
