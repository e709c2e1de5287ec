#pragma once

#include <ogg/ogg.h>

#include <cstdint>
#include <string>

// Corrects the checksums of the pages. The library ignores pages with a wrong checksum, so it would never
// read the bytes that a fuzzer changes.
inline std::string CorrectChecksums(const std::uint8_t* data, std::size_t size)
{
    constexpr std::size_t HEADER = 27;
    std::string file(reinterpret_cast<const char*>(data), size);
    for (std::size_t i = file.find("OggS"); i != file.npos; i = file.find("OggS", i + 1)) {
        if (file.size() - i < HEADER)
            break;
        const std::size_t segments = static_cast<std::uint8_t>(file[i + HEADER - 1]);
        if (file.size() - i < HEADER + segments)
            break;
        std::size_t body = 0;
        for (std::size_t j = 0; j < segments; ++j)
            body += static_cast<std::uint8_t>(file[i + HEADER + j]);
        if (file.size() - i < HEADER + segments + body)
            break;
        auto* page = reinterpret_cast<unsigned char*>(file.data() + i);
        ogg_page mended = {page, static_cast<long>(HEADER + segments), page + HEADER + segments,
                           static_cast<long>(body)};
        ogg_page_checksum_set(&mended);
    }
    return file;
}
