#include "core/UpdateList.h"

#include "core/IUpdate.h"

#include <algorithm>

void UpdateList::Add(IUpdate* object)
{
    if (std::ranges::find(m_entries, object, &Entry::object) == m_entries.end())
        m_entries.push_back({object});
}

void UpdateList::Remove(IUpdate* object)
{
    if (const auto found = std::ranges::find(m_entries, object, &Entry::object); found != m_entries.end())
        found->object = nullptr;
}

void UpdateList::PreUpdate(float time)
{
    // Use an index, because an object may add other objects to the list.
    for (std::size_t i = 0; i < m_entries.size(); ++i)
        if (IUpdate* object = m_entries[i].object; object && !m_entries[i].finished)
            object->PreUpdate(time);
}

void UpdateList::Update(float time)
{
    ++m_depth;
    for (std::size_t i = 0; i < m_entries.size(); ++i) {
        IUpdate* object = m_entries[i].object;
        if (!object || m_entries[i].finished)
            continue;
        ++m_entries[i].running;
        const bool stays = object->Update(time);

        // The object may have removed itself from the list, or been destroyed. In both cases, entry.object is
        // null.
        Entry& entry = m_entries[i];
        --entry.running;
        if (!stays)
            entry.finished = true;
        if (entry.finished && entry.running == 0 && entry.object) {
            entry.object = nullptr;
            delete object;
        }
    }
    // A nested call must not erase entries, because the outer call still loops over them. Calls are nested if
    // an object plays back recorded input in its Update: the playback runs whole frames.
    if (--m_depth == 0)
        std::erase_if(m_entries, [](const Entry& entry) { return !entry.object; });
}
