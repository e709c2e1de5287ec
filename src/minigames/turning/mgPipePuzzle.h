#pragma once

#include "minigames/grids/CellGrid.h"
#include "minigames/mgBase.h"
#include "minigames/turning/PipeCell.h"

#include <functional>
#include <optional>

// A pipe puzzle. The panel lists some cells as way points. Each click turns a cell by a quarter turn. The
// player wins when a line runs through all way points in the listed order. On each visit, the cells start in
// random positions.
class mgPipePuzzle : public mgBase
{
public:
    bool Update(float time) override;
    // Traces the line when the timer "RotateComplete" ends, which is the end of a cell's turn.
    void OnTimer(const std::string& name) override;
    // Also turns all cells to their original positions, in which the line is complete.
    bool Skip() override;

    // Null outside the grid.
    PipeCell* GetCell(int x, int y);

protected:
    void InitBoard() override;
    // Called before TraceConnection runs for the first time.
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

    // Call `visit` for each cell that the line reaches. FollowLine returns true if the line is complete,
    // FindPath if the line reaches `end`.
    bool FollowLine(const Visit& visit);
    bool FindPath(Cell start, Cell end, const Visit& visit);

    Cell m_count;
    // Column by column.
    std::vector<PipeCell> m_cells;
    std::vector<Cell> m_wayPoints;
    std::optional<PipeCell::Side> m_startSide;
    std::optional<PipeCell::Side> m_endSide;
};
