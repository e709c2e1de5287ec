/*
 * Saves and loads models, fonts and the texture registry as one chunk of the data cache. For
 * saving, Enumerate lists entries that only point to objects owned elsewhere, so these must stay
 * alive until the save ends. For loading, AddObject first takes in names and offsets, then FixUp
 * builds the fonts and the registry. Models are passed to ModelTable with their place in the
 * cache.
 */
#include "scene/GfxCache.h"

#include "loading/cache/FileMapperLoad.h"
#include "render/Gfx.h"
#include "scene/MODEL_DESCRIPTOR.h"
#include "scene/ModelTable.h"
#include "text/FontTable.h"
#include "text/gfxFont.h"

namespace {
// These are the table numbers that the other methods receive, so their count must match
// GetTableCount.
enum Table { MODELS, FONTS, TEXTURES };

const RegisterFileMapper<GfxCache> chunk(FourCC("GFX_"));
} // namespace

int GfxCache::GetObjectCount(int table)
{
    switch (table) {
    case MODELS:
        return ModelTable::Instance().GetCount();
    case FONTS:
        return static_cast<int>(FontTable::Instance().GetAll().size());
    default:
        return 1;
    }
}

void GfxCache::Describe(int table, int index, FileMapperEntry& entry)
{
    entry = {};
    if (table == MODELS) {
        ModelTable::Instance().Describe(index, entry);
    } else if (table == FONTS) {
        const FontTable::Entry& font = FontTable::Instance().GetAll()[static_cast<std::size_t>(index)];
        entry.name = font.name;
        entry.object = font.font;
    } else {
        // Created on first use and kept as a member, because entry.object points to it. EndSave
        // destroys it.
        if (!m_textures)
            m_textures.emplace(Gfx::Instance().GetTextureRegistry(), 0);
        entry.name = "txts";
        entry.object = &*m_textures;
    }
}

void GfxCache::Enumerate(int table, std::vector<FileMapperEntry>& list)
{
    for (int i = 0; i < GetObjectCount(table); ++i) {
        Describe(table, i, list.emplace_back());
        // Skip damaged models: there is nothing to write.
        if (!list.back().object)
            list.pop_back();
    }
}

void GfxCache::EndSave()
{
    m_textures.reset();
}

void GfxCache::AddObject(int table, const char* name, int offset, const char*)
{
    if (table == MODELS)
        ModelTable::Instance().AddCachedModel(name, Resolve(offset));
    else if (table == FONTS)
        m_pendingFonts.emplace_back(name, offset);
    else
        m_textures.emplace(Gfx::Instance().GetTextureRegistry(), offset);
}

void GfxCache::FixUp(IFileMapperLoader& loader)
{
    // The exchange empties the member before the loop, so a second call wouldn't add the fonts
    // again.
    for (const auto& [name, offset] : std::exchange(m_pendingFonts, {})) {
        std::unique_ptr<gfxFont> font(static_cast<gfxFont*>(
            CreateObjectAt(loader, *this, offset, [] { return std::make_unique<gfxFont>(); })));
        if (font)
            FontTable::Instance().AddFont(name, std::move(font));
        else
            Log("Damaged font in the data cache:%s", name.c_str());
    }
    if (m_textures)
        m_textures->Load(loader, *this);
    // Without this, a later Describe would reuse the mapper with the loaded offset instead of
    // creating one with offset 0.
    m_textures.reset();
}

IFileMapperObject* GfxCache::CreateAt(IFileMapperLoader& loader, int offset)
{
    // An object requested by its offset alone is built as a model. Fonts don't come through here:
    // FixUp passes its own factory.
    return CreateObjectAt(loader, *this, offset, [] { return std::make_unique<MODEL_DESCRIPTOR>(); });
}
