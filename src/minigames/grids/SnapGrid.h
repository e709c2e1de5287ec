#pragma once

#include "minigames/grids/CellGrid.h"

// The field of sliding blocks: a box holds the cells of which it covers the middle.
class SnapGrid : public CellGrid
{
public:
    // The cells fill the area; both numbers are 1 or more.
    void Setup(Model* area, int columns, int rows);
    // Moves the node onto the nearest cells.
    void Align(Model* node) const { PlaceAt(node, FindNearestCell(node)); }
    bool CanPlace(const math::rect& box, const Model* node) const { return IsFree(node, GetRange(box)); }
    // In place of the node's cells so far. A box that reaches out of the grid holds none.
    void Occupy(const math::rect& box, Model* node);

private:
    CellRange GetRange(const math::rect& box) const;
};
