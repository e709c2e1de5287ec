#pragma once

#include "minigames/grids/CellGrid.h"
#include "minigames/mgBase.h"
#include "minigames/turning/PipeCell.h"

#include <functional>
#include <optional>

// Pipes: a click turns a cell by a quarter, until a line runs from the first way point through all others and
// out of the last. Every visit scrambles the cells anew.
class mgPipePuzzle : public mgBase
{
public:
    bool Update(float time) override;
    // "RotateComplete" is the base's.
    void OnTimer(const std::string& name) override;
    // Turns all cells as the panel has them, and lets the line run through.
    bool Skip() override;

    // Null outside the grid.
    PipeCell* GetCell(int x, int y);

protected:
    void InitBoard() override;
    // Before the first trace.
    virtual void OnGridBuilt() {}
    bool HasControlAt(math::vector2 point) override;
    virtual void RotateCell(int x, int y);

    // Marks all cells disconnected, then those connected that the line reaches, and wins when it is whole.
    virtual void TraceConnection();
    virtual void MarkCellDisconnected(int x, int y) { OnCellDisconnected(x, y); }
    virtual void MarkCellConnected(int x, int y) { OnCellConnected(x, y); }
    // Also for cells without a node, and more than once for a cell.
    virtual void OnCellDisconnected(int /*x*/, int /*y*/) {}
    virtual void OnCellConnected(int /*x*/, int /*y*/) {}

private:
    using Visit = std::function<void(Cell)>;

    bool ReadGrid(const Model* grid);
    void ReadWayPoints(const Model* grid);
    void AddCell(Model* node);
    void Scramble();

    // Both visit the cells that they reach; true when they get through.
    bool FollowLine(const Visit& visit);
    bool FindPath(Cell start, Cell end, const Visit& visit);

    Cell m_count;
    // Column by column.
    std::vector<PipeCell> m_cells;
    std::vector<Cell> m_wayPoints;
    std::optional<PipeCell::Side> m_startSide;
    std::optional<PipeCell::Side> m_endSide;
};
