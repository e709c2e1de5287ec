#pragma once

#include "loading/cache/IFileMapper.h"

#include <cstdint>
#include <map>
#include <string>

// The properties of a texture that are known before it is loaded.
struct TextureEntry {
    std::uint32_t groups = 0;
    // The language of the sprites that use the texture. "__" for several or all languages, and empty if
    // unknown.
    std::string locale;
};
using TextureRegistry = std::map<std::string, TextureEntry, std::less<>>;

// Saves the texture registry in the data cache, and loads it from there.
class TxtBlockMapper : public IFileMapperObject
{
public:
    TxtBlockMapper(TextureRegistry& registry, int offset) : m_registry(registry), m_offset(offset) {}

    void Save(IFileMapperSaver& saver) override;
    // Adds the saved entries to the registry, except those that the registry already contains.
    void Load(IFileMapperLoader& loader, IFileMapper& owner) override;

private:
    TextureRegistry& m_registry;
    int m_offset;
};
