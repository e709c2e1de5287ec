/*
 * Divides an area into a given number of cells and tracks which cells each block covers, judged by
 * the block's box.
 */
#include "minigames/grids/SnapGrid.h"

void SnapGrid::Setup(Model* area, int columns, int rows)
{
    const math::rect& box = area->GetLocalRect();
    SetCells(area, {columns, rows},
             {box.GetWidth() / static_cast<float>(columns), box.GetHeight() / static_cast<float>(rows)});
}

void SnapGrid::Occupy(const math::rect& box, Model* node)
{
    if (const CellRange range = GetRange(box); IsInside(range))
        AssignCells(node, range);
    else
        Remove(node);
}

CellRange SnapGrid::GetRange(const math::rect& box) const
{
    // Both corners go to the nearest grid corner. With cells of 50, a box from 20 to 120 covers
    // cells 0 to 2, with 2 excluded.
    return {FindNearestCorner(box.GetMin()), FindNearestCorner(box.GetMax())};
}
