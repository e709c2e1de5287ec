/*
 * Stores tagged values in a byte buffer and reads them back in the same order. Writing goes from
 * OpenWrite or OpenMemory through the Write functions to Close or WriteTo, which puts the buffer
 * into a file with a checksum at its end. OpenRead verifies that checksum before any value is
 * read, and ReadBack switches a buffer in memory to reading. The mode decides which calls work:
 * writing fails while reading, and the reverse. The first read error sticks, so a caller can read
 * a series of values and check the last result.
 */
#include "loading/Saver.h"

#include "core/Log.h"
#include "loading/FileBuffer.h"
#include "platform/System.h"

#include <array>
#include <cerrno>
#include <cstring>
#include <filesystem>
#include <utility>

namespace {
// These numbers are part of the file format. Changing one makes existing files unreadable, so add
// new tags at the end.
enum Tag : unsigned char { INT = 1, UINT, STRING, WSTRING, BOOL, FLOAT, CHAR, BLOB };

// The common CRC-32 with the reflected polynomial: "123456789" gives 0xCBF43926, and empty data
// gives 0.
std::uint32_t Crc32(const char* data, std::size_t size)
{
    // The table is computed at compile time. Each entry is the effect of one byte, so the loop
    // below handles 8 bits per step.
    static constexpr auto TABLE = [] {
        std::array<std::uint32_t, 256> table{};
        for (std::uint32_t i = 0; i < table.size(); ++i) {
            table[i] = i;
            for (int bit = 0; bit < 8; ++bit)
                table[i] = (table[i] >> 1) ^ (table[i] & 1 ? 0xEDB88320 : 0);
        }
        return table;
    }();
    std::uint32_t crc = 0xFFFFFFFF;
    for (std::size_t i = 0; i < size; ++i)
        crc = (crc >> 8) ^ TABLE[(crc ^ static_cast<unsigned char>(data[i])) & 0xFF];
    return ~crc;
}
} // namespace

bool Saver::OpenRead(const std::string& path)
{
    m_mode = Mode::Closed;
    m_error = false;
    const FileBuffer buffer(path, true);
    std::uint32_t crc;
    // A file that is missing or shorter than 8 bytes is refused but keeps its name. Only a wrong
    // checksum leads to a renaming.
    if (!buffer.IsValid() || buffer.GetSize() < 2 * sizeof crc)
        return false;

    const std::size_t size = buffer.GetSize() - sizeof crc;
    std::memcpy(&crc, buffer.GetData() + size, sizeof crc);
    if (crc != Crc32(buffer.GetData(), size)) {
        RenameToBad(path);
        return false;
    }
    m_bytes.assign(buffer.GetData(), buffer.GetData() + size);
    ReadBack();
    return true;
}

// Moves an unusable file out of the way, so that a later save doesn't overwrite it. Returns true
// if the name is free afterwards, which includes the case that there was no file.
bool Saver::RenameToBad(const std::string& path)
{
    if (!System::Exists(path))
        return true;
    constexpr int MOST = 1000;
    // For "a.sav" the names are "a.sav.bad", then "a.sav.2.bad", "a.sav.3.bad" and so on, up to
    // the number 1000.
    std::string badPath = path + ".bad";
    for (int number = 2; number <= MOST && System::Exists(badPath); ++number)
        badPath = path + "." + std::to_string(number) + ".bad";
    const bool moved = System::RenameFile(path, badPath);
    if (moved)
        Log("The file %s can't be used: it was renamed to %s", path.c_str(), badPath.c_str());
    else
        Log("The file %s can't be used, and renaming it failed: nothing is saved under its name",
            path.c_str());
    return moved;
}

bool Saver::OpenWrite(const std::string& path)
{
    m_mode = Mode::Closed;
    m_error = false;
    // Only check the path: Close writes the file.
    const std::filesystem::path folder = std::filesystem::path(path).parent_path();
    // An empty folder means a plain file name such as "a.sav", which needs no folder check.
    if (path.empty() || System::IsFolder(path) || !(folder.empty() || System::IsFolder(folder.string())))
        return false;
    OpenMemory();
    m_path = path;
    return true;
}

bool Saver::Close()
{
    // The mode is closed before the file is written, so a second Close returns false and doesn't
    // save again.
    const Mode mode = std::exchange(m_mode, Mode::Closed);
    return mode == Mode::Writing ? WriteTo(m_path) : mode == Mode::Reading;
}

void Saver::OpenMemory()
{
    m_mode = Mode::Writing;
    m_error = false;
    m_bytes.clear();
}

bool Saver::WriteTo(const std::string& path, bool waitForDisk)
{
    const std::size_t size = m_bytes.size();
    const std::uint32_t crc = Crc32(m_bytes.data(), size);
    const char* const trailer = reinterpret_cast<const char*>(&crc);
    // The checksum is appended only for the duration of the write. The resize below removes it, so
    // the buffer holds just the values again, and can be extended, saved once more or read with
    // ReadBack.
    m_bytes.insert(m_bytes.end(), trailer, trailer + sizeof crc);
    const bool saved = System::ReplaceFile(path, m_bytes.data(), m_bytes.size(), waitForDisk);
    if (!saved)
        Log("Can't save %s: %s. The file keeps its old content", path.c_str(), std::strerror(errno));
    m_bytes.resize(size);
    return saved;
}

