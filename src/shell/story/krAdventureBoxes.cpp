// The drawers, crates and cupboards of a scene. The profile records which of them are open.
#include "shell/story/krAdventure.h"

#include "game/profile/Profile.h"
#include "scene/NodeNames.h"
#include "scene/ShowNode.h"
#include "ui/PanelManager.h"

#include <algorithm>

namespace {
constexpr char BOX_ZONES[] = "zone_box*";
const std::string LOCKED_ITEM = "lockeditem_";

// The parts of a zone's name, such as "zone_box20_open". `id` points into that name.
struct BoxZone {
    std::string_view id;
    bool opens;
};

std::optional<BoxZone> ParseZone(std::string_view name)
{
    constexpr auto none = std::string_view::npos;
    const std::size_t idStart = name.find('_') + 1;
    const std::size_t idEnd = name.find('_', idStart);
    if (name.find("zone_box") == none || idEnd == none || idEnd + 1 == name.size())
        return std::nullopt;
    const std::string_view rest = name.substr(idEnd + 1);
    return BoxZone{name.substr(idStart, idEnd - idStart), rest.substr(0, rest.find('_')) == "open"};
}

void ShowOrFade(TransformNode* node, bool visible, bool fades)
{
    fades ? Fade(node, visible) : Show(node, visible);
}

// Shows the box as open or closed. The items in it can be taken only while it is open.
void Present(const krBoxGroup& box, bool open, bool fades)
{
    ShowOrFade(box.openNode.Get(), open, fades);
    ShowOrFade(box.closeNode.Get(), !open, fades);
    for (const ref<Model>& item : box.lockedItems) {
        if (!item)
            continue;
        if (item->GetTag() != STATE_ASIDE)
            ShowOrFade(item.Get(), open, fades);
        Profile::Instance().SetGlobalInt(item->GetName().substr(LOCKED_ITEM.size()), open ? 1 : 0);
    }
}
} // namespace

// --- Setting up the boxes ---

void krAdventure::CreateBoxActions(const std::string& panelName)
{
    for (const auto& zone : PanelManager::Instance().FindControlDescriptors(panelName.c_str(), BOX_ZONES)) {
        if (ParseZone(zone->name))
            AddZoneAction(CreateAction(zone->name, zone->name, false, false));
    }
}

void krAdventure::InitBoxes()
{
    m_boxes.clear();
    for (Model* node : FindObjects(BOX_ZONES)) {
        const std::optional<BoxZone> zone = ParseZone(node->GetName());
        if (!zone)
            continue;
        const std::string id(zone->id);
        krBoxGroup& box = m_boxes[id];
        (zone->opens ? box.openZone : box.closeZone) = node;
        box.openNode = FindObject(id + "_open");
        box.closeNode = FindObject(id + "_close");
        box.factName = GetBoxFact(id);

        for (const std::string& name : Split(GetTextAttribute(*node, "overlap"), ';')) {
            if (const std::optional<BoxZone> covered = ParseZone(name))
                m_boxes[std::string(covered->id)].blockingZones.emplace_back(node);
        }
    }
    for (Model* item : FindObjects(LOCKED_ITEM + "*")) {
        if (const char* id = item->GetAttributeString("box"))
            m_boxes[id].lockedItems.emplace_back(item);
    }
    UpdateBoxBlocking();
}

void krAdventure::ShowBoxStates(bool apply)
{
    if (!apply)
        return;
    for (const auto& [id, box] : m_boxes)
        Present(box, IsSet(box.factName), false);
}

// --- What is open, and what can be opened ---

std::string krAdventure::GetBoxFact(std::string_view id) const
{
    return GetChapter() + "_" + GetLevelName() + "_" + std::string(id) + "_opened";
}

void krAdventure::UpdateBoxBlocking(bool)
{
    for (auto& [id, box] : m_boxes) {
        box.bBlocked = std::ranges::any_of(box.blockingZones, [this](const ref<Model>& node) {
            const std::optional<BoxZone> zone = node ? ParseZone(node->GetName()) : std::nullopt;
            return zone && IsSet(GetBoxFact(zone->id));
        });
    }
}

// Don't rely on m_boxes here: it is empty in scenes that were created only to check their actions.
std::optional<bool> krAdventure::IsBoxActionAvailable(const std::string& name) const
{
    const std::optional<BoxZone> zone = ParseZone(name);
    if (!zone)
        return std::nullopt;
    const auto box = m_boxes.find(zone->id);
    const bool open = IsSet(GetBoxFact(zone->id));
    return zone->opens ? !open && (box == m_boxes.end() || !box->second.bBlocked) : open;
}

bool krAdventure::IsLockedItemReachable(const TransformNode* node) const
{
    const char* id = node ? node->GetAttributeString("box") : nullptr;
    return !id || IsSet(GetBoxFact(id));
}

// --- Opening and shutting ---

bool krAdventure::AnimateBox(const std::string& name, const advActionParams&)
{
    const std::optional<BoxZone> zone = ParseZone(name);
    if (const auto box = zone ? m_boxes.find(zone->id) : m_boxes.end(); box != m_boxes.end())
        Present(box->second, zone->opens, true);
    return zone.has_value();
}

bool krAdventure::ToggleBox(const std::string& name, const advActionParams&)
{
    const std::optional<BoxZone> zone = ParseZone(name);
    if (zone)
        Profile::Instance().SetGlobalInt(GetBoxFact(zone->id), zone->opens ? 1 : -1);
    return zone.has_value();
}
