/*
 * Holds one player's resume place, two times and named texts, and saves them together with the
 * inventory, which lives in a separate singleton. Reading must follow the order of writing,
 * because the values carry no names in the stream. Loading, clearing and destroying the record all
 * empty that shared inventory.
 */
#include "shell/krUnique.h"

#include "adventure/inventory/advInventory.h"
#include "game/profile/Profile.h"
#include "loading/Saver.h"

std::unique_ptr<ProfileUnique> CreateUnique()
{
    return std::make_unique<krUnique>();
}

krUnique::~krUnique()
{
    // The inventory singleton may already be gone when the record is destroyed.
    if (advInventory::IsAlive())
        advInventory::Instance().Clear();
}

krUnique* krUnique::Current()
{
    return dynamic_cast<krUnique*>(Profile::Instance().GetUnique());
}

void krUnique::SetResumeLocation(const std::string& location, const std::string& chapter, std::uint32_t kind)
{
    m_resumeLocation = location;
    m_resumeChapter = chapter;
    m_resumeKind = kind;
}

void krUnique::SetTimeLeft(float hint, float skip)
{
    m_hintTimeLeft = hint;
    m_skipTimeLeft = skip;
}

bool krUnique::WriteGamePart(Saver& stream)
{
    stream.WriteString(m_resumeLocation);
    stream.WriteString(m_resumeChapter);
    stream.WriteUInt(m_resumeKind);
    stream.WriteFloat(m_hintTimeLeft);
    stream.WriteFloat(m_skipTimeLeft);
    advInventory::Instance().Save(stream);
    stream.WriteUInt(static_cast<std::uint32_t>(m_strings.size()));
    for (const auto& [key, value] : m_strings) {
        stream.WriteString(key);
        stream.WriteString(value);
    }
    return true;
}

bool krUnique::ReadGamePart(Saver& stream)
{
    stream.ReadString(m_resumeLocation);
    stream.ReadString(m_resumeChapter);
    stream.ReadUInt(m_resumeKind);
    stream.ReadFloat(m_hintTimeLeft);
    stream.ReadFloat(m_skipTimeLeft);
    advInventory::Instance().Clear();
    advInventory::Instance().Load(stream);

    m_strings.clear();
    std::uint32_t count;
    std::string key, value;
    // Stops at the count or at the first failed string, so a key whose value can't be read isn't
    // stored.
    for (stream.ReadUInt(count); count > 0 && stream.ReadString(key) && stream.ReadString(value); --count)
        m_strings[key] = value;
    return true;
}

void krUnique::Clear()
{
    // The resume kind keeps its value. HasResumeLocation tests only the two strings, so it returns
    // false afterwards.
    ProfileUnique::Clear();
    m_resumeLocation.clear();
    m_resumeChapter.clear();
    advInventory::Instance().Clear();
    m_strings.clear();
}
