/*
 * Keeps one record with a use count for each sound name. During a change of scene, Add and Stop
 * only adjust the count of a known sound, in either order: 1, 2, 1 or 1, 0, 1. PruneSounds then
 * ends those left at 0.
 */
#include "adventure/travel/SceneSounds.h"

#include "audio/SoundManager.h"

#include <algorithm>

int SceneSounds::Add(const std::string& name, float volume)
{
    const auto record = std::ranges::find(m_records, name, &Record::name);
    if (record == m_records.end())
        return m_records.emplace_back(Record{name, PlaySoundEffect(name, volume), 1}).sound;
    // The sound plays on as it is, and the new volume is ignored.
    ++record->useCount;
    return record->sound;
}

// The pointer is only valid until a record is added or removed.
const SceneSounds::Record* SceneSounds::Find(const std::string& name) const
{
    const auto record = std::ranges::find(m_records, name, &Record::name);
    return record != m_records.end() ? &*record : nullptr;
}

bool SceneSounds::Stop(const std::string& name)
{
    const auto record = std::ranges::find(m_records, name, &Record::name);
    if (record == m_records.end())
        return false;
    if (m_changing) {
        // Don't count below 0. If a scene stops a sound twice, the next scene must still be able to keep it.
        record->useCount = std::max(record->useCount - 1, 0);
    } else {
        // Outside a change, the sound ends at once, whatever its use count.
        SoundManager::Instance().Stop(record->sound);
        m_records.erase(record);
    }
    return true;
}

void SceneSounds::PruneSounds()
{
    m_changing = false;
    std::erase_if(m_records, [](const Record& record) {
        if (record.useCount > 0)
            return false;
        SoundManager::Instance().Stop(record.sound);
        return true;
    });
}
