#include "adventure/inventory/advInventory.h"

#include "adventure/inventory/advInventoryStrip.h"
#include "loading/Saver.h"

#include <algorithm>

advInventory::advInventory()
{
    m_destroyedSlot.Connect(SIGNAL_PANEL_DESTROYED, this, &advInventory::OnPanelDestroyed);
}

advInventory::~advInventory() = default;

// --- Queries ---

int advInventory::FindRecord(std::string_view name) const
{
    int index = GetItemCount() - 1;
    while (index >= 0 && GetRecord(index).name != name)
        --index;
    return index;
}

advInventory::ItemId advInventory::ParseItemId(const std::string& id) const
{
    ItemId item{id, -1, 1};
    if (const std::size_t mark = id.find("_index"); mark != std::string::npos && mark > 0) {
        item.name = id.substr(0, mark);
        item.needed = ParseInt(id.c_str() + id.rfind('_') + 1);
    }
    if (const int index = FindRecord(item.name); index >= 0)
        item.collected = GetRecord(index).collected;
    return item;
}

bool advInventory::IsItemComplete(std::string_view name) const
{
    const int index = FindRecord(name);
    return index >= 0 && GetRecord(index).IsComplete();
}

advInventoryItem* advInventory::FindItemObject(std::string_view name) const
{
    return m_panel && IsItemComplete(name) ? GetRecord(FindRecord(name)).object.Get() : nullptr;
}

// --- Changing the records ---

advInventoryItem* advInventory::InsertItem(const std::string& name, int collected, int needed)
{
    int index = FindRecord(name);
    if (index < 0) {
        index = GetItemCount();
        m_records.push_back({name});
    }
    advInventoryRecord& record = m_records[static_cast<std::size_t>(index)];
    record.collected = collected;
    record.needed = needed;
    if (!m_panel)
        return nullptr;

    const ref<advInventoryItem> previous = record.object;
    advInventoryItem* object = CreateObject(record);
    object->m_previous = previous;
    object->m_arriving = true;
    ScrollToPosition(index);
    return object;
}

void advInventory::RemoveItem(std::string name)
{
    EraseRecord(std::ranges::find(m_records, name, &advInventoryRecord::name));
}

void advInventory::RemoveItemObject(advInventoryItem* object)
{
    if (!object)
        return;
    const ref<advInventoryItem> used(object);
    const auto record = std::ranges::find(
        m_records, object, [](const advInventoryRecord& candidate) { return candidate.object.Get(); });
    if (record != m_records.end())
        EraseRecord(record);
    else
        RemoveItem(object->GetName());
    // A model of an earlier bar belongs to no record, so the code above hasn't destroyed it.
    if (used)
        used->Release();
}

void advInventory::EraseRecord(std::vector<advInventoryRecord>::iterator record)
{
    if (record == m_records.end())
        return;
    const ref<advInventoryItem> object = record->object;
    m_records.erase(record);
    if (object)
        object->Release();
    Layout();
}

void advInventory::Clear()
{
    for (const advInventoryRecord& record : std::exchange(m_records, {})) {
        if (record.object)
            record.object->Release();
    }
    m_offset = 0;
    Layout();
}

// --- Saving and loading ---

void advInventory::Save(Saver& stream) const
{
    stream.WriteUInt(static_cast<std::uint32_t>(m_records.size()));
    std::uint32_t position = 0;
    for (const advInventoryRecord& record : m_records) {
        stream.WriteString(record.name);
        stream.WriteUInt(position++);
        stream.WriteUInt(static_cast<std::uint32_t>(record.collected));
        stream.WriteUInt(static_cast<std::uint32_t>(record.needed));
    }
}

void advInventory::Load(Saver& stream)
{
    std::uint32_t count = 0;
    stream.ReadUInt(count);
    for (; count > 0; --count) {
        std::string name;
        std::uint32_t position = 0;
        std::uint32_t collected = 0;
        std::uint32_t needed = 0;
        if (!stream.ReadString(name) || !stream.ReadUInt(position) || !stream.ReadUInt(collected) ||
            !stream.ReadUInt(needed))
            break;
        const int parts = static_cast<int>(needed);
        if (parts >= 1 && !name.empty())
            m_records.push_back({std::move(name), std::clamp(static_cast<int>(collected), 0, parts), parts});
    }
    Layout();
}
