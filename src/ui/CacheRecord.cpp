#include "ui/CacheRecord.h"

void WriteText(IFileMapperSaver& saver, const std::string& text)
{
    saver.WriteUInt(saver.WriteStringRef(text.empty() ? nullptr : text.c_str()));
}

std::string ReadText(IFileMapperLoader& loader)
{
    const char* text = loader.GetString(loader.ReadUInt());
    return text ? text : "";
}

std::uint32_t ReadTag(IFileMapperLoader& loader, std::uint32_t offset)
{
    loader.PushPos();
    loader.SetPos(static_cast<int>(offset));
    const std::uint32_t tag = loader.ReadUInt();
    loader.PopPos();
    return tag;
}
