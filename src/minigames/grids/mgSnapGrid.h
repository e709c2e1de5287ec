#pragma once

#include "minigames/grids/CellGrid.h"

// A grid into which the player drops items. An item in the grid has the grid's name in its attribute "Grid",
// and its upper left cell in "CellX" and "CellY". "CellX_Load" and "CellY_Load" are copies, which
// mgLookupBehind saves and restores.
class mgSnapGrid : public CellGrid
{
public:
    // Divides the area into cells. False if the number of columns or rows isn't valid (see IsValidCount). The
    // grid then has no cells.
    bool Setup(Model* area, math::vector2 cellSize);

    // True if the centre of the item lies over the grid.
    bool IsItemOver(Model* item) const;
    // Returns the cells that the item would take at its current position.
    CellRange GetCell(Model* item) const;
    // Places the item in the cells at its current position, or in the cells that begin at `cell`. If these
    // cells aren't free, returns false and changes nothing.
    bool Place(Model* item);
    bool Place(Model* item, Cell cell);
    // Places an obstacle, which never falls, in the cells at its current position.
    void PlaceBlocker(Model* blocker);
    // Lets all items fall as far as they can.
    void Settle();

    // Resets the attributes that contain the item's grid and cell. Call this for an item that isn't in a
    // grid.
    static void ClearCell(Model* item);

private:
    std::vector<Model*> m_blockers;
};
