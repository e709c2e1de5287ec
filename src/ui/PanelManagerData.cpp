// The part of PanelManager that holds the descriptions of panels and the styles of buttons, from documents or
// from the data cache.
#include "loading/cache/FileMapperLoad.h"
#include "scene/WildcardMask.h"
#include "ui/PanelManager.h"
#include "ui/descriptions/CacheRecord.h"

#include <cstring>
#include <iterator>

namespace {
const RegisterFileMapper<PanelManager> registerPanels(FourCC("PNLS"));

// Adds each matching control before the matches among its children. The results are aliases of the
// pointer passed in, so they share ownership with the description at the top, and one result is
// enough to keep the whole tree in memory.
void CollectControls(const std::shared_ptr<const CONTROL_DESCRIPTOR>& first, const WildcardMask& mask,
                     std::vector<std::shared_ptr<const CONTROL_DESCRIPTOR>>& found)
{
    for (const CONTROL_DESCRIPTOR* head = first.get(); head; head = head->nextSibling.get()) {
        const CONTROL_DESCRIPTOR* variant = head->GetLocalized();
        // A control that has no variant to show is left out together with its children.
        if (!variant)
            continue;
        if (mask.Match(variant->name.c_str()))
            found.emplace_back(first, variant);
        // A variant without children gives a null pointer here, and the inner call then ends at
        // once.
        CollectControls(std::shared_ptr<const CONTROL_DESCRIPTOR>(first, variant->GetFirstChild(*head)), mask,
                        found);
    }
}

std::unique_ptr<IFileMapperObject> MakeRecord(std::uint32_t tag)
{
    // The tag is the first number of the record, which CreateAt reads just before this call. Tags
    // not listed here are left to CONTROL_DESCRIPTOR::Create.
    switch (tag) {
    case TAG_PANEL:
        return std::make_unique<PANEL_DESCRIPTOR>();
    case TAG_STYLE:
        return std::make_unique<BUTTON_STYLE>();
    case TAG_TEXT:
        return std::make_unique<TEXT_DESCRIPTOR>();
    case ATTRIBUTE_DESCRIPTOR::TAG:
        return std::make_unique<ATTRIBUTE_DESCRIPTOR>();
    default:
        return CONTROL_DESCRIPTOR::Create(tag);
    }
}
} // namespace

// Reads the panel from the data cache on its first use, then picks the variant for the language.
// The result is null for a null or unknown name, a failed read, or a panel without a suitable
// variant.
std::shared_ptr<const PANEL_DESCRIPTOR> PanelManager::FindDescription(const char* name)
{
    const auto found = name ? m_descriptions.find(std::string_view(name)) : m_descriptions.end();
    if (found == m_descriptions.end() || !LoadEntry(found->first, found->second))
        return nullptr;
    const std::shared_ptr<const PANEL_DESCRIPTOR> head = found->second.description;
    const PANEL_DESCRIPTOR* variant = head->GetLocalized();
    // Share ownership with the first variant, since the chosen one is part of its chain and has no
    // owner count of its own here.
    return variant ? std::shared_ptr<const PANEL_DESCRIPTOR>(head, variant) : nullptr;
}

std::shared_ptr<PANEL_DESCRIPTOR> PanelManager::FindOrAddDescription(const std::string& name, bool& added)
{
    // This creates an entry if the name is new. LoadEntry then makes sure that a panel which is
    // still waiting in the cache is read, not replaced by an empty description.
    PanelEntry& entry = m_descriptions[name];
    added = !LoadEntry(name, entry);
    if (added) {
        entry.description = std::make_shared<PANEL_DESCRIPTOR>();
        entry.description->name = name;
    }
    return entry.description;
}

// Returns whether the description is in memory, after reading it if the entry still has an offset
// into the cache. An offset of -1 means that there is nothing left to read.
bool PanelManager::LoadEntry(const std::string& name, PanelEntry& entry)
{
    if (!entry.description && entry.offset >= 0) {
        entry.description = CreateReferenced<PANEL_DESCRIPTOR>(FileMapperLoad::Instance(), *this,
                                                               static_cast<std::uint32_t>(entry.offset));
        // Clear the offset even if the read failed, so that later lookups don't repeat the read
        // and the log message.
        entry.offset = -1;
        if (!entry.description)
            Log("PanelManager: the data cache holds no panel %s", name.c_str());
        // Name the whole chain, because FindDescription may hand out a later variant. The cast
        // requires that the variants of a panel are panel descriptions too. After a failed read,
        // the loop doesn't run.
        for (LOCALE_DESCRIPTOR* variant = entry.description.get(); variant;
             variant = variant->GetNextVariant())
            static_cast<PANEL_DESCRIPTOR*>(variant)->name = name;
    }
    return entry.description != nullptr;
}

