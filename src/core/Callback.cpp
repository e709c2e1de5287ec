/*
 * Runs the stored functions once, skipping those whose owner is gone.
 */
#include "core/Callback.h"

#include <utility>

void Callback::AddFunction(NodeCallback function)
{
    m_entries.push_back({std::move(function), {}, false});
}

bool Callback::Invoke(TransformNode* node, ref_object* life)
{
    if (m_entries.empty())
        return false;
    // The list is emptied first, so that functions which add entries don't disturb this loop.
    const std::vector<Entry> entries = std::exchange(m_entries, {});
    const ref<ref_object> alive(life);
    for (const Entry& entry : entries) {
        if (entry.function && (!entry.owned || entry.owner.IsValid()))
            entry.function(alive.IsValid() ? node : nullptr);
    }
    return true;
}
