#include "loading/cache/FileMapperLoader.h"

#include "core/Log.h"
#include "loading/cache/CacheFormat.h"
#include "loading/file.h"
#include "platform/System.h"

#include <algorithm>

FileMapperLoader::FileMapperLoader() = default;
FileMapperLoader::~FileMapperLoader() = default;

bool FileMapperLoader::Open(const std::string& path, bool loadAll)
{
    if (m_file) {
        // Refuse to open another cache: the owners of the chunks have stored offsets into the open file.
        Log("Data cache is already open:%s", m_path.c_str());
        return false;
    }
    m_file = std::make_unique<MappedFile>(file::DiskPath(path));
    m_reader = ByteReader(m_file->GetData(), m_file->GetSize());
    if (ReadUInt() != CACHE_MAGIC) {
        Close();
        return false;
    }
    m_textsBegin = ReadUInt();
    m_textsEnd = m_textsBegin + ReadUInt();
    const std::size_t contents = m_reader.GetPos();

    // The part of the file that contains the texts must end with a null character. Otherwise, the last text
    // would continue beyond this part.
    const bool textsSound = m_textsEnd <= m_file->GetSize() &&
                            (m_textsEnd == m_textsBegin || m_file->GetData()[m_textsEnd - 1] == '\0');
    if (!textsSound || (loadAll && !ReadContents(false))) {
        Log("Damaged data cache:%s", path.c_str());
        Close();
        return false;
    }
    m_path = path;
    m_reader.SetPos(contents);
    if (loadAll)
        ReadContents(true);
    return true;
}

void FileMapperLoader::Close()
{
    m_reader = {};
    m_file.reset();
    m_textsBegin = m_textsEnd = 0;
}

bool FileMapperLoader::ReadContents(bool tellOwners)
{
    // The arguments of ReadCount are minimum sizes in bytes: a chunk has an id and a count, a table has a
    // count, and an object has three numbers.
    for (int chunks = ReadCount(8); chunks > 0; --chunks) {
        const std::uint32_t id = ReadUInt();
        IFileMapper* const owner = tellOwners ? FindMapper(id) : nullptr;
        const int tables = ReadCount(4);
        for (int table = 0; table < tables; ++table) {
            for (int objects = ReadCount(12); objects > 0; --objects) {
                const char* const name = GetString(ReadUInt());
                const char* const file = GetString(ReadUInt());
                const int offset = ReadInt();
                if (owner)
                    owner->AddObject(table, name ? name : "", offset, file);
            }
        }
        if (owner)
            owner->FixUp(*this);
    }
    return !HasError();
}

void FileMapperLoader::SetPos(int offset)
{
    m_reader.SetPos(static_cast<std::uint32_t>(offset));
}

int FileMapperLoader::GetPos() const
{
    return static_cast<int>(m_reader.GetPos());
}

void FileMapperLoader::PushPos()
{
    // The outermost call clears the error, because damage in one object doesn't affect the next object.
    const std::size_t pos = m_reader.GetPos();
    if (m_saved.empty() && m_file) {
        m_reader = ByteReader(m_file->GetData(), m_file->GetSize());
        m_reader.SetPos(pos);
    }
    m_saved.push_back(pos);
}

void FileMapperLoader::PopPos()
{
    if (m_saved.empty())
        return;
    m_reader.SetPos(m_saved.back());
    m_saved.pop_back();
}

bool FileMapperLoader::EnterObject(int offset)
{
    // High enough for long lists in which each object loads the next one.
    constexpr std::size_t MAX_DEPTH = 1024;
    if (offset == -1)
        return false;
    PushPos();
    // Limit the number of objects, because the references in a damaged file could lead to the same objects
    // again and again. An intact file has at most one object for every four bytes, because each object needs
    // a reference of this size.
    if (m_saved.size() == 1)
        m_objectsLeft = m_reader.GetSize() / 4;
    SetPos(offset);
    if (!HasError() && m_saved.size() <= MAX_DEPTH && m_objectsLeft > 0) {
        --m_objectsLeft;
        return true;
    }
    m_reader.Fail();
    PopPos();
    return false;
}

void FileMapperLoader::ReadBytes(void* destination, int count)
{
    const auto size = static_cast<std::size_t>(std::max(count, 0));
    const auto bytes = m_reader.ReadBytes(size);
    std::fill_n(std::copy(bytes.begin(), bytes.end(), static_cast<std::uint8_t*>(destination)),
                size - bytes.size(), std::uint8_t{0});
}

math::vector2 FileMapperLoader::ReadVector2()
{
    const float x = ReadFloat();
    return {x, ReadFloat()};
}

float FileMapperLoader::ReadFloat()
{
    return m_reader.Read<float>();
}

int FileMapperLoader::ReadInt()
{
    return m_reader.Read<std::int32_t>();
}

std::uint32_t FileMapperLoader::ReadUInt()
{
    return m_reader.Read<std::uint32_t>();
}

bool FileMapperLoader::ReadBool()
{
    return ReadInt() != 0;
}

const char* FileMapperLoader::GetString(std::uint32_t reference)
{
    if (reference == NO_REFERENCE)
        return nullptr;
    if (reference < m_textsBegin || reference >= m_textsEnd) {
        m_reader.Fail();
        return nullptr;
    }
    return m_file->GetData() + reference;
}

int FileMapperLoader::ReadCount(int smallestRecord)
{
    const std::uint32_t count = ReadUInt();
    if (count <= m_reader.GetLeft() / static_cast<std::size_t>(std::max(smallestRecord, 1)))
        return static_cast<int>(count);
    m_reader.Fail();
    return 0;
}

void FileMapperLoadAdd::SetMapper(std::uint32_t id, IFileMapper* owner)
{
    m_id = id;
    m_owner = owner;
}

IFileMapper* FileMapperLoadAdd::FindMapper(std::uint32_t id)
{
    return id == m_id ? m_owner : nullptr;
}