void Saver::ReadBack()
{
    m_mode = Mode::Reading;
    m_error = false;
    m_reader = ByteReader(m_bytes.data(), m_bytes.size());
}

// Consumes the tag and checks it. A wrong tag sets m_error, and from then on each read fails until
// the Saver is opened again or ReadBack is called. A call in the wrong mode fails without setting
// m_error.
bool Saver::ReadTag(unsigned char tag)
{
    if (m_mode != Mode::Reading || m_error)
        return false;
    m_error = m_reader.Read<unsigned char>() != tag;
    return !m_error;
}

template <class T>
bool Saver::ReadNumber(unsigned char tag, T& out)
{
    // Without the expected tag, the output is zero rather than left uninitialized. ReadBool relies
    // on this, because it uses the value even after a failure.
    out = ReadTag(tag) ? m_reader.Read<T>() : T{};
    m_error = m_error || m_reader.HasFailed();
    return m_mode == Mode::Reading && !m_error;
}

template <class Text>
bool Saver::ReadText(unsigned char tag, Text& out)
{
    // The stored length counts characters, not bytes: a WSTRING of length 3 is followed by 6
    // bytes.
    constexpr std::size_t UNIT = sizeof(typename Text::value_type);
    out.clear();
    std::uint32_t length;
    if (!ReadNumber(tag, length))
        return false;
    // The bytes are fetched before the output is resized, so a damaged, huge length fails here
    // instead of causing a huge allocation.
    const auto bytes = m_reader.ReadBytes(length * UNIT);
    m_error = m_reader.HasFailed();
    if (m_error)
        return false;
    out.resize(length);
    std::copy(bytes.begin(), bytes.end(), reinterpret_cast<std::uint8_t*>(out.data()));
    return true;
}

bool Saver::ReadBlob(std::vector<char>& out)
{
    return ReadText(BLOB, out);
}

bool Saver::ReadChar(char& out)
{
    const bool read = ReadNumber(CHAR, out);
    // A failed read gives a space, not the zero that ReadNumber has stored.
    if (!read)
        out = ' ';
    return read;
}

bool Saver::ReadFloat(float& out)
{
    return ReadNumber(FLOAT, out);
}

bool Saver::ReadBool(bool& out)
{
    // WriteBool stores 4 bytes, so the same number must be read here. Any value except 0 counts as
    // true.
    std::uint32_t value;
    const bool read = ReadNumber(BOOL, value);
    out = value != 0;
    return read;
}

bool Saver::ReadWString(std::u16string& out)
{
    return ReadText(WSTRING, out);
}

bool Saver::ReadString(std::string& out)
{
    return ReadText(STRING, out);
}

bool Saver::ReadUInt(std::uint32_t& out)
{
    return ReadNumber(UINT, out);
}

bool Saver::ReadInt(int& out)
{
    return ReadNumber(INT, out);
}

bool Saver::Write(const void* data, std::size_t size)
{
    if (m_mode != Mode::Writing)
        return false;
    const char* const bytes = static_cast<const char*>(data);
    m_bytes.insert(m_bytes.end(), bytes, bytes + size);
    return true;
}

// Appends the tag and then the value's bytes as they are in memory, without padding. An int thus
// takes 5 bytes.
bool Saver::WriteTagged(unsigned char tag, const void* data, std::size_t size)
{
    return Write(&tag, sizeof tag) && Write(data, size);
}

bool Saver::WriteText(unsigned char tag, const void* text, std::size_t length, std::size_t unit)
{
    // The length must fit into 32 bits. A length of 2^32 + 1 would be stored as 1, so the
    // comparison fails and nothing is written.
    const auto stored = static_cast<std::uint32_t>(length);
    return length == stored && WriteTagged(tag, &stored, sizeof stored) && Write(text, length * unit);
}

// Writes no tag: 3 bytes of data take 7 in the buffer, 4 of them for the length.
bool Saver::WriteRaw(const void* data, std::uint32_t length)
{
    return Write(&length, sizeof length) && Write(data, length);
}

bool Saver::WriteCString(const char* text)
{
    // The text is stored as a BLOB without its NUL, so ReadBlob reads it back, and ReadString
    // would fail at the tag. Null is stored like an empty text.
    return WriteText(BLOB, text, text ? std::strlen(text) : 0, 1);
}

bool Saver::WriteChar(char value)
{
    return WriteTagged(CHAR, &value, sizeof value);
}

bool Saver::WriteFloat(float value)
{
    return WriteTagged(FLOAT, &value, sizeof value);
}

bool Saver::WriteBool(bool value)
{
    const std::uint32_t stored = value;
    return WriteTagged(BOOL, &stored, sizeof stored);
}

bool Saver::WriteWString(const std::u16string& text)
{
    return WriteText(WSTRING, text.data(), text.size(), sizeof(char16_t));
}

bool Saver::WriteString(const std::string& text)
{
    return WriteText(STRING, text.data(), text.size(), 1);
}

bool Saver::WriteUInt(std::uint32_t value)
{
    return WriteTagged(UINT, &value, sizeof value);
}

bool Saver::WriteInt(int value)
{
    return WriteTagged(INT, &value, sizeof value);
}
