#pragma once

#include "core/ByteReader.h"
#include "loading/cache/IFileMapper.h"

#include <memory>
#include <string>
#include <vector>

class MappedFile;

// Reads a data cache. The file is mapped into memory, so that the owners of its chunks (see IFileMapper) can
// read an object when they need it.
class FileMapperLoader : public IFileMapperLoader
{
public:
    FileMapperLoader();
    ~FileMapperLoader() override;

    // If `loadAll` is true, passes the table of contents to the owners of the chunks. False if the cache is
    // missing or damaged, or if a cache is open already.
    bool Open(const std::string& path, bool loadAll);
    bool IsOpen() const { return m_file != nullptr; }
    const std::string& GetPath() const { return m_path; }

    void SetPos(int offset) override;
    int GetPos() const override;
    void PushPos() override;
    void PopPos() override;
    bool EnterObject(int offset) override;
    void ReadBytes(void* destination, int count) override;
    math::vector2 ReadVector2() override;
    float ReadFloat() override;
    int ReadInt() override;
    std::uint32_t ReadUInt() override;
    bool ReadBool() override;
    const char* GetString(std::uint32_t reference) override;
    int ReadCount(int smallestRecord) override;
    bool HasError() const override { return m_reader.HasFailed(); }

private:
    void Close();
    bool ReadContents(bool tellOwners);

    std::unique_ptr<MappedFile> m_file;
    std::string m_path;
    ByteReader m_reader;
    std::vector<std::size_t> m_saved;
    std::size_t m_objectsLeft = 0;
    // The part of the file that contains all texts.
    std::size_t m_textsBegin = 0;
    std::size_t m_textsEnd = 0;
};

// Reads an additional cache file for a single owner.
class FileMapperLoadAdd : public FileMapperLoader
{
public:
    void SetMapper(std::uint32_t id, IFileMapper* owner);
    IFileMapper* FindMapper(std::uint32_t id) override;

private:
    std::uint32_t m_id = 0;
    IFileMapper* m_owner = nullptr;
};
