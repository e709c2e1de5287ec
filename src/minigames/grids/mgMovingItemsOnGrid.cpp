/*
 * Runs a board on which dragged items snap into the cells of one or more grids. Reset creates the
 * grids and their blockers before it places the items, because items can only take cells that are
 * left. A drop either places the item in a grid, leaves it outside, or refuses it, and a virtual
 * handler then ends the drag. The item keeps its old cells until a new place is accepted, so a
 * refused item still has a place to return to.
 */
#include "minigames/grids/mgMovingItemsOnGrid.h"

#include "minigames/PanelData.h"

#include <algorithm>

// --- Opening ---

void mgMovingItemsOnGrid::Reset()
{
    mgMovingItemsBase::Reset();
    CreateGrids();
    PlaceAllItems();
}

void mgMovingItemsOnGrid::CreateGrids()
{
    // Pointers from FindGridAt and FindGridHolding point into m_grids, so they must not be kept
    // across this call.
    DeleteGrids();
    for (Model* area : RequireNodes("grid*")) {
        const std::optional<float> width = RequireFloat(area, "CellSizeX");
        const std::optional<float> height = RequireFloat(area, "CellSizeY");
        if (!width || !height)
            continue;
        if (mgSnapGrid grid; grid.Setup(area, {*width, *height}))
            m_grids.push_back(grid);
        else
            ReportMistake(area,
                          "can't be divided into cells of CellSizeX by CellSizeY: it isn't used as a grid");
    }
    // Blockers wait until all grids exist, because FindGridAt searches m_grids and the pointers
    // must stay valid. A blocker that lies over no grid is ignored.
    for (Model* blocker : FindNodes("blocker_*")) {
        if (mgSnapGrid* grid = FindGridAt(blocker))
            grid->PlaceBlocker(blocker);
    }
}

void mgMovingItemsOnGrid::PlaceAllItems()
{
    for (Model* item : GetItems())
        PlaceWhereItLies(item);
}

void mgMovingItemsOnGrid::PlaceWhereItLies(Model* item)
{
    if (mgSnapGrid* grid = FindGridAt(item); grid && grid->Place(item))
        OnItemPlaced(item, true);
    else
        PlaceOffGrid(item, true);
}

// --- The grids ---

mgSnapGrid* mgMovingItemsOnGrid::FindGridAt(Model* item)
{
    const auto found =
        std::ranges::find_if(m_grids, [item](const mgSnapGrid& grid) { return grid.IsItemOver(item); });
    return found != m_grids.end() ? &*found : nullptr;
}

mgSnapGrid* mgMovingItemsOnGrid::FindGridHolding(const Model* item)
{
    const auto found =
        std::ranges::find_if(m_grids, [item](const mgSnapGrid& grid) { return grid.Holds(item); });
    return found != m_grids.end() ? &*found : nullptr;
}

void mgMovingItemsOnGrid::SetGravity(bool on)
{
    m_gravity = on;
    for (mgSnapGrid& grid : m_grids)
        Settle(&grid);
}

void mgMovingItemsOnGrid::Settle(mgSnapGrid* grid) const
{
    // Null is allowed, so OnDrop can pass the source of an item that came from outside the grids.
    if (grid && m_gravity && !IsClosed())
        grid->Settle();
}

// --- A move ---

void mgMovingItemsOnGrid::OnDragLift(TransformNode* node)
{
    mgMovingItemsBase::OnDragLift(node);
    if (IsItem(node))
        OnItemLifted(node->AsModel());
}

bool mgMovingItemsOnGrid::OnDrop(TransformNode* node, Model* target)
{
    if (!IsItem(node))
        return mgMovingItemsBase::OnDrop(node, target);
    Model* item = node->AsModel();
    // Look up the source before Place. Afterwards, two grids could hold the item, and the search
    // would return whichever comes first.
    mgSnapGrid* source = FindGridHolding(item);
    mgSnapGrid* grid = FindGridAt(item);
    const bool inReach = !IsReleasedOverMenu(item);

    if (inReach && grid && grid->Place(item)) {
        // If the item stays in the same grid, Remove would free the cells that it has just taken.
        if (source && source != grid)
            source->Remove(item);
        OnItemPlaced(item, false);
        Settle(grid);
        Settle(source);
    } else if (inReach && !grid && CanLeaveOffGrid()) {
        // This needs a spot outside all grids. An item over a grid that can't take it is refused,
        // even if CanLeaveOffGrid returns true.
        PlaceOffGrid(item, false);
        Settle(source);
    } else if (source) {
        OnItemRefused(item);
    } else {
        OnItemRefusedOffGrid(item);
    }
    return true;
}

void mgMovingItemsOnGrid::PlaceOffGrid(Model* item, bool initial)
{
    if (mgSnapGrid* source = FindGridHolding(item))
        source->Remove(item);
    mgSnapGrid::ClearCell(item);
    OnItemPlacedOffGrid(item, initial);
}

void mgMovingItemsOnGrid::OnItemPlaced(Model* item, bool initial)
{
    if (!initial)
        EndDrag(item, false);
}

void mgMovingItemsOnGrid::OnItemPlacedOffGrid(Model* item, bool initial)
{
    // The qualified call skips overrides. Otherwise, a derived OnItemPlaced would treat the item
    // as if it lay in a grid.
    mgMovingItemsOnGrid::OnItemPlaced(item, initial);
}

void mgMovingItemsOnGrid::OnItemRefused(Model* item)
{
    EndDrag(item);
}

void mgMovingItemsOnGrid::OnItemRefusedOffGrid(Model* item)
{
    // Also qualified, so that an override of OnItemRefused only sees items that come from a grid.
    mgMovingItemsOnGrid::OnItemRefused(item);
}
