#pragma once

#include "loading/cache/IFileMapper.h"

#include <cstdint>
#include <map>
#include <string>

// The properties of a texture that are known before it is loaded.
struct TextureEntry {
    std::uint32_t groups = 0;
    // Empty if unknown, "__" if the texture is used in several languages.
    std::string locale;
};
using TextureRegistry = std::map<std::string, TextureEntry, std::less<>>;

// Stores the texture registry in the data cache.
class TxtBlockMapper : public IFileMapperObject
{
public:
    TxtBlockMapper(TextureRegistry& registry, int offset) : m_registry(registry), m_offset(offset) {}

    void Save(IFileMapperSaver& saver) override;
    // Doesn't change entries that exist already.
    void Load(IFileMapperLoader& loader, IFileMapper& owner) override;

private:
    TextureRegistry& m_registry;
    int m_offset;
};
