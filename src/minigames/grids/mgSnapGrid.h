#pragma once

#include "minigames/grids/CellGrid.h"

// A grid that items are dropped into. One that lies in it names the grid in its attribute "Grid", and its
// first cell in "CellX" and "CellY" (and in "CellX_Load" and "CellY_Load").
class mgSnapGrid : public CellGrid
{
public:
    // False, and no cells, when the sizes make no sense.
    bool Setup(Model* area, math::vector2 cellSize);

    // With its centre.
    bool IsItemOver(Model* item) const;
    // The cells that it would take where it lies.
    CellRange GetCell(Model* item) const;
    // Into the cells where it lies, or into those from this one on. False, and nothing changes, when they
    // aren't free.
    bool Place(Model* item);
    bool Place(Model* item, Cell cell);
    // The same for one that never falls.
    void PlaceBlocker(Model* blocker);
    // Lets all items fall as far as they can.
    void Settle();

    // For an item that lies in no grid.
    static void ForgetCell(Model* item);

private:
    std::vector<Model*> m_blockers;
};
