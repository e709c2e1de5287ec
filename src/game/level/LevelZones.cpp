#include "game/level/LevelZones.h"

#include "core/RunSettings.h"
#include "game/Cursors.h"
#include "game/GameLevel.h"
#include "game/GameManager.h"
#include "game/level/NodeLists.h"
#include "input/DragDistance.h"
#include "input/Mouse.h"
#include "render/Gfx.h"
#include "ui/PanelManager.h"

#include <algorithm>
#include <optional>
#include <utility>

namespace {
// Returns the point nearest to `wanted` that lies well inside a shape, or nothing if the shape is empty. The
// shape consists of the points in `area` for which `contains` returns true. The area is divided into cells.
// Each cell stores how many cells it is away from the shape's edge.
template <class Contains>
std::optional<math::vector2> FindWellInside(const math::rect& area, math::vector2 wanted, Contains contains)
{
    constexpr float mostCells = 40;
    if (area.IsEmpty())
        return std::nullopt;
    const float cell = std::max({area.GetWidth() / mostCells, area.GetHeight() / mostCells, 1.0f});
    const int columns = static_cast<int>(area.GetWidth() / cell) + 1;
    const int rows = static_cast<int>(area.GetHeight() / cell) + 1;
    // The grid has an extra cell on each side, which counts as outside the shape.
    const int pitch = columns + 2;
    std::vector<int> depths(static_cast<std::size_t>(pitch * (rows + 2)));
    const auto at = [&](int column, int row) -> int& {
        return depths[static_cast<std::size_t>((row + 1) * pitch + column + 1)];
    };
    const auto getPoint = [&](int column, int row) {
        return area.GetMin() +
               math::vector2(static_cast<float>(column) + 0.5f, static_cast<float>(row) + 0.5f) * cell;
    };

    for (int row = 0; row < rows; ++row) {
        for (int column = 0; column < columns; ++column) {
            if (contains(getPoint(column, row)))
                at(column, row) = 1 + std::min(at(column - 1, row), at(column, row - 1));
        }
    }
    int deepest = 0;
    for (int row = rows - 1; row >= 0; --row) {
        for (int column = columns - 1; column >= 0; --column) {
            int& depth = at(column, row);
            depth = std::min(depth, 1 + std::min(at(column + 1, row), at(column, row + 1)));
            deepest = std::max(deepest, depth);
        }
    }

    std::optional<math::vector2> best;
    for (int row = 0; row < rows; ++row) {
        for (int column = 0; column < columns; ++column) {
            const math::vector2 point = getPoint(column, row);
            if (at(column, row) > 0 && 3 * at(column, row) >= 2 * deepest &&
                (!best || (point - wanted).LengthSquared() < (*best - wanted).LengthSquared()))
                best = point;
        }
    }
    const bool isWantedThere = best && std::abs(best->x - wanted.x) < cell &&
                               std::abs(best->y - wanted.y) < cell && contains(wanted);
    return isWantedThere ? wanted : best;
}
} // namespace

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
    const std::vector<Model*> zones = node->FindChildren<Model>("MenuZone*");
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
    // Remove destroyed zones, so that GetChecked logs each of them only once.
    std::erase_if(m_zones, [](const ref<Model>& zone) { return !zone.GetChecked(); });
    if (!GetRunSettings().IsTouchScreen() && !FindHover())
        ClearHover();

    const Mouse& mouse = Mouse::Instance();
    for (const int touch : mouse.GetTouches()) {
        if (mouse.IsPress(touch))
            std::erase_if(m_presses, [touch](const Press& press) { return press.touch == touch; });
        if ((mouse.IsPress(touch) || mouse.WentUp(touch)) && m_level.IsTouchFree(touch, true))
            Dispatch(touch);
    }
}

// --- Hover ---

