// The renderer's chunk of the data cache: models (table 0), fonts (table 1) and the texture registry (table
// 2).

#include "loading/cache/FileMapperLoad.h"
#include "render/Gfx.h"
#include "scene/MODEL_DESCRIPTOR.h"
#include "text/gfxFont.h"

#include <iterator>

namespace {
enum Table { MODELS, FONTS, TEXTURES };

const RegisterFileMapper<Gfx> chunk(FourCC("GFX_"));
} // namespace

int Gfx::GetObjectCount(int table)
{
    switch (table) {
    case MODELS:
        return static_cast<int>(m_models.size());
    case FONTS:
        return static_cast<int>(m_fonts.size());
    default:
        return 1;
    }
}

void Gfx::Describe(int table, int index, FileMapperEntry& entry)
{
    entry = {};
    if (table == MODELS) {
        const auto model = std::next(m_models.begin(), index);
        entry.name = model->first;
        // One that nobody has asked for yet still waits in the open cache.
        entry.object = LoadModel(model->first, model->second).get();
    } else if (table == FONTS) {
        const FontEntry& font = m_fonts[static_cast<std::size_t>(index)];
        entry.name = font.name;
        entry.object = font.font.get();
    } else {
        if (!m_txtBlockMapper)
            m_txtBlockMapper = std::make_unique<TxtBlockMapper>(m_textureRegistry, 0);
        entry.name = "txts";
        entry.object = m_txtBlockMapper.get();
    }
}

void Gfx::Enumerate(int table, std::vector<FileMapperEntry>& list)
{
    for (int i = 0; i < GetObjectCount(table); ++i) {
        Describe(table, i, list.emplace_back());
        // A damaged model or font has nothing to write.
        if (!list.back().object)
            list.pop_back();
    }
}

void Gfx::EndSave()
{
    m_txtBlockMapper.reset();
}

void Gfx::AddObject(int table, const char* name, int offset, const char*)
{
    if (table == MODELS)
        m_models[name] = {nullptr, Resolve(offset), 0};
    else if (table == FONTS)
        m_fonts.push_back({name, nullptr, offset});
    else
        m_txtBlockMapper = std::make_unique<TxtBlockMapper>(m_textureRegistry, offset);
}

void Gfx::FixUp(IFileMapperLoader& loader)
{
    std::erase_if(m_fonts, [&](FontEntry& entry) {
        if (entry.font)
            return false;
        entry.font.reset(static_cast<gfxFont*>(
            CreateObjectAt(loader, *this, entry.offset, [] { return std::make_unique<gfxFont>(); })));
        if (!entry.font)
            Log("Damaged font in the data cache:%s", entry.name.c_str());
        return !entry.font;
    });
    if (m_txtBlockMapper)
        m_txtBlockMapper->Load(loader, *this);
    m_txtBlockMapper.reset();
}
