// Handles clicks on a scene's zones, and follows its exits.
#include "adventure/scene/advAdventure.h"

#include "adventure/inventory/advInventory.h"
#include "adventure/travel/advGameManager.h"
#include "game/Cursors.h"
#include "game/level/ReadAhead.h"
#include "input/Mouse.h"
#include "scene/NodeNames.h"

#include <utility>

namespace {
// Clicks on these types of zone go to OnHOItemClicked: the object is part of a search instead of
// acting on its own.
bool IsSearched(const Model& zone)
{
    const int type = advAdventure::GetZoneType(&zone);
    return type == ZONE_SHAPE || type == ZONE_LISTED || type == ZONE_PART;
}

int GetExitCursor(const Model& zone)
{
    // An exit with tag 0 has no cursor of its own and gets the down arrow. SetupZone uses the same
    // value, so such an exit also gets direction 2.
    return zone.GetTag() == 0 ? CURSOR_DOWN : zone.GetTag();
}
} // namespace

void advAdventure::SetupZone(Model& node)
{
    const std::optional<Exit> exit = Exit::Find(node.GetName());
    // A replay from the bonus section has no exits.
    if (exit && IsBonusReplay())
        return;
    // Load the textures of close-ups and puzzles in advance: they can open over this scene, which would
    // otherwise freeze for a moment. Other scenes open behind a fade.
    if (exit && exit->kind != Exit::Location) {
        // For chapter "ch1" and target "desk", the names are "ch1_desk" and "Main_ch1_desk".
        const std::string panel = GetChapter() + "_" + std::string(exit->target);
        ReadAhead(GetGamePanel(), panel);
        ReadAhead(GetGamePanel(), "Main_" + panel);
    }
    AddZoneAuto(&node);
    // The alpha of 0 makes the zone itself invisible to the player, while its children stay on
    // display.
    node.SetColor(0x00FFFFFF, TransformNode::ColorAndAlpha);
    node.SetShowChilds(true);

    // Maps a cursor to the direction that ClickZone expects: CURSOR_DOWN gives index 0, and so
    // direction 2. The range from CURSOR_DOWN to CURSOR_UP must not exceed the four entries. If
    // two exits share a cursor, the one set up last gets the direction.
    constexpr std::size_t directionOfCursor[] = {2, 3, 1, 0};
    if (const int cursor = GetExitCursor(node); exit && cursor >= CURSOR_DOWN && cursor <= CURSOR_UP)
        m_directionZones[directionOfCursor[cursor - CURSOR_DOWN]] = &node;
}

void advAdventure::AddZone(Model* node, int type)
{
    if (!node)
        return;
    GameLevel::AddZone(node);
    SetZoneType(node, type);
}

void advAdventure::AddZoneAuto(Model* node)
{
    if (!node)
        return;
    AddDropZone(node);
    AddZone(node, NameContains(*node, "_zoom_") ? ZONE_ZOOM : ZONE_ACTION);
}

void advAdventure::AddZoneNoType(Model* node)
{
    AddZone(node, ZONE_ITEM);
    m_items.emplace_back(node);
}

bool advAdventure::OnZoneClick(Model* zone, int touch)
{
    if (CloseUps::IsInClosedCloseUp(*zone))
        return false;
    // Ignore the second press of a double click if it only lands near an object: the player meant the object
    // that the first press has already found.
    const Mouse& mouse = Mouse::Instance();
    if (IsSearched(*zone) && mouse.MayBeDoubleClick() && !zone->HitTest(mouse.GetPosition()))
        return false;
    switch (GetZoneType(zone)) {
    case ZONE_ITEM:
        PickUpItem(zone);
        return true;
    case ZONE_ACTION:
        return ActivateZone(zone, nullptr, touch);
    case ZONE_SHAPE:
        return OnHOItemClicked(zone, SEARCH_SHAPES, true, false);
    case ZONE_LISTED:
        return OnHOItemClicked(zone, SEARCH_LIST, true, false);
    case ZONE_PART:
        return OnHOItemClicked(zone, SEARCH_PARTS, true, false);
    case ZONE_ZOOM:
        return OpenZoom(zone);
    default:
        return false;
    }
}

