#include "game/level/LevelZones.h"

#include "core/RunSettings.h"
#include "game/Cursors.h"
#include "game/GameLevel.h"
#include "game/GameManager.h"
#include "game/level/NodeLists.h"
#include "input/Mouse.h"
#include "ui/PanelManager.h"

#include <utility>

void LevelZones::Add(TransformNode* node)
{
    if (Model* zone = node ? node->AsModel() : nullptr)
        m_zones.emplace_back(zone);
}

bool LevelZones::Remove(const TransformNode* node)
{
    return EraseNode(m_zones, node);
}

// --- Menu zones ---

void LevelZones::SetMenuRoot(TransformNode* node)
{
    m_menuRoot = node;
    if (!node)
        return;
    const std::vector<Model*> zones = node->FindChildren<Model>("MenuZone*", true);
    m_menuZones.assign(zones.begin(), zones.end());
}

void LevelZones::AddMenuZone(TransformNode* node)
{
    Model* zone = node ? node->AsModel() : nullptr;
    if (zone && std::ranges::find(m_menuZones, zone, &ref<Model>::Get) == m_menuZones.end())
        m_menuZones.emplace_back(zone);
}

void LevelZones::RemoveMenuZone(const TransformNode* node)
{
    EraseNode(m_menuZones, node);
}

bool LevelZones::IsInMenu(math::vector2 point) const
{
    return std::ranges::any_of(m_menuZones,
                               [point](const ref<Model>& zone) { return zone && zone->HitTest(point); });
}

bool LevelZones::IsTouchOverMenu(int touch) const
{
    Mouse& mouse = Mouse::Instance();
    mouse.SelectTouch(touch);
    return IsInMenu(mouse.GetPosition());
}

// --- A frame ---

void LevelZones::Update()
{
    // A zone that died while it was listed is worth one line in the log, not one in every frame.
    std::erase_if(m_zones, [](const ref<Model>& zone) { return !zone.GetChecked(); });
    if (!GetRunSettings().IsTouchScreen() && !FindHover())
        ClearHover();

    const Mouse& mouse = Mouse::Instance();
    for (const int touch : mouse.GetTouches()) {
        if (GameLevel::IsPress(touch))
            std::erase_if(m_presses, [touch](const Press& press) { return press.touch == touch; });
        if ((GameLevel::IsPress(touch) || mouse.WentUp(touch)) && m_level.IsTouchFree(touch, true))
            Dispatch(touch);
    }
}

// --- Hover ---

bool LevelZones::FindHover()
{
    if (m_level.IsOutOfReach() || m_level.IsUnderDialog())
        return false;
    const Mouse& mouse = Mouse::Instance();
    // By index, since hooks change the list. The level is asked last: it may have conditions to work out.
    for (std::size_t i = 0; i < m_zones.size() && !m_level.IsClosed(); ++i) {
        Model* zone = m_zones[i].Get();
        const int touch = mouse.GetTouchOnModel(zone);
        if (touch != -1 && !IsTouchOverMenu(touch) && m_level.IsZoneVisible(zone) && SetHover(zone, true))
            return true;
    }
    return false;
}

bool LevelZones::SetHover(Model* zone, bool entered)
{
    if (entered && zone && zone == m_hovered.Get())
        return true;
    const ref<Model> entering(entered ? zone : nullptr);
    ClearHover();
    if (!entering || m_level.IsClosed() || !m_level.OnZoneHover(zone, true) || !entering)
        return false;
    m_hovered = zone;
    m_hoveredHasCursor = zone->HasIntAttribute("Cursor");
    if (m_hoveredHasCursor)
        GameManager::Current()->SetCursor(zone->GetAttributeInt("Cursor"));
    return true;
}

bool LevelZones::ClearHover()
{
    Model* zone = m_hovered.Get();
    m_hovered.Reset();
    // A scene may have given the zone its cursor only while the pointer rested on it.
    if (std::exchange(m_hoveredHasCursor, false) || (zone && zone->HasIntAttribute("Cursor")))
        GameManager::Current()->SetCursor(CURSOR_PLAIN);
    return zone && m_level.OnZoneHover(zone, false);
}

// --- Presses, releases and clicks ---

template <class Give>
bool LevelZones::OfferInTurn(Give give)
{
    constexpr float touchRadius = -1;
    std::vector<ref<Model>> hits;
    PanelManager::Instance().CollectNearest(m_zones, hits, Mouse::Instance().GetPosition(), touchRadius);
    // What the cursor promises comes first.
    if (const auto hovered = std::ranges::find(hits, GetHovered(), &ref<Model>::Get); hovered != hits.end())
        std::rotate(hits.begin(), hovered, hovered + 1);

    return std::ranges::any_of(
        hits, [&](const ref<Model>& zone) { return zone && (give(zone) || m_level.IsClosed()); });
}

bool LevelZones::Click(int touch)
{
    // Outside the input areas the pointer seems to be in the corner.
    return Mouse::Instance().IsInInputArea() &&
           OfferInTurn([&](const ref<Model>& zone) { return m_level.OnZoneClick(zone.Get(), touch); });
}

void LevelZones::Dispatch(int touch)
{
    Mouse::Instance().SelectTouch(touch);
    if (OfferInTurn([&](const ref<Model>& zone) { return Offer(zone, touch); }))
        Mouse::Instance().CaptureTouch(touch);
}

bool LevelZones::Offer(const ref<Model>& zone, int touch)
{
    const auto isOnZone = [&zone](const Press& press) { return press.zone.Get() == zone.Get(); };
    if (Mouse::Instance().WentUp(touch)) {
        const auto press = std::ranges::find_if(m_presses, isOnZone);
        if (press == m_presses.end() || press->touch != touch)
            return false;
        if (m_level.OnZoneRelease(zone.Get(), touch))
            return true;
    } else {
        std::erase_if(m_presses, isOnZone);
        m_presses.push_back({zone, touch});
        if (m_level.OnZonePress(zone.Get(), touch))
            return true;
    }
    return zone && !m_level.IsClosed() && m_level.IsClick(touch) && m_level.OnZoneClick(zone.Get(), touch);
}
