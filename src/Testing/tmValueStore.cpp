/*
 * Keeps named values in a map and converts them to and from a binary file. Load reads the number
 * of entries and then decodes one entry at a time into the store through the setters, so a failure
 * midway leaves the earlier entries in place. Save builds the whole file in memory before it hands
 * it to System::ReplaceFile. The two sides must change together: Save writes the index of the
 * variant's type, and ReadEntry chooses by this number how to read the bytes.
 */
#include "Testing/tmValueStore.h"

#include "core/ByteReader.h"
#include "core/Log.h"
#include "loading/FileBuffer.h"
#include "platform/System.h"

// The format of the file: the number of entries, then the name, type and value of each entry. The size of
// each name and value is stored in front of it, and texts end with a zero byte. All numbers have 32 bits,
// with the lowest byte first.

namespace {
using Bytes = std::span<const std::uint8_t>;
// These numbers must match the positions of the types in tmValueStore::Value. ReadEntry treats any
// other number as a text.
enum Type : std::uint32_t { INTEGER = 0, FLOAT = 1 };

Bytes ReadField(ByteReader& reader)
{
    return reader.ReadBytes(reader.ReadLittle32());
}

// Null if the bytes don't end with a zero byte.
const char* AsText(Bytes bytes)
{
    // The size counts the zero byte, so "ab" has three bytes. The result points into the given
    // bytes, so it must be copied before their buffer is destroyed.
    return !bytes.empty() && bytes.back() == 0 ? reinterpret_cast<const char*>(bytes.data()) : nullptr;
}

// Checks the entire entry before it calls a setter, so a damaged entry adds nothing.
bool ReadEntry(ByteReader& reader, tmValueStore& store)
{
    const char* const name = AsText(ReadField(reader));
    const std::uint32_t type = reader.ReadLittle32();
    const Bytes value = ReadField(reader);
    const bool isNumber = type == INTEGER || type == FLOAT;
    // A number must have exactly four bytes. A text either has no bytes, which means null, or ends
    // with a zero byte.
    const bool fits = isNumber ? value.size() == sizeof(std::int32_t) : value.empty() || AsText(value);
    if (reader.HasFailed() || !name || !fits)
        return false;

    if (type == INTEGER)
        store.SetInt(name, ByteReader(value).Read<std::int32_t>());
    else if (type == FLOAT)
        store.SetFloat(name, ByteReader(value).Read<float>());
    else
        store.SetString(name, AsText(value));
    return true;
}

void WriteNumber(std::string& file, std::size_t number)
{
    // The cast keeps the lowest byte of each shifted number: 258 becomes the bytes 2, 1, 0, 0.
    for (int shift = 0; shift < 32; shift += 8)
        file += static_cast<char>(number >> shift);
}

void WriteField(std::string& file, std::uint32_t bits)
{
    WriteNumber(file, sizeof bits);
    WriteNumber(file, bits);
}

// A null text gets the size 0 and no bytes. An empty text gets the size 1 and a zero byte, so
// ReadEntry can tell the two apart.
void WriteField(std::string& file, const std::optional<std::string>& text)
{
    WriteNumber(file, text ? text->size() + 1 : 0);
    if (text)
        file.append(text->c_str(), text->size() + 1);
}
} // namespace

bool tmValueStore::Load(const std::string& path)
{
    const FileBuffer file(path);
    if (!file.IsValid())
        return false;
    ByteReader reader(file.GetData(), file.GetSize());
    std::uint32_t left = reader.ReadLittle32();
    while (left > 0 && ReadEntry(reader, *this))
        --left;
    // The reader is tested too, because a file that is too short for the number of entries could
    // also leave 0 here.
    const bool whole = left == 0 && !reader.HasFailed();
    if (!whole)
        Log("The file of test values %s is damaged: only the values before the damage are read",
            path.c_str());
    return whole;
}

const tmValueStore::Value* tmValueStore::Find(const char* name) const
{
    // A null name must not reach the map, which would compare it with its strings.
    const auto found = name ? m_values.find(name) : m_values.end();
    return found == m_values.end() ? nullptr : &found->second;
}

int tmValueStore::GetInt(const char* name) const
{
    // get_if accepts a null pointer, so an unknown name and a value of another type both end up as
    // null here. A stored -1 looks the same to the caller as a missing value.
    const auto* value = std::get_if<std::int32_t>(Find(name));
    return value ? *value : -1;
}

float tmValueStore::GetFloat(const char* name) const
{
    const auto* value = std::get_if<float>(Find(name));
    return value ? *value : -1.0f;
}

const char* tmValueStore::GetString(const char* name) const
{
    const auto* value = std::get_if<Text>(Find(name));
    // The first test fails if there is no text of this name, the second if the stored text is
    // null. The returned pointer is valid only until the entry is changed or the store is
    // destroyed.
    return value && *value ? (*value)->c_str() : nullptr;
}

void tmValueStore::SetString(const std::string& name, const char* value)
{
    m_values[name] = value ? Text(value) : Text();
}

bool tmValueStore::Save(const std::string& path) const
{
    std::string file;
    WriteNumber(file, m_values.size());
    // The map is sorted by name, so equal values are written in the same order, whatever the order
    // in which they were set.
    for (const auto& [name, value] : m_values) {
        WriteField(file, name);
        WriteNumber(file, value.index());
        if (const auto* number = std::get_if<std::int32_t>(&value))
            WriteField(file, static_cast<std::uint32_t>(*number));
        else if (const auto* fraction = std::get_if<float>(&value))
            WriteField(file, std::bit_cast<std::uint32_t>(*fraction));
        else
            WriteField(file, std::get<Text>(value));
    }
    const bool written = System::ReplaceFile(path, file.data(), file.size());
    if (!written)
        Log("Can't write the test values %s", path.c_str());
    return written;
}
