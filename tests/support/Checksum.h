#pragma once

#include <cstdint>
#include <string>

// Appends the checksum that a Saver expects at the end of its data. Without a valid checksum, the Saver would
// reject the data before it reads any value.
inline std::string WithChecksum(std::string bytes)
{
    std::uint32_t crc = 0xFFFFFFFF;
    for (const char c : bytes) {
        crc ^= static_cast<unsigned char>(c);
        for (int bit = 0; bit < 8; ++bit)
            crc = (crc >> 1) ^ (crc & 1 ? 0xEDB88320 : 0);
    }
    crc = ~crc;
    return bytes.append(reinterpret_cast<const char*>(&crc), sizeof crc);
}