ref_object& advAdventure::GetPressTaker(Model& zone)
{
    return IsSearched(zone) ? static_cast<ref_object&>(*this) : zone;
}

// Tells in advance whether a click would have an effect, without taking the object. The search is
// asked without force, so the usual checks for lock and view apply.
bool advAdventure::AnswersClick(Model* zone)
{
    if (CloseUps::IsInClosedCloseUp(*zone))
        return false;
    switch (GetZoneType(zone)) {
    case ZONE_SHAPE:
        return m_search.CanTake(*zone, SEARCH_SHAPES, false);
    case ZONE_LISTED:
        return m_search.CanTake(*zone, SEARCH_LIST, false);
    case ZONE_PART:
        return m_search.CanTake(*zone, SEARCH_PARTS, false);
    default:
        return IsZoneVisible(zone);
    }
}

bool advAdventure::UpdateZoneCursor(Model* zone, Model* item, bool over)
{
    const bool isZoom = GetZoneType(zone) == ZONE_ZOOM;
    // A zoom zone accepts the pointer even while an item is held, and refuses only if the pointer
    // is over it while a close-up is open. Other zones refuse as soon as an item is held, which
    // leaves the cursor unchanged.
    if (isZoom ? over && GetOpenCloseUp() : item != nullptr)
        return false;
    const int cursor = isZoom                        ? CURSOR_ZOOM
                       : Exit::Find(zone->GetName()) ? GetExitCursor(*zone)
                                                     : zone->GetTag();
    advGameManager::Instance().SetCursor(over ? cursor : 0);
    return true;
}

bool advAdventure::ActivateZone(Model* zone, Model* item, int)
{
    const std::optional<Exit> exit = zone ? Exit::Find(zone->GetName()) : std::nullopt;
    // An exit can't be followed with an item in hand or from behind an open close-up. For a null
    // zone, `exit` is empty, so the test ends before the zone is used.
    if (!exit || !zone->IsVisible() || item || GetOpenCloseUp())
        return false;
    Follow(*exit);
    return true;
}

bool advAdventure::ClickZone(int direction)
{
    // A direction outside the table, or one without an exit, gives null, and the function then
    // returns false.
    Model* zone = direction >= 0 && direction < std::ssize(m_directionZones)
                      ? m_directionZones[static_cast<std::size_t>(direction)].Get()
                      : nullptr;
    return zone && ActivateZone(zone, nullptr, -1);
}

void advAdventure::Follow(const Exit& exit)
{
    ResetCursor();
    HideTutorialText();
    advGameManager& manager = advGameManager::Instance();
    const std::string target(exit.target);
    switch (exit.kind) {
    case Exit::Location:
        TravelTo(target);
        break;
    case Exit::CloseUp:
        manager.StartMiniAdventure(target, GetChapter(), true);
        break;
    case Exit::Minigame:
        manager.StartMinigame(target, GetChapter(), true, false, false);
        break;
    }
}

// There is room for one destination: if the player clicks the exit to A and then the one to B
// while an object flies, the scene travels to B. OnInputBlocked starts the postponed travel.
void advAdventure::TravelTo(const std::string& place)
{
    // Wait until the objects in flight have landed. If the scene already waits to travel, only change the
    // destination.
    if (m_search.HasFlights() || !m_travelTarget.empty())
        m_travelTarget = place;
    else
        advGameManager::Instance().StartAdventure(place, GetChapter(), true, false);
}

bool advAdventure::IsAnythingFlying() const
{
    return m_search.HasFlights() || advInventory::Instance().IsReceiving();
}

void advAdventure::OnInputBlocked(bool blocked)
{
    // Starts the postponed travel once the input is free again. std::exchange empties the target
    // at the same moment, so that a later call doesn't start the same travel twice.
    if (!blocked && !m_travelTarget.empty() && !IsAnythingFlying() && !IsOutOfReach() && !IsUnderDialog())
        advGameManager::Instance().StartAdventure(std::exchange(m_travelTarget, {}), GetChapter(), true,
                                                  false);
}
