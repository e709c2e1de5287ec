/*
 * Builds a whole data cache in memory and then writes it to disk at once. Save puts a header and
 * the table of contents first, then the bodies of the objects, and the texts last. References come
 * before the offsets that they need are known, so each is written as a placeholder and its
 * position is recorded. When everything is in the buffer, Save patches these positions.
 */
#include "loading/cache/FileMapperSaver.h"

#include "loading/cache/CacheFormat.h"
#include "loading/cache/FileMapperLoader.h"
#include "platform/System.h"

#include <cstring>
#include <limits>

namespace {
// Reads the object of an entry from the cache file that contains it. Null if that isn't possible.
std::unique_ptr<IFileMapperObject> Fetch(IFileMapper& owner, const FileMapperEntry& entry)
{
    // The reader is closed on return, so the object must have read all its data by then. With
    // false, Open checks the header but doesn't read the table of contents.
    FileMapperLoadAdd reader;
    reader.SetMapper(owner.GetId(), &owner);
    return std::unique_ptr<IFileMapperObject>(
        reader.Open(entry.file, false) ? owner.CreateAt(reader, entry.offset) : nullptr);
}
} // namespace

bool FileMapperSaver::SaveToFile(const std::string& path)
{
    return Save(path, IFileMapper::GetAll(), false);
}

bool FileMapperSaver::SaveToFile(const std::string& path, IFileMapper& owner)
{
    return Save(path, {&owner}, true);
}

bool FileMapperSaver::Save(const std::string& path, const std::vector<IFileMapper*>& owners, bool standsAlone)
{
    AllocateBuffer();
    WriteUInt(CACHE_MAGIC);
    // The two placeholders are at offsets 4 and 8, right after the magic number, where
    // FileMapperLoader::Open expects them.
    const std::size_t textsBegin = WritePlaceholder();
    const std::size_t textsSize = WritePlaceholder();

    std::vector<IFileMapperObject*> objects;
    // Keeps the fetched objects alive until the end, because `objects` has only plain pointers and
    // m_bodies uses their addresses as keys.
    std::vector<std::unique_ptr<IFileMapperObject>> fetched;
    WriteUInt(static_cast<std::uint32_t>(owners.size()));
    for (IFileMapper* const owner : owners) {
        WriteUInt(owner->GetId());
        const int tables = owner->GetTableCount();
        WriteInt(tables);
        for (int table = 0; table < tables; ++table) {
            std::vector<FileMapperEntry> entries;
            owner->Enumerate(table, entries);
            WriteUInt(static_cast<std::uint32_t>(entries.size()));
            for (FileMapperEntry& entry : entries) {
                // Copy the object into the new file if the new file must stand alone, or if it replaces the
                // file that contains the object.
                if (!entry.file.empty() && (standsAlone || entry.file == path)) {
                    entry.object = fetched.emplace_back(Fetch(*owner, entry)).get();
                    entry.file.clear();
                }
                const bool here = entry.file.empty();
                WriteUInt(WriteStringRef(entry.name.c_str()));
                WriteUInt(WriteStringRef(here ? path.c_str() : entry.file.c_str()));
                // An offset into another file is already final. For an object in this file, the
                // placeholder is written and patched later.
                WriteUInt(here ? WriteObjectRef(entry.object) : static_cast<std::uint32_t>(entry.offset));
                if (here)
                    objects.push_back(entry.object);
            }
        }
    }
    for (IFileMapperObject* const object : objects)
        WriteObject(object);

    // The texts must come after the bodies, because Save of an object can still request new ones.
    const std::size_t begin = m_buffer.size();
    for (auto& [text, offset] : m_texts) {
        offset = static_cast<std::uint32_t>(m_buffer.size());
        WriteCString(text.c_str());
    }
    Patch(textsBegin, static_cast<std::uint32_t>(begin));
    Patch(textsSize, static_cast<std::uint32_t>(m_buffer.size() - begin));
    for (const auto& [text, at] : m_textRefs)
        Patch(at, m_texts[text]);
    for (const auto& [object, at] : m_objectRefs) {
        const auto body = m_bodies.find(object);
        // An object that was referenced but never written becomes a null reference.
        Patch(at, body == m_bodies.end() ? NO_REFERENCE : body->second);
    }
    // Only now may the owners release temporary objects, because their bodies have been written.
    for (IFileMapper* const owner : owners)
        owner->EndSave();

    // Some offsets are stored as signed numbers, which limits the size of the file.
    const bool fits = m_buffer.size() <= std::numeric_limits<std::int32_t>::max();
    // If the cache is too large, nothing is written and the old file stays.
    return fits && WriteBufferToFile(path);
}

