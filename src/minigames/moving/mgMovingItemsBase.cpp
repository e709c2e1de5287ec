/*
 * Lets the player drag items around a board, keeps them inside a rectangle, and maintains their
 * stacking order. InitBoard registers the items, then sets both rectangles, and only then calls
 * Reset, because restoring and scattering depend on them. The list from GetDragableItems may also
 * hold other nodes, so the methods here pick out the items with GetItems or IsItem. During a drag,
 * OnDragLift puts the item on top, Update clamps it, and OnDrop clamps it once more and puts it
 * down. SaveState and RestoreState exchange positions with the profile as whole numbers.
 */
#include "minigames/moving/mgMovingItemsBase.h"

#include "anim/Mover.h"
#include "minigames/BoardNodes.h"
#include "render/Gfx.h"

namespace {
// RestorePosition gives up if either coordinate has this value, so a real coordinate must not be
// stored as -1.
constexpr int NOT_STORED = -1;

math::vector2 GetScreenSize()
{
    int width = 0;
    int height = 0;
    Gfx::Instance().GetResolution(width, height);
    return {width, height};
}

// Converts the value to an int. Limits the value first, because a value from the data may not fit.
int Truncate(float value)
{
    return static_cast<int>(std::fmin(std::fmax(value, -1e9f), 1e9f));
}

// Drops the fraction and avoids NOT_STORED. For example, 12.9 becomes 12, while -1.7 is first cut
// to -1 and then becomes 0.
int ToStored(float coordinate)
{
    return Truncate(coordinate) == NOT_STORED ? 0 : Truncate(coordinate);
}

// Returns the highest sort value of the item and its children, such as its shadow.
int GetSort(const Model* item)
{
    return item->GetSort(false, true);
}
} // namespace

// --- Opening ---

void mgMovingItemsBase::InitBoard()
{
    for (Model* item : NeedsItems() ? RequireNodes("item_*") : FindNodes("item_*"))
        AddDragableItem(item);
    const math::vector2 screen = GetScreenSize();
    Model* moveRect = FindNode("ItemMoveRect");
    m_moveRect = moveRect ? GetBoxIn(moveRect, GetGamePanel()) : math::rect({}, screen);
    Model* randomRect = FindNode("RandomizeRect");
    m_randomRect =
        randomRect ? GetBoxIn(randomRect, GetGamePanel()) : math::rect(screen * 0.1f, screen * 0.9f);
    Reset();
}

void mgMovingItemsBase::Reset()
{
    RestoreState();
    for (Model* item : GetItems())
        item->LoadMask();
    Restack(nullptr);
}

// If the bar covers the item's middle at all the places tried, the item stays at the last one.
void mgMovingItemsBase::Scatter(Model* item)
{
    for (int i = 0; i < MAX_START_ATTEMPTS; ++i) {
        const int y = m_random.NextInt(Truncate(m_randomRect.top), Truncate(m_randomRect.bottom));
        const int x = m_random.NextInt(Truncate(m_randomRect.left), Truncate(m_randomRect.right));
        PutAt(item, {x, y}, GetGamePanel());
        // Clamp before the test, because the clamp can push the item under the bar.
        ClampToMoveRect(item);
        if (!IsPointInMenuZone(item->GetWorldRect().GetCenter()))
            return;
    }
}

// --- The items and their order ---

std::vector<Model*> mgMovingItemsBase::GetItems()
{
    std::vector<Model*> items;
    for (const ref<TransformNode>& node : GetDragableItems()) {
        if (node && node->AsModel() && IsOnBoard(node.Get()))
            items.push_back(node->AsModel());
    }
    return items;
}

void mgMovingItemsBase::AddItemOnTop(Model* node)
{
    const std::vector<Model*> items = GetItems();
    AddDragableItem(node);
    node->SetSort(items.empty() ? ABOVE_ITEMS : GetSort(items.back()), false, true);
}

// Sorts the items by their current sort values, with `top` last, and numbers them again so that
// the highest gets ABOVE_ITEMS - 1. Three items get 297, 298 and 299. The items also move to the
// end of the dragable list in this order, so GetItems then returns them from bottom to top. Items
// with equal values keep their order in the list. If `top` is null, no item is preferred.
void mgMovingItemsBase::Restack(const TransformNode* top)
{
    std::vector<Model*> items = GetItems();
    std::ranges::stable_sort(items, {},
                             [top](const Model* item) { return std::pair(item == top, GetSort(item)); });
    std::erase_if(GetDragableItems(),
                  [&items](const ref<TransformNode>& node) { return IsAmong(items, node.Get()); });
    int sort = ABOVE_ITEMS - static_cast<int>(items.size());
    for (Model* item : items) {
        item->SetSort(sort++, false, true);
        GetDragableItems().emplace_back(item);
    }
}

