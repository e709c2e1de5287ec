#include "render/TxtBlockMapper.h"

void TxtBlockMapper::Save(IFileMapperSaver& saver)
{
    saver.WriteUInt(static_cast<std::uint32_t>(m_registry.size()));
    for (const auto& [name, entry] : m_registry) {
        saver.WriteUInt(saver.WriteStringRef(name.c_str()));
        saver.WriteUInt(entry.groups);
        saver.WriteUInt(saver.WriteStringRef(entry.locale.empty() ? "__" : entry.locale.c_str()));
    }
}

void TxtBlockMapper::Load(IFileMapperLoader& loader, IFileMapper&)
{
    loader.PushPos();
    loader.SetPos(m_offset);
    for (int count = loader.ReadCount(12); count > 0 && !loader.HasError(); --count) {
        const char* name = loader.GetString(loader.ReadUInt());
        const std::uint32_t groups = loader.ReadUInt();
        const char* locale = loader.GetString(loader.ReadUInt());
        if (name)
            m_registry.try_emplace(name, TextureEntry{groups, locale ? locale : "__"});
    }
    loader.PopPos();
}
