/*
 * Reads the solution from the positions of the items, then scatters them for the player to put
 * back. Reset places each item on the cell under it and copies that cell to the "Right"
 * attributes, before the base class builds new grids for play. Each placement then updates
 * "RightPlaced", and CheckWin looks for that mark on all items. PlaceAllItems relies on
 * m_restored, so RestoreState has to fill it beforehand.
 */
#include "minigames/grids/mgPlaceItemOnGrid.h"

#include "minigames/BoardNodes.h"
#include "minigames/PanelData.h"

namespace {
// True if `item` lies on the correct cell for `other`.
bool IsOnRightCellOf(const Model* item, const Model* other)
{
    return Compare(item->GetAttributeString("Grid"), other->GetAttributeString("RightGrid")) == 0 &&
           item->GetAttributeInt("CellX") == other->GetAttributeInt("RightCellX") &&
           item->GetAttributeInt("CellY") == other->GetAttributeInt("RightCellY");
}
} // namespace

// --- Opening ---

void mgPlaceItemOnGrid::InitBoard()
{
    mgMovingItemsOnGrid::InitBoard();
    CheckWin();
}

void mgPlaceItemOnGrid::Reset()
{
    // These grids only serve to find the right cells. The base Reset below replaces them, which
    // also drops the cells held here.
    CreateGrids();
    for (Model* item : GetItems()) {
        if (mgSnapGrid* grid = FindGridAt(item); !grid || !grid->Place(item)) {
            // Without this, the lines below could copy a cell left over from an earlier placement.
            mgSnapGrid::ClearCell(item);
            if (!m_grids.empty())
                ReportMistake(item, "isn't on a free cell, so no cell is the right one for it");
        }
        item->SetAttributeString("RightGrid", item->GetAttributeString("Grid"));
        item->SetAttributeInt("RightCellX", item->GetAttributeInt("CellX"));
        item->SetAttributeInt("RightCellY", item->GetAttributeInt("CellY"));
    }
    mgMovingItemsOnGrid::Reset();
}

void mgPlaceItemOnGrid::PlaceAllItems()
{
    for (Model* item : GetItems()) {
        if (IsAmong(m_restored, item)) {
            PlaceWhereItLies(item);
        } else {
            Scatter(item);
            // Also sets "RightPlaced" to 0, through OnItemPlacedOffGrid.
            PlaceOffGrid(item, true);
        }
    }
}

// --- Playing ---

void mgPlaceItemOnGrid::OnItemPlaced(Model* item, bool initial)
{
    // Ends the drag before CheckWin can end the puzzle.
    mgMovingItemsOnGrid::OnItemPlaced(item, initial);
    const bool right = IsOnRightCell(item);
    item->SetAttributeInt("RightPlaced", right ? 1 : 0);
    if (right)
        OnItemRightPlaced(item, initial);
    CheckWin();
}

void mgPlaceItemOnGrid::OnItemPlacedOffGrid(Model* item, bool initial)
{
    mgMovingItemsOnGrid::OnItemPlacedOffGrid(item, initial);
    // No CheckWin here, because taking a part off its cell can't complete the puzzle.
    item->SetAttributeInt("RightPlaced", 0);
}

bool mgPlaceItemOnGrid::IsOnRightCell(const Model* item) const
{
    if (item->GetParent() == GetGamePanel())
        return IsOnRightCellOf(item, item);
    // The item counts as right on the cell of any part in its group. If item_a belongs on column 0
    // and item_b on column 1 of the same row, they may also lie the other way round.
    return std::ranges::any_of(item->GetParent()->FindChildren<Model>("item_*", false),
                               [item](const Model* other) { return IsOnRightCellOf(item, other); });
}

void mgPlaceItemOnGrid::CheckWin()
{
    const std::vector<Model*> items = GetItems();
    const auto isRight = [](const Model* item) { return item->GetAttributeInt("RightPlaced") > 0; };
    // all_of is true for an empty list, so a board without items would be won at once.
    if (!items.empty() && std::ranges::all_of(items, isRight))
        Win();
}

// --- The profile ---

void mgPlaceItemOnGrid::SaveState()
{
    mgMovingItemsOnGrid::SaveState();
    // RestoreState ignores the stored positions unless this value is set.
    SaveValue("Saved", 1);
}

void mgPlaceItemOnGrid::RestoreState()
{
    // Remember which items have a saved position. The other items still lie on their correct cells, as in the
    // panel's document, so PlaceAllItems scatters them.
    m_restored.clear();
    for (Model* item : GetItems()) {
        if (LoadValue("Saved") > 0 && RestorePosition(item))
            m_restored.push_back(item);
    }
}
