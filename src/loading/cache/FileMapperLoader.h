#pragma once

#include "core/ByteReader.h"
#include "loading/cache/IFileMapper.h"

#include <memory>
#include <string>
#include <vector>

class MappedFile;

// Reads a data cache in place: the file is mapped, only its table of contents is read at once.
class FileMapperLoader : public IFileMapperLoader
{
public:
    FileMapperLoader();
    ~FileMapperLoader() override;

    // With loadAll, tells the chunk owners what the file holds. False when there is no such cache, or it is
    // damaged.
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
    // The texts stand together in one part of the file.
    std::size_t m_textsBegin = 0;
    std::size_t m_textsEnd = 0;
};

// A reader for one more cache file that knows a single owner.
class FileMapperLoadAdd : public FileMapperLoader
{
public:
    void SetMapper(std::uint32_t id, IFileMapper* owner);
    IFileMapper* FindMapper(std::uint32_t id) override;

private:
    std::uint32_t m_id = 0;
    IFileMapper* m_owner = nullptr;
};