bool LevelZones::FindHover()
{
    if (m_level.IsOutOfReach() || m_level.IsUnderDialog())
        return false;
    Mouse& mouse = Mouse::Instance();
    const ref<Model> exitBack(mouse.IsInInputArea() && !IsInMenu(mouse.GetPosition())
                                  ? FindExitBackAt(mouse.GetPosition())
                                  : nullptr);
    // Loop by index, because the level's code may change the list. Call IsZoneVisible after the cheaper
    // checks, because it may have to check many conditions.
    for (std::size_t i = 0; i < m_zones.size() && !m_level.IsClosed(); ++i) {
        Model* zone = m_zones[i].Get();
        const int touch = zone != exitBack.Get() ? mouse.GetTouchOnModel(zone) : -1;
        if (touch != -1 && !IsTouchOverMenu(touch) && m_level.IsZoneVisible(zone) && SetHover(zone, true))
            return true;
    }
    return exitBack && !m_level.IsClosed() && SetHover(exitBack.Get(), true);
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
    // Check the attribute "Cursor" again: a scene may have added it while the pointer was on the zone.
    if (std::exchange(m_hoveredHasCursor, false) || (zone && zone->HasIntAttribute("Cursor")))
        GameManager::Current()->SetCursor(CURSOR_PLAIN);
    return zone && m_level.OnZoneHover(zone, false);
}

// --- Presses, releases and clicks ---

template <class Function>
bool LevelZones::OfferInTurn(Function offer)
{
    constexpr float touchRadius = -1;
    const math::vector2 point = Mouse::Instance().GetPosition();
    std::vector<ref<Model>> hits;
    PanelManager::Instance().CollectNearest(
        m_zones, hits, point, GetRunSettings().IsTouchScreen() ? touchRadius : m_level.GetClickMargin());
    // Ignore exits that are only near the finger. Exception: the finger pressed the exit, and slipped off
    // before it was lifted.
    std::erase_if(hits, [&](const ref<Model>& zone) {
        return !zone->HitTest(point) && FindPress(zone) == m_presses.end() && m_level.IsExitZone(zone.Get());
    });
    // Begin with the hovered zone, whose cursor is shown. A touch screen has no hovered zone. There, unless
    // the level prefers the nearest zone, begin with the zone that a mouse click would reach.
    const Model* first = GetHovered();
    if (GetRunSettings().IsTouchScreen() && !m_level.PrefersNearest())
        first = FindAnswering(point);
    if (const auto found = std::ranges::find(hits, first, &ref<Model>::Get); found != hits.end())
        std::rotate(hits.begin(), found, found + 1);
    if (Model* exitBack = FindExitBackAt(point)) {
        EraseNode(hits, exitBack);
        // Zones under the pointer come first, then the exit that leads back, then zones that are only near
        // the pointer.
        const auto beside = std::stable_partition(
            hits.begin(), hits.end(), [point](const ref<Model>& zone) { return zone->HitTest(point); });
        hits.emplace(beside, exitBack);
    }

    for (const ref<Model>& zone : hits) {
        if (zone && (m_level.OfferPress(*zone.Get(), [&] { return offer(zone); }) || m_level.IsClosed()))
            return true;
    }
    return false;
}

bool LevelZones::Click(int touch)
{
    // Ignore clicks outside the areas to which a tutorial limits the input. There, the pointer's position is
    // (0, 0), where a zone could lie.
    return Mouse::Instance().IsInInputArea() &&
           OfferInTurn([&](const ref<Model>& zone) { return m_level.OnZoneClick(zone.Get(), touch); });
}

void LevelZones::Dispatch(int touch)
{
    Mouse& mouse = Mouse::Instance();
    mouse.SelectTouch(touch);
    if (OfferInTurn([&](const ref<Model>& zone) { return Offer(zone, touch); }))
        mouse.CaptureTouch(touch);
}

std::vector<LevelZones::Press>::iterator LevelZones::FindPress(const ref<Model>& zone)
{
    return std::ranges::find(m_presses, zone.Get(), [](const Press& press) { return press.zone.Get(); });
}

