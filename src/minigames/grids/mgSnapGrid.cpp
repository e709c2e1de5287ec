/*
 * Keeps dropped items in the cells of an area and lets them fall. Each placement, whether of a
 * dropped item, an obstacle or a falling item, goes through Place with a cell, which tests the
 * range before it claims the cells, moves the item and notes the cell in the item's attributes.
 * Setup has to come first, because it creates the cells and forgets the old obstacles.
 */
#include "minigames/grids/mgSnapGrid.h"

#include "core/Log.h"
#include "minigames/BoardNodes.h"

#include <cmath>

namespace {
void NoteCell(Model* item, const char* grid, Cell cell)
{
    item->SetAttributeString("Grid", grid);
    item->SetAttributeInt("CellX", cell.x);
    item->SetAttributeInt("CellY", cell.y);
    item->SetAttributeInt("CellX_Load", cell.x);
    item->SetAttributeInt("CellY_Load", cell.y);
}
} // namespace

bool mgSnapGrid::Setup(Model* area, math::vector2 cellSize)
{
    const math::rect& box = area->GetLocalRect();
    const Cell count{CountCells(box.GetWidth(), cellSize.x), CountCells(box.GetHeight(), cellSize.y)};
    const bool valid = IsValidCount(count);
    // An invalid count still goes through SetCells, so that no cells of an earlier Setup remain.
    SetCells(area, valid ? count : Cell(), cellSize);
    m_blockers.clear();
    return valid;
}

bool mgSnapGrid::IsItemOver(Model* item) const
{
    return m_area && m_area->HitTest(item->GetWorldRect().GetCenter());
}

CellRange mgSnapGrid::GetCell(Model* item) const
{
    const Cell from = FindNearestCell(item);
    const Cell span = GetSpan(item);
    const CellRange range{from, from + span};
    Log("mgSnapGrid::GetCell: cell_from.x = %f; cell_from.y = %f", static_cast<double>(from.x),
        static_cast<double>(from.y));
    Log("mgSnapGrid::GetCell: width = %i", span.x);
    Log("mgSnapGrid::GetCell: height = %i", span.y);
    Log("mgSnapGrid::GetCell: cell_to.x = %f; cell_to.y = %f", static_cast<double>(range.to.x),
        static_cast<double>(range.to.y));
    return range;
}

bool mgSnapGrid::Place(Model* item)
{
    return item && m_area && Place(item, GetCell(item).from);
}

bool mgSnapGrid::Place(Model* item, Cell cell)
{
    if (cell.x >= m_count.x || cell.y >= m_count.y)
        return false;
    const CellRange range{cell, cell + GetSpan(item)};
    if (!IsFree(item, range))
        return false;
    AssignCells(item, range);
    PlaceAt(item, cell);
    NoteCell(item, m_area->GetName().c_str(), cell);
    return true;
}

void mgSnapGrid::PlaceBlocker(Model* blocker)
{
    if (Place(blocker))
        m_blockers.push_back(blocker);
}

void mgSnapGrid::Settle()
{
    // Begin with the lowest items: each item must fall onto items that are already at rest.
    std::vector<Holder> falling = m_holders;
    std::ranges::stable_sort(falling, std::greater(), [](const Holder& holder) { return holder.range.to.y; });
    for (const Holder& holder : falling) {
        if (holder.range.IsEmpty() || IsAmong(m_blockers, holder.node))
            continue;
        Cell cell = holder.range.from;
        // Each successful Place moves the item down one row, and the first refusal ends the fall.
        // With 5 rows and nothing below, an item one cell high falls from row 2 to rows 3 and 4;
        // row 5 is refused because 5 >= 5.
        while (Place(holder.node, {cell.x, cell.y + 1}))
            ++cell.y;
    }
}

void mgSnapGrid::ClearCell(Model* item)
{
    // Cells count from 0, so -1 can't be mistaken for one.
    NoteCell(item, "", {-1, -1});
}