// --- A drag ---

void mgMovingItemsBase::OnDragLift(TransformNode* node)
{
    // Restack first, so that the new numbers can't overwrite a sort value that the base class may
    // set for the lifted item.
    if (IsItem(node))
        Restack(node);
    mgBase::OnDragLift(node);
}

bool mgMovingItemsBase::Update(float time)
{
    if (!mgBase::Update(time))
        return false;
    for (const DragRecord& drag : GetDrags()) {
        if (drag.IsRunning() && !drag.pickUp && IsOnBoard(drag.item.Get()))
            ClampToMoveRect(drag.item.Get());
    }
    return true;
}

void mgMovingItemsBase::ClampToMoveRect(TransformNode* node)
{
    Model* item = node ? node->AsModel() : nullptr;
    if (!item)
        return;
    // Undo the correction of the last frame first, so that the item returns to the pointer as soon as the
    // rectangle allows it.
    if (const DragRecord* drag = FindRunningDrag(item); drag && !drag->pickUp)
        item->SetPosition(drag->heldPosition);
    const math::rect box = GetBoxIn(item, GetGamePanel());
    // The push is 0 on an axis where the item already fits. If the rectangle ends at 1000 and the
    // item reaches from 980 to 1030, the horizontal push is 1000 - 1030 = -30.
    const math::vector2 push(
        std::max(m_moveRect.left - box.left, 0.0f) + std::min(m_moveRect.right - box.right, 0.0f),
        std::max(m_moveRect.top - box.top, 0.0f) + std::min(m_moveRect.bottom - box.bottom, 0.0f));
    if (push != math::vector2())
        item->SetPositionIn(item->GetPositionIn(GetGamePanel()) + push, GetGamePanel());
}

bool mgMovingItemsBase::OnDrop(TransformNode* node, Model*)
{
    if (IsItem(node)) {
        // Clamp the item again, because the pointer may have moved since the last frame.
        ClampToMoveRect(node);
        PutDown(node);
    } else {
        EndDrag(node);
    }
    return true;
}

// --- Objects to be found ---

std::vector<Model*> mgMovingItemsBase::AddObjectZones()
{
    std::vector<Model*> zones = RequireNodes("zone_*");
    for (Model* zone : zones)
        AddZone(zone);
    return zones;
}

bool mgMovingItemsBase::HideFoundObject(Model* zone)
{
    if (!zone->IsVisible())
        return false;
    // Keep an exit visible: if the game refuses to travel now, the player still needs the exit.
    if (zone->GetName().starts_with("zone_goto_"))
        return true;
    // An exit has already returned true above, so it still works when the puzzle is over.
    if (IsOver())
        return false;
    zone->SetVisible(false);
    RemoveZone(zone);
    return true;
}

// --- The profile ---

void mgMovingItemsBase::SaveState()
{
    for (Model* item : GetItems())
        SavePosition(item, GetRestingPosition(item));
}

void mgMovingItemsBase::RestoreState()
{
    // An item without a usable stored position stays where it is.
    for (Model* item : GetItems())
        RestorePosition(item);
}

math::vector2 mgMovingItemsBase::GetRestingPosition(Model* item)
{
    if (const DragRecord* drag = FindRunningDrag(item))
        return drag->homePosition;
    return item->GetMover() ? item->GetMover()->GetTarget() : item->GetPosition();
}

void mgMovingItemsBase::SavePosition(const Model* item, std::optional<math::vector2> position) const
{
    SaveValue(item->GetName() + "_positionX", position ? ToStored(position->x) : NOT_STORED);
    SaveValue(item->GetName() + "_positionY", position ? ToStored(position->y) : NOT_STORED);
}

bool mgMovingItemsBase::RestorePosition(Model* item)
{
    const int x = LoadValue(item->GetName() + "_positionX");
    const int y = LoadValue(item->GetName() + "_positionY");
    if (x == NOT_STORED || y == NOT_STORED)
        return false;
    math::rect inSight({}, GetScreenSize());
    inSight.AddRect(m_moveRect);
    const math::vector2 laidOut = item->GetPosition();
    // GetBoxIn measures the item where it is now, so move it first, and put it back if it turns
    // out to be out of sight.
    item->SetPosition({x, y});
    if (GetBoxIn(item, GetGamePanel()).Intersects(inSight))
        return true;
    item->SetPosition(laidOut);
    return false;
}
