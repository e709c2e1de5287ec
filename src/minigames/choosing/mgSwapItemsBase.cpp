#include "minigames/choosing/mgSwapItemsBase.h"

#include "minigames/BoardNodes.h"

// --- Opening ---

mgSwapItemsBase::mgSwapItemsBase()
{
    SetSnapToCursor(false);
    SetDeferredLift(true);
}

void mgSwapItemsBase::Reset()
{
    m_items = RequireNodes("item_*");
    m_homes.clear();
    for (Model* item : m_items) {
        item->SetAttributeInt("SwapItem", 0);
        item->LoadMask();
        AddDragableItem(item);
        AddDropZone(item);
        m_homes.push_back(item->GetPositionIn(GetGamePanel()));
    }
}

// --- By clicks ---

bool mgSwapItemsBase::OnZoneRelease(Model* zone, int)
{
    Model* item = m_clickSwap && !IsOver() ? FindClickedPiece(m_items, zone) : nullptr;
    if (item && AcceptClick(item))
        OnItemClicked(item);
    return item != nullptr;
}

void mgSwapItemsBase::OnItemClicked(Model* item)
{
    m_selection.Click(*this, item, &mgSwapItemsBase::Select, &mgSwapItemsBase::OnSameItemClicked,
                      &mgSwapItemsBase::OnClickDone);
}

void mgSwapItemsBase::Select(Model* item)
{
    Tint(item, COLOR_SELECTED);
    if (m_selection.IsPair())
        OnPairSelected();
}

void mgSwapItemsBase::Unselect(Model* item)
{
    Tint(item, COLOR_PLAIN);
    m_selection.Remove(item);
}

void mgSwapItemsBase::SwapSelected()
{
    if (!m_selection.IsPair())
        return;
    Model* first = m_selection.Get()[0];
    // Register this click for the first item, which now moves to the clicked place. Otherwise, the second
    // press of a double click would select that item.
    AcceptClick(first);
    Swap(first, m_selection.Get()[1]);
}

// --- By a drag ---

bool mgSwapItemsBase::CanDrag(TransformNode* node, DragRecord& drag)
{
    return (m_dragSwap || !IsAmong(m_items, node)) && mgBase::CanDrag(node, drag);
}

bool mgSwapItemsBase::DropOnTargets(const std::vector<DropZone>& targets, DragRecord& drag)
{
    std::vector<DropZone> sorted = targets;
    if (IsAmong(m_items, drag.item.Get())) {
        const math::vector2 centre = drag.item->AsModel()->GetWorldRect().GetCenter();
        std::ranges::stable_sort(sorted, {}, [centre](const DropZone& target) {
            return (target.zone->GetWorldRect().GetCenter() - centre).LengthSquared();
        });
    }
    return mgBase::DropOnTargets(sorted, drag);
}

bool mgSwapItemsBase::OnDrop(TransformNode* node, Model* target)
{
    // Ignore items that weren't lifted. On a touch screen, even a tap on an item counts as a drop on each
    // neighbour that the item touches.
    const DragRecord* drag = FindRunningDrag(node);
    if (!drag || !drag->lifted || node == target || !IsAmong(m_items, node) || !IsAmong(m_items, target))
        return false;
    EndDrag(node, false);
    Swap(node->AsModel(), target);
    return true;
}

void mgSwapItemsBase::Swap(Model* first, Model* second)
{
    const auto homeOf = [this](const Model* item) -> math::vector2& {
        return m_homes[static_cast<std::size_t>(IndexOf(m_items, item))];
    };
    std::swap(homeOf(first), homeOf(second));
    for (Model* item : {first, second}) {
        Unselect(item);
        PutAt(item, homeOf(item), GetGamePanel());
    }
    OnItemsSwapped();
}
