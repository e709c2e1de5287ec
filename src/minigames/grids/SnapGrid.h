#pragma once

#include "minigames/grids/CellGrid.h"

// The grid of a puzzle with sliding blocks. A block holds each cell whose centre lies inside the block's box.
class SnapGrid : public CellGrid
{
public:
    // Divides the area into cells. Both numbers must be 1 or more.
    void Setup(Model* area, int columns, int rows);
    // Moves the node onto the nearest cells.
    void Align(Model* node) const { PlaceAt(node, FindNearestCell(node)); }
    bool CanPlace(const math::rect& box, const Model* node) const { return IsFree(node, GetRange(box)); }
    // Makes the node hold the cells under the box, instead of its previous ones. If the box extends beyond
    // the grid, the node holds no cells.
    void Occupy(const math::rect& box, Model* node);

private:
    CellRange GetRange(const math::rect& box) const;
};
