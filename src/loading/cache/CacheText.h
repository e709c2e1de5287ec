#pragma once

#include "loading/cache/IFileMapper.h"

// Texts of objects in the data cache; an empty one is stored as none.
inline void WriteText(IFileMapperSaver& saver, const std::string& text)
{
    saver.WriteUInt(saver.WriteStringRef(text.empty() ? nullptr : text.c_str()));
}

inline std::string ReadText(IFileMapperLoader& loader)
{
    const char* text = loader.GetString(loader.ReadUInt());
    return text ? text : "";
}
