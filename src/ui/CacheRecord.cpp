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