bool LevelZones::Offer(const ref<Model>& zone, int touch)
{
    const auto press = FindPress(zone);
    const bool isRelease = Mouse::Instance().WentUp(touch);
    if (isRelease) {
        if (press == m_presses.end() || press->touch != touch)
            return false;
        if (m_level.OnZoneRelease(zone.Get(), touch))
            return true;
    } else {
        if (press != m_presses.end())
            m_presses.erase(press);
        m_presses.push_back({zone, touch});
        if (m_level.OnZonePress(zone.Get(), touch))
            return true;
    }
    const bool isClick = isRelease == GetRunSettings().IsTouchScreen();
    return zone && !m_level.IsClosed() && isClick && m_level.OnZoneClick(zone.Get(), touch);
}

// --- Which zone answers a click ---

Model* LevelZones::FindExitBackAt(math::vector2 point) const
{
    return m_level.IsOnExitBack(point) ? m_level.FindExitBack() : nullptr;
}

LevelZones::Answering LevelZones::CollectAnswering(const Model* wanted) const
{
    Answering answering{m_level.FindExitBack(), {}};
    for (const ref<Model>& zone : m_zones) {
        const bool answers = zone && m_level.AnswersClick(zone.Get());
        if (answers || (zone && zone.Get() == wanted))
            answering.zones.push_back({zone.Get(), !answers || m_level.IsZoneVisible(zone.Get())});
    }
    return answering;
}

Model* LevelZones::FindAnswering(math::vector2 point, const Answering& answering) const
{
    Model* exitBack = answering.exitBack && m_level.IsOnExitBack(point) ? answering.exitBack : nullptr;
    const bool inOrder = !GetRunSettings().IsTouchScreen() || !m_level.PrefersNearest();
    Model* nearest = nullptr;
    float least = 0;
    for (const Answering::Zone& each : answering.zones) {
        if (each.zone == exitBack || !each.zone->HitTest(point))
            continue;
        if (inOrder && each.hovers)
            return each.zone;
        const float distance = (point - each.zone->GetWorldRect().GetCenter()).LengthSquared();
        if (!nearest || distance < least) {
            nearest = each.zone;
            least = distance;
        }
    }
    return nearest ? nearest : exitBack;
}

Model* LevelZones::FindAnswering(math::vector2 point) const
{
    return IsInMenu(point) ? nullptr : FindAnswering(point, CollectAnswering(nullptr));
}

math::vector2 LevelZones::FindClickPoint(Model& zone) const
{
    const ModelPositions points = zone.GetPositions();
    const math::vector2 wanted =
        (points.Has("Highlight") ? points.Get("Highlight") : zone.GetLocalRect().GetCenter())
            .Transform(zone.GetMatrix());
    if (std::ranges::find(m_zones, &zone, &ref<Model>::Get) == m_zones.end())
        return wanted;

    const Answering answering = CollectAnswering(&zone);
    const float finger = GetTouchThreshold();
    const auto isReached = [&](math::vector2 point) {
        return zone.HitTest(point) && Mouse::Instance().IsInsideAreas(point) &&
               std::ranges::none_of(
                   m_menuZones,
                   [&](const ref<Model>& menu) { return menu && menu->HitTestRadius(point, finger); }) &&
               FindAnswering(point, answering) == &zone;
    };
    int width = 0;
    int height = 0;
    Gfx::Instance().GetResolution(width, height);
    math::rect area = zone.GetWorldRect();
    area = {std::max(area.left, 0.0f), std::max(area.top, 0.0f),
            std::min(area.right, static_cast<float>(width)),
            std::min(area.bottom, static_cast<float>(height))};
    // Prefer a point above the open drawer. The drawer opens while the pointer is on the bar, and then covers
    // a part of the picture.
    for (const float bottom : {m_level.GetTopOfBar(true), area.bottom}) {
        math::rect seen = area;
        seen.bottom = std::min(area.bottom, bottom);
        if (const std::optional<math::vector2> spot = FindWellInside(seen, wanted, isReached))
            return *spot;
    }
    return wanted;
}
