#pragma once

#include "core/Singleton.h"
#include "render/TxtBlockMapper.h"

#include <optional>
#include <utility>

// The chunk of the data cache that contains models, fonts and the renderer's texture registry.
class GfxCache final : public Singleton<GfxCache>, public IFileMapper
{
public:
    std::uint32_t GetId() override { return FourCC("GFX_"); }
    int GetTableCount() override { return 3; }

    int GetObjectCount(int table) override;
    void Describe(int table, int index, FileMapperEntry& entry) override;
    void Enumerate(int table, std::vector<FileMapperEntry>& list) override;
    void EndSave() override;

    void AddObject(int table, const char* name, int offset, const char* file) override;
    void FixUp(IFileMapperLoader& loader) override;
    IFileMapperObject* CreateAt(IFileMapperLoader& loader, int offset) override;

private:
    // The names and offsets of the fonts. AddObject collects them, and FixUp loads the fonts.
    std::vector<std::pair<std::string, int>> m_pendingFonts;
    std::optional<TxtBlockMapper> m_textures;
};
