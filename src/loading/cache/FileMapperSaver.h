#pragma once

#include "loading/cache/IFileMapper.h"

#include <bit>
#include <map>
#include <string>
#include <unordered_map>
#include <utility>
#include <vector>

// Writes a data cache of everything that the chunk owners hold. The file is there whole, old or new.
class FileMapperSaver : public IFileMapperSaver
{
public:
    bool SaveToFile(const std::string& path);
    // Only the chunk of one owner, with all its objects: the file refers to no other.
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

    // --- For files of another make: the steps one by one ---

    // Forgets all that was written, and gives its memory back.
    void FreeBuffer() { *this = {}; }
    // The same, with room for a large cache. It grows beyond that by itself.
    void AllocateBuffer();
    // The most significant byte first.
    void WriteBigEndian(std::uint32_t value);
    void WriteBigEndian(int value) { WriteBigEndian(static_cast<std::uint32_t>(value)); }
    void WriteBigEndian(float value) { WriteBigEndian(std::bit_cast<std::uint32_t>(value)); }
    bool WriteBufferToFile(const std::string& path) const;

private:
    bool Save(const std::string& path, const std::vector<IFileMapper*>& owners, bool standsAlone);
    std::size_t WritePlaceholder();
    void Patch(std::size_t at, std::uint32_t value);

    std::vector<char> m_buffer;
    // Where the bodies and texts stand is only known at the end; then the places that refer to them are
    // filled in.
    std::unordered_map<IFileMapperObject*, std::uint32_t> m_bodies;
    std::vector<std::pair<IFileMapperObject*, std::size_t>> m_objectRefs;
    std::map<std::string, std::uint32_t> m_texts;
    std::vector<std::pair<std::string, std::size_t>> m_textRefs;
};
