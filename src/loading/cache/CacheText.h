#pragma once

#include "loading/cache/IFileMapper.h"

// These functions write and read the texts of objects in a data cache. An empty text is stored as null.
inline void WriteText(IFileMapperSaver& saver, const std::string& text)
{
    saver.WriteUInt(saver.WriteStringRef(text.empty() ? nullptr : text.c_str()));
}

inline std::string ReadText(IFileMapperLoader& loader)
{
    const char* text = loader.GetString(loader.ReadUInt());
    return text ? text : "";
}
