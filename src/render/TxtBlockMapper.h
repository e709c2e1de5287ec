#pragma once

#include "loading/cache/IFileMapper.h"

#include <cstdint>
#include <map>
#include <string>

// What is known of a texture before it is loaded.
struct TextureEntry {
    std::uint32_t groups = 0;
    // Empty: not known yet; "__": of more than one language.
    std::string locale;
};
using TextureRegistry = std::map<std::string, TextureEntry, std::less<>>;

// The texture registry as an object of the data cache.
class TxtBlockMapper : public IFileMapperObject
{
public:
    TxtBlockMapper(TextureRegistry& registry, int offset) : m_registry(registry), m_offset(offset) {}

    void Save(IFileMapperSaver& saver) override;
    // Entries that are already there stay as they are.
    void Load(IFileMapperLoader& loader, IFileMapper& owner) override;

private:
    TextureRegistry& m_registry;
    int m_offset;
};
