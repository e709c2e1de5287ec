/*
 * Stores a player's global values, the selected scope and the values of each scope in a stream,
 * behind a marker. WriteValues and ReadValues must keep the same order, and each map is preceded
 * by its size.
 */
#include "game/profile/ProfileUnique.h"

#include "loading/Saver.h"

namespace {
constexpr int VALUES_MARKER = 0x56415253;

void WriteMap(Saver& stream, const ProfileUnique::Values& values)
{
    stream.WriteUInt(static_cast<std::uint32_t>(values.size()));
    for (const auto& [key, value] : values) {
        stream.WriteString(key);
        // The casts keep negative values: -1 is stored as 4294967295 and read back as -1.
        stream.WriteUInt(static_cast<std::uint32_t>(value));
    }
}

ProfileUnique::Values ReadMap(Saver& stream)
{
    ProfileUnique::Values values;
    std::uint32_t count;
    std::string key;
    std::uint32_t value;
    // The keys are stored in order, so each one belongs at the end of the map.
    for (stream.ReadUInt(count); count > 0 && stream.ReadString(key) && stream.ReadUInt(value); --count)
        values.insert_or_assign(values.end(), key, static_cast<int>(value));
    return values;
}
} // namespace

void ProfileUnique::Clear()
{
    m_global.clear();
    m_session.clear();
    m_scope.clear();
    m_scopes.clear();
}

bool ProfileUnique::WriteValues(Saver& stream) const
{
    stream.WriteInt(VALUES_MARKER);
    WriteMap(stream, m_global);
    stream.WriteString(m_scope);
    stream.WriteUInt(static_cast<std::uint32_t>(m_scopes.size()));
    for (const auto& [name, values] : m_scopes) {
        stream.WriteString(name);
        WriteMap(stream, values);
    }
    return true;
}

bool ProfileUnique::ReadValues(Saver& stream)
{
    // The qualified call skips the override of a derived class, so the game's own values stay. It
    // comes before the marker check, so the maps are empty even if the result is false.
    ProfileUnique::Clear();
    int marker;
    if (!stream.ReadInt(marker) || marker != VALUES_MARKER)
        return false;

    m_global = ReadMap(stream);
    stream.ReadString(m_scope);
    std::uint32_t count;
    std::string name;
    for (stream.ReadUInt(count); count > 0 && stream.ReadString(name); --count)
        m_scopes[name] = ReadMap(stream);
    return true;
}
