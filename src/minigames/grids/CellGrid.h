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

// From the first cell up to, but without, the other.
struct CellRange {
    Cell from;
    Cell to;

    bool IsEmpty() const { return to.x <= from.x || to.y <= from.y; }
};

// Equal cells over the rectangle of a model, and who holds which of them. Places are in the frame of that
// model's parent.
class CellGrid
{
public:
    // The whole cells in a length; a bounded number, whatever the two are.
    static int CountCells(float length, float cellSize);
    // Other numbers of columns and rows are a mistake in the data.
    static bool IsSound(Cell count)
    {
        return std::min(count.x, count.y) >= 1 && std::max(count.x, count.y) <= MOST_CELLS;
    }

    Model* GetArea() const { return m_area; }
    math::vector2 GetCellSize() const { return m_cellSize; }

    // Its own rectangle, at its place.
    math::rect GetBox(Model* node) const;
    // The cell whose corner is nearest to the node's, once that is pushed into the area.
    Cell FindNearestCell(Model* node) const;
    // Moves the node's corner there, and leaves the cells as they are.
    void PlaceAt(Model* node, Cell cell) const;

    // Inside the grid, and held by no other.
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
    // The corner may lie outside the grid.
    Cell FindNearestCorner(math::vector2 point) const;
    // The whole cells that the node covers across and down.
    Cell GetSpan(const Model* node) const;
    bool IsInside(CellRange range) const;
    // The node holds these cells in place of those that it held.
    void Take(Model* node, CellRange range);

    Model* m_area = nullptr;
    Cell m_count;
    math::vector2 m_cellSize;
    std::vector<Holder> m_holders;
};
