/*
 * Converts between positions and cells of a grid laid over a model, and records which node holds
 * which cells. SetCells comes first, because the conversions need the area. Boxes are converted to
 * the coordinates of the area's parent, so nodes with different parents can be compared. PlaceAt
 * only moves a node and AssignCells only records its cells, so a caller that wants both must do
 * both.
 */
#include "minigames/grids/CellGrid.h"

#include "minigames/BoardNodes.h"

#include <cmath>

namespace {
// Because `to` is excluded, ranges that only touch don't overlap: columns 0 to 2 and 2 to 4 share
// the empty range 2 to 2.
bool Overlap(CellRange a, CellRange b)
{
    const CellRange shared{{std::max(a.from.x, b.from.x), std::max(a.from.y, b.from.y)},
                           {std::min(a.to.x, b.to.x), std::min(a.to.y, b.to.y)}};
    return !shared.IsEmpty();
}
} // namespace

void CellGrid::SetCells(Model* area, Cell count, math::vector2 cellSize)
{
    m_area = area;
    m_count = count;
    m_cellSize = cellSize;
    Clear();
}

// --- Places ---

int CellGrid::CountCells(float length, float cellSize)
{
    // Add some slack. Otherwise, a rounding error, for example in a scaled parent, could reduce the number of
    // cells.
    constexpr float slack = 0.001f;
    constexpr float bound = 2 * MOST_CELLS;
    // Limit the value before the cast, because casting a float beyond the range of int is
    // undefined. The bound is twice MOST_CELLS, so a limited count still fails IsValidCount.
    return cellSize > 0
               ? static_cast<int>(std::fmin(std::fmax(std::floor(length / cellSize + slack), -bound), bound))
               : 0;
}

math::rect CellGrid::GetBox(Model* node) const
{
    return node->GetLocalRect() + ConvertPoint(node->GetPosition(), node->GetParent(), m_area->GetParent());
}

Cell CellGrid::FindNearestCorner(math::vector2 point) const
{
    // The added half cell turns rounding down into rounding to the nearest corner. With cells of
    // 50, an offset of 70 gives cell 1, and 80 gives cell 2.
    const math::vector2 offset = point - GetBox(m_area).GetMin() + m_cellSize * 0.5f;
    return {CountCells(offset.x, m_cellSize.x), CountCells(offset.y, m_cellSize.y)};
}

Cell CellGrid::GetSpan(const Model* node) const
{
    // Rounding the size first keeps a node of 99.6 at two cells of 50 instead of one.
    const math::rect& box = node->GetLocalRect();
    return {CountCells(std::round(box.GetWidth()), m_cellSize.x),
            CountCells(std::round(box.GetHeight()), m_cellSize.y)};
}

Cell CellGrid::FindNearestCell(Model* node) const
{
    const Cell corner = FindNearestCorner(GetBox(node).GetMin());
    const Cell span = GetSpan(node);
    // With 6 columns, a node 2 cells wide at column 5 is pushed to 4. A size of 0 counts as one
    // cell, and a node larger than the grid ends at 0.
    const auto pushIn = [](int cell, int size, int count) {
        return std::max(std::min(cell, count - std::max(size, 1)), 0);
    };
    return {pushIn(corner.x, span.x, m_count.x), pushIn(corner.y, span.y, m_count.y)};
}

void CellGrid::PlaceAt(Model* node, Cell cell) const
{
    const math::vector2 corner =
        GetBox(m_area).GetMin() +
        math::vector2(static_cast<float>(cell.x) * m_cellSize.x, static_cast<float>(cell.y) * m_cellSize.y);
    // The node's origin may differ from its upper left corner, so subtract the corner's local
    // offset.
    PutAt(node, corner - node->GetLocalRect().GetMin(), m_area->GetParent());
}

// --- Holding cells ---

bool CellGrid::IsInside(CellRange range) const
{
    return range.from.x >= 0 && range.from.y >= 0 && range.to.x <= m_count.x && range.to.y <= m_count.y;
}

bool CellGrid::IsFree(const Model* node, CellRange range) const
{
    // The node's own cells don't count, so it can shift to a range that overlaps its present one.
    return IsInside(range) && std::ranges::none_of(m_holders, [&](const Holder& other) {
               return other.node != node && Overlap(other.range, range);
           });
}

bool CellGrid::Holds(const Model* node) const
{
    return std::ranges::find(m_holders, node, &Holder::node) != m_holders.end();
}

void CellGrid::AssignCells(Model* node, CellRange range)
{
    // Keeps at most one entry for each node.
    Remove(node);
    m_holders.push_back({node, range});
}

void CellGrid::Remove(const Model* node)
{
    std::erase_if(m_holders, [node](const Holder& holder) { return holder.node == node; });
}
