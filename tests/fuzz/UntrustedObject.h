#pragma once

#include "loading/NodeRegistrator.h"
#include "loading/cache/FileMapperLoad.h"
#include "loading/formats/XMLDocumentLoad.h"

#include <initializer_list>
#include <memory>
#include <string>
#include <vector>

#include <sys/mman.h>
#include <unistd.h>

// Removes the loaders of all elements except those in `names`, because the other loaders may need the whole
// game.
inline void KeepLoaders(std::initializer_list<const char*> names)
{
    std::vector<std::pair<const char*, NodeRegistrator::Factory>> kept;
    for (const char* const name : names)
        kept.emplace_back(name, NodeRegistrator::Find(name));
    NodeRegistrator::Destroy();
    for (const auto& [name, factory] : kept)
        NodeRegistrator::Register(name, factory);
}

// Reads untrusted bytes as the body of an object in a data cache.
inline std::unique_ptr<IFileMapperObject> ReadCachedObject(const uint8_t* data, size_t size,
                                                           IFileMapper& owner)
{
    // Create a cache that contains no chunks, but a few texts. The object follows the texts.
    const char texts[] = "ball\0event1\0out\0texture\0film.ogv\0cloth";
    const std::uint32_t head[] = {0x464C4D50, 16, sizeof texts, 0};
    std::string cache(reinterpret_cast<const char*>(head), sizeof head);
    cache.append(texts, sizeof texts);
    const auto body = static_cast<int>(cache.size());
    cache.append(reinterpret_cast<const char*>(data), size);

    static const int file = memfd_create("cache", 0);
    static const std::string path = "/proc/self/fd/" + std::to_string(file);
    if (ftruncate(file, 0) != 0 ||
        pwrite(file, cache.data(), cache.size(), 0) != static_cast<ssize_t>(cache.size()))
        return nullptr;
    FileMapperLoadAdd loader;
    return loader.Open(path, false) ? std::unique_ptr<IFileMapperObject>(owner.CreateAt(loader, body))
                                    : nullptr;
}

// Reads untrusted bytes. If the first byte is 0, the others are the body of an object in a data cache.
// Otherwise, all bytes are an XML document, and the result is null.
inline std::unique_ptr<IFileMapperObject> ReadUntrustedObject(const uint8_t* data, size_t size,
                                                              IFileMapper& owner)
{
    if (size > 0 && data[0] == 0)
        return ReadCachedObject(data + 1, size - 1, owner);
    XMLDocumentLoad(nullptr).Parse(std::string(reinterpret_cast<const char*>(data), size).c_str(), 0);
    return nullptr;
}
