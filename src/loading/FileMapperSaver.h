#pragma once

#include "loading/IFileMapper.h"

#include <map>
#include <string>
#include <vector>

// Writes a data cache of everything that the chunk owners hold. The file is there whole, old or new.
class FileMapperSaver : public IFileMapperSaver
{
public:
    bool SaveToFile(const std::string& path);
    // Only the chunk of one owner, each object written into this file.
    bool SaveToFile(const std::string& path, IFileMapper& owner);

    std::uint32_t WriteObjectRef(IFileMapperObject* object) override;
    std::uint32_t WriteStringRef(const char* text) override;
    void WriteBytes(const void* source, int count) override;
    void WriteObject(IFileMapperObject* object) override;
    void WriteVector2(math::vector2 v) override;
    void WriteFloat(float value) override;
    void WriteInt(int value) override;
    void WriteCString(const char* text) override;
    void WriteUInt(std::uint32_t value) override;
    void WriteBool(bool value) override;

private:
    bool Save(const std::string& path, const std::vector<IFileMapper*>& owners, bool onlyHere);

    std::vector<char> m_buffer;
    std::map<IFileMapperObject*, std::uint32_t> m_bodies;
    std::vector<std::pair<IFileMapperObject*, std::size_t>> m_objectRefs;
    std::map<std::string, std::uint32_t> m_texts;
    std::vector<std::pair<std::string, std::size_t>> m_textRefs;
};
