#pragma once

#include "loading/cache/IFileMapper.h"

#include <bit>
#include <map>
#include <string>
#include <unordered_map>
#include <utility>
#include <vector>

// Writes a data cache with the objects of all owners (see IFileMapper). The new file replaces the old one in
// one step.
class FileMapperSaver : public IFileMapperSaver
{
public:
    bool SaveToFile(const std::string& path);
    // Writes a data cache for a single owner. The file contains all objects of this owner, and doesn't refer
    // to other cache files.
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

    // --- Single steps, for files with another format ---

    // Discards everything that was written, and frees its memory.
    void FreeBuffer() { *this = {}; }
    // Calls FreeBuffer, and then reserves memory for a large cache. The buffer can still grow beyond that.
    void AllocateBuffer();
    // Writes the most significant byte first.
    void WriteBigEndian(std::uint32_t value);
    void WriteBigEndian(int value) { WriteBigEndian(static_cast<std::uint32_t>(value)); }
    void WriteBigEndian(float value) { WriteBigEndian(std::bit_cast<std::uint32_t>(value)); }
    bool WriteBufferToFile(const std::string& path) const;

private:
    bool Save(const std::string& path, const std::vector<IFileMapper*>& owners, bool standsAlone);
    std::size_t WritePlaceholder();
    void Patch(std::size_t at, std::uint32_t value);

    std::vector<char> m_buffer;
    // The offsets of the objects and texts, and the positions of all references to them. The references are
    // filled in at the end, when all offsets are known.
    std::unordered_map<IFileMapperObject*, std::uint32_t> m_bodies;
    std::vector<std::pair<IFileMapperObject*, std::size_t>> m_objectRefs;
    std::map<std::string, std::uint32_t> m_texts;
    std::vector<std::pair<std::string, std::size_t>> m_textRefs;
};
