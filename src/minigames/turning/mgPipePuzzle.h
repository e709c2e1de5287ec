#pragma once

#include "minigames/grids/CellGrid.h"
#include "minigames/mgBase.h"
#include "minigames/turning/PipeCell.h"

#include <functional>
#include <optional>

// A puzzle with a grid of pipe cells. Each click turns a cell by a quarter turn. The player wins when an
// unbroken line runs through all way points, in the order in which the panel lists them. Each visit starts
// with randomly turned cells.
class mgPipePuzzle : public mgBase
{
public:
    bool Update(float time) override;
    // Calls TraceConnection when the timer "RotateComplete" ends, because a cell has then finished its turn.
    void OnTimer(const std::string& name) override;
    // Wins the puzzle, and turns all cells back to their original rotations, in which the line is complete.
    bool Skip() override;

    // Null outside the grid.
    PipeCell* GetCell(int x, int y);

protected:
    void InitBoard() override;
    // Called after the cells were turned at random, but before the first call of TraceConnection.
    virtual void OnGridBuilt() {}
    bool HasControlAt(math::vector2 point) override;
    virtual void RotateCell(int x, int y);

    // Marks all cells as disconnected, and then the cells that the line reaches as connected. If the line is
    // complete, the player wins.
    virtual void TraceConnection();
    virtual void MarkCellDisconnected(int x, int y) { OnCellDisconnected(x, y); }
    virtual void MarkCellConnected(int x, int y) { OnCellConnected(x, y); }
    // Also called for cells without a node, and sometimes more than once for the same cell.
    virtual void OnCellDisconnected(int /*x*/, int /*y*/) {}
    virtual void OnCellConnected(int /*x*/, int /*y*/) {}

private:
    using Visit = std::function<void(Cell)>;

    bool ReadGrid(const Model* grid);
    void ReadWayPoints(const Model* grid);
    void AddCell(Model* node);
    void Scramble();

    // Both functions call `visit` for each cell that the line reaches. FollowLine returns true if the line is
    // complete, FindPath if the line reaches `end`.
    bool FollowLine(const Visit& visit);
    bool FindPath(Cell start, Cell end, const Visit& visit);

    Cell m_count;
    // Column by column.
    std::vector<PipeCell> m_cells;
    std::vector<Cell> m_wayPoints;
    std::optional<PipeCell::Side> m_startSide;
    std::optional<PipeCell::Side> m_endSide;
};