std::size_t FileMapperSaver::WritePlaceholder()
{
    WriteUInt(NO_REFERENCE);
    return m_buffer.size() - sizeof NO_REFERENCE;
}

void FileMapperSaver::Patch(std::size_t at, std::uint32_t value)
{
    // Skip a reference that was requested, but not written to the buffer.
    if (at + sizeof value <= m_buffer.size())
        std::memcpy(&m_buffer[at], &value, sizeof value);
}

std::uint32_t FileMapperSaver::WriteObjectRef(IFileMapperObject* object)
{
    if (object)
        m_objectRefs.emplace_back(object, m_buffer.size());
    return NO_REFERENCE;
}

// Equal texts share one entry: two requests for "a" store it once, but patch two positions. Null
// records nothing, so its placeholder stays and is read as null.
std::uint32_t FileMapperSaver::WriteStringRef(const char* text)
{
    if (text) {
        m_texts.try_emplace(text);
        m_textRefs.emplace_back(text, m_buffer.size());
    }
    return NO_REFERENCE;
}

void FileMapperSaver::WriteBytes(const void* source, int count)
{
    const char* const bytes = static_cast<const char*>(source);
    m_buffer.insert(m_buffer.end(), bytes, bytes + count);
}

void FileMapperSaver::WriteObject(IFileMapperObject* object)
{
    if (!object)
        return;
    // Recorded before Save, because the body starts here. Save may write further objects behind
    // it.
    m_bodies[object] = static_cast<std::uint32_t>(m_buffer.size());
    object->Save(*this);
}

void FileMapperSaver::WriteVector2(math::vector2 v)
{
    WriteFloat(v.x);
    WriteFloat(v.y);
}

void FileMapperSaver::WriteFloat(float value)
{
    WriteBytes(&value, sizeof value);
}

void FileMapperSaver::WriteInt(int value)
{
    WriteBytes(&value, sizeof value);
}

void FileMapperSaver::WriteCString(const char* text)
{
    // The length includes the null character, so "abc" takes 4 bytes. The loader relies on it to
    // find the end of a text.
    WriteBytes(text, static_cast<int>(std::strlen(text)) + 1);
}

void FileMapperSaver::WriteUInt(std::uint32_t value)
{
    WriteBytes(&value, sizeof value);
}

void FileMapperSaver::WriteBool(bool value)
{
    // Takes four bytes, because ReadBool reads an int.
    WriteInt(value);
}

void FileMapperSaver::AllocateBuffer()
{
    constexpr std::size_t LARGE_CACHE = 50'000'000;
    // This also clears the recorded references and offsets, so one saver can write several files.
    FreeBuffer();
    m_buffer.reserve(LARGE_CACHE);
}

void FileMapperSaver::WriteBigEndian(std::uint32_t value)
{
    // For example, 0x01020304 becomes the bytes 1, 2, 3, 4 on every platform, while WriteUInt uses
    // the byte order of the machine.
    for (const int shift : {24, 16, 8, 0})
        m_buffer.push_back(static_cast<char>(value >> shift));
}

bool FileMapperSaver::WriteBufferToFile(const std::string& path) const
{
    return System::ReplaceFile(path, m_buffer.data(), m_buffer.size());
}
