#pragma once

#include "scene/Model.h"

#include <algorithm>
#include <vector>

struct Cell {
    int x = 0;
    int y = 0;

    friend bool operator==(Cell, Cell) = default;
    friend Cell operator+(Cell a, Cell b) { return {a.x + b.x, a.y + b.y}; }
};

// A rectangle of cells from `from` to `to`. The column and the row of `to` aren't included.
struct CellRange {
    Cell from;
    Cell to;

    bool IsEmpty() const { return to.x <= from.x || to.y <= from.y; }
};

// A grid of equal cells over the rectangle of a model. Also stores which cells are occupied, and which node
// holds them. Positions are in the coordinates of the model's parent.
class CellGrid
{
public:
    // Returns how many whole cells fit into the length. The result is limited, so that absurd sizes in the
    // data can't cause an overflow.
    static int CountCells(float length, float cellSize);
    // False for numbers of columns and rows that can only be a mistake in the data.
    static bool IsValidCount(Cell count)
    {
        return std::min(count.x, count.y) >= 1 && std::max(count.x, count.y) <= MOST_CELLS;
    }

    Model* GetArea() const { return m_area; }
    math::vector2 GetCellSize() const { return m_cellSize; }

    // Returns the node's rectangle at the node's position. Ignores the node's scale and rotation.
    math::rect GetBox(Model* node) const;
    // Returns the cell whose upper left corner is nearest to that of the node. If the node would extend
    // beyond the grid there, returns the nearest cell at which it fits.
    Cell FindNearestCell(Model* node) const;
    // Moves the upper left corner of the node to this cell. Doesn't change which cells the node holds.
    void PlaceAt(Model* node, Cell cell) const;

    // True if the cells lie inside the grid, and no other node holds any of them.
    bool IsFree(const Model* node, CellRange range) const;
    bool Holds(const Model* node) const;
    void Remove(const Model* node);
    void Clear() { m_holders.clear(); }

protected:
    static constexpr int MOST_CELLS = 4096;
    struct Holder {
        Model* node;
        CellRange range;
    };

    void SetCells(Model* area, Cell count, math::vector2 cellSize);
    // Returns the cell whose upper left corner is nearest to the point. This cell may lie outside the grid.
    Cell FindNearestCorner(math::vector2 point) const;
    // Returns the node's width and height in whole cells.
    Cell GetSpan(const Model* node) const;
    bool IsInside(CellRange range) const;
    // Makes the node hold these cells instead of its previous ones.
    void AssignCells(Model* node, CellRange range);

    Model* m_area = nullptr;
    Cell m_count;
    math::vector2 m_cellSize;
    std::vector<Holder> m_holders;
};