// Both arguments must be valid strings. The names in m_descriptions are sorted, so those with the
// same beginning are neighbours: "Shop*" starts at the first name not below "Shop" and stops at
// the first one without that beginning. A mask such as "*" has an empty beginning and visits the
// whole map.
std::vector<std::shared_ptr<const CONTROL_DESCRIPTOR>>
PanelManager::FindControlDescriptors(const char* panels, const char* pattern)
{
    std::vector<std::shared_ptr<const CONTROL_DESCRIPTOR>> found;
    const WildcardMask panelMask(panels);
    const WildcardMask controlMask(pattern);
    // Skip all panels whose names don't start like the pattern. Most callers pass a full name, and hints
    // cause many calls.
    const std::string_view beginning(panels, std::strcspn(panels, "*?"));
    for (auto panel = m_descriptions.lower_bound(beginning);
         panel != m_descriptions.end() && panel->first.starts_with(beginning); ++panel) {
        const char* const name = panel->first.c_str();
        // Test the mask first, so that panels which don't match stay unread in the cache.
        const std::shared_ptr<const PANEL_DESCRIPTOR> description =
            panelMask.Match(name) ? FindDescription(name) : nullptr;
        if (description)
            CollectControls(
                std::shared_ptr<const CONTROL_DESCRIPTOR>(description, description->controls.get()),
                controlMask, found);
    }
    return found;
}

// Returns null for a name that is already taken, and leaves the existing style as it is.
std::shared_ptr<BUTTON_STYLE> PanelManager::AddStyle(const std::string& name)
{
    const auto [entry, added] = m_styles.try_emplace(name);
    if (!added)
        return nullptr;
    entry->second = std::make_shared<BUTTON_STYLE>();
    return entry->second;
}

std::shared_ptr<BUTTON_STYLE> PanelManager::FindStyle(const char* name) const
{
    const auto found = name ? m_styles.find(std::string_view(name)) : m_styles.end();
    return found != m_styles.end() ? found->second : nullptr;
}

// Searches by address through the whole map. The returned text belongs to the map's key, so it is
// valid only as long as that style stays in the map.
const char* PanelManager::FindStyleName(const BUTTON_STYLE* style) const
{
    for (const auto& [name, entry] : m_styles) {
        if (style && entry.get() == style)
            return name.c_str();
    }
    return nullptr;
}

// --- The data cache ---

int PanelManager::GetObjectCount(int table)
{
    return static_cast<int>(table == 0 ? m_descriptions.size() : m_styles.size());
}

// The index is a position in the sorted map, so adding a name between two calls can shift the
// panels or styles behind it. An index out of range gives the name "unknown" and no object.
void PanelManager::Describe(int table, int index, FileMapperEntry& entry)
{
    entry = {};
    if (index < 0 || index >= GetObjectCount(table)) {
        entry.name = "unknown";
    } else if (table == 0) {
        const auto panel = std::next(m_descriptions.begin(), index);
        // The caller writes a new data cache, and needs the description in memory. So load it if it hasn't
        // been read from the current cache yet.
        LoadEntry(panel->first, panel->second);
        entry.name = panel->first;
        entry.object = panel->second.description.get();
    } else {
        const auto style = std::next(m_styles.begin(), index);
        entry.name = style->first;
        entry.object = style->second.get();
    }
}

// Only notes where the object lies. A panel is read when LoadEntry first needs it, a style when
// FixUp runs. A panel entry with the same name is replaced, along with its loaded description.
void PanelManager::AddObject(int table, const char* name, int offset, const char*)
{
    if (table == 0)
        m_descriptions[name] = {nullptr, offset};
    else
        m_cachedStyles.emplace_back(name, offset);
}

void PanelManager::FixUp(IFileMapperLoader& loader)
{
    for (const auto& [name, offset] : m_cachedStyles) {
        // A style that can't be read is skipped, so a style already known by that name remains.
        // Otherwise the cached one takes its place.
        if (std::shared_ptr<BUTTON_STYLE> style =
                CreateReferenced<BUTTON_STYLE>(loader, *this, static_cast<std::uint32_t>(offset)))
            m_styles[name] = std::move(style);
    }
    m_cachedStyles.clear();
}

// Reading a record can lead back here for the records it refers to. m_readDepth counts these
// nested calls, and the marks set by MarkRead last until the outermost call ends.
IFileMapperObject* PanelManager::CreateAt(IFileMapperLoader& loader, int offset)
{
    ++m_readDepth;
    IFileMapperObject* object =
        CreateObjectAt(loader, *this, offset, [&]() -> std::unique_ptr<IFileMapperObject> {
            // Check the mark before reading the tag: a repeated record gives null, which also ends
            // a cycle of references.
            return MarkRead(offset) ? MakeRecord(loader.ReadUInt()) : nullptr;
        });
    if (--m_readDepth == 0) {
        // Reset just the places that were marked, because m_isRead can be as long as the largest
        // offset. Afterwards another description can read the same records again.
        for (int read : m_readOffsets)
            m_isRead[static_cast<size_t>(read)] = false;
        m_readOffsets.clear();
    }
    return object;
}

// Marks a record of the data cache as read. False if it was already read for the current description:
// language variants may repeat references of the first variant, and the references in a damaged cache may
// form a cycle.
bool PanelManager::MarkRead(int offset)
{
    const auto place = static_cast<size_t>(offset);
    // The offset itself is the index: offset 40 needs 41 places. New places start as unread.
    if (place >= m_isRead.size())
        m_isRead.resize(place + 1);
    if (m_isRead[place])
        return false;
    m_isRead[place] = true;
    m_readOffsets.push_back(offset);
    return true;
}
