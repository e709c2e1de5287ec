/*
 * Builds the grid from the panel's attributes, scrambles it, and follows the open pipes from way
 * point to way point. FollowLine does the search both for Scramble, which only asks whether the
 * line is complete, and for TraceConnection, which also marks cells and wins. A click traces the
 * line before the turn and, by way of the timer, after it. The grid must be read before the way
 * points and the cells, because both are checked against m_count in GetCell.
 */
#include "minigames/turning/mgPipePuzzle.h"

#include "minigames/PanelData.h"

#include <algorithm>
#include <utility>

namespace {
constexpr int LONGEST_SIDE = 100;
// A path of more than 100 steps between two way points isn't found.
constexpr int MOST_STEPS = 100;

struct Direction {
    Cell step;
    PipeCell::Side out;
    PipeCell::Side in;
};
// y grows downwards, so Top is the step to y - 1. A step to the right leaves through Right and
// enters the neighbour through Left.
constexpr Direction DIRECTIONS[] = {{{-1, 0}, PipeCell::Left, PipeCell::Right},
                                    {{1, 0}, PipeCell::Right, PipeCell::Left},
                                    {{0, -1}, PipeCell::Top, PipeCell::Bottom},
                                    {{0, 1}, PipeCell::Bottom, PipeCell::Top}};

std::optional<PipeCell::Side> ReadSide(const Model* grid, const std::string& attribute)
{
    // The order must match PipeCell::Side, because the index becomes the enum value. A missing or
    // unknown text gives no side, and FollowLine then doesn't check that end of the line.
    constexpr const char* names[] = {"Left", "Top", "Right", "Bottom"};
    const auto found = std::ranges::find(names, ReadText(grid, attribute).value_or(""));
    return found != std::end(names) ? std::optional(static_cast<PipeCell::Side>(found - names))
                                    : std::nullopt;
}

std::optional<Cell> RequireCell(const Model* node, const std::string& across, const std::string& down)
{
    const std::optional<int> x = RequireInt(node, across);
    const std::optional<int> y = RequireInt(node, down);
    return x && y ? std::optional(Cell{*x, *y}) : std::nullopt;
}
} // namespace

// --- Opening ---

void mgPipePuzzle::InitBoard()
{
    const Model* grid = RequireNode("grid_*");
    if (!grid || !ReadGrid(grid))
        return;
    ReadWayPoints(grid);
    for (Model* node : RequireNodes("item_*"))
        AddCell(node);
    Scramble();
    OnGridBuilt();
    TraceConnection();
}

bool mgPipePuzzle::ReadGrid(const Model* grid)
{
    const std::optional<Cell> count = RequireCell(grid, "NumCellsX", "NumCellsY");
    if (!count)
        return false;
    if (std::min(count->x, count->y) < 1 || std::max(count->x, count->y) > LONGEST_SIDE) {
        ReportMistake(grid, "has a NumCellsX or NumCellsY that isn't between 1 and 100: it has no cells");
        return false;
    }
    m_count = *count;
    m_cells.resize(static_cast<std::size_t>(m_count.x * m_count.y));
    m_startSide = ReadSide(grid, "StartConnect");
    m_endSide = ReadSide(grid, "EndConnect");
    return true;
}

void mgPipePuzzle::ReadWayPoints(const Model* grid)
{
    const std::optional<int> count = RequireInt(grid, "NumPoints");
    if (count && *count < 1)
        ReportMistake(grid, "has a NumPoints below 1: no line can be made");
    // Collected here first, so that one bad point leaves m_wayPoints as it was instead of storing
    // a shortened line.
    std::vector<Cell> points;
    for (int i = 0; i < count.value_or(0); ++i) {
        const std::string number = std::to_string(i);
        const std::optional<Cell> point = RequireCell(grid, "PointX" + number, "PointY" + number);
        if (!point)
            return;
        // A repeated point can't work: FindPath counts its start as reached from the outset, so it
        // would never arrive at an equal end.
        if (!GetCell(point->x, point->y) || (i > 0 && point == points.back())) {
            ReportMistake(grid, "has its point " + number +
                                    " outside the grid or on the previous point: no line can be made");
            return;
        }
        points.push_back(*point);
    }
    m_wayPoints = points;
}

void mgPipePuzzle::AddCell(Model* node)
{
    const std::optional<Cell> place = RequireCell(node, "CellX", "CellY");
    if (!place)
        return;
    PipeCell* cell = GetCell(place->x, place->y);
    if (!cell || cell->GetNode()) {
        ReportMistake(node, "has a CellX and CellY that aren't a free cell: it isn't used");
        return;
    }
    // Set takes right before top, unlike the order of Side. Both spellings of the attribute for
    // the right side count.
    cell->Set(node, ReadFlag(node, "CanConnectLeft"),
              ReadFlag(node, "CanConnectRight") || ReadFlag(node, "CanConnetRight"),
              ReadFlag(node, "CanConnectTop"), ReadFlag(node, "CanConnectBottom"));
}

// Turns the cells again until the line is incomplete, so that the puzzle doesn't start solved.
// After MAX_START_ATTEMPTS the last result stays, whatever it is. Without way points the first
// attempt is kept, because FollowLine returns false.
void mgPipePuzzle::Scramble()
{
    for (int i = 0; i < MAX_START_ATTEMPTS; ++i) {
        for (PipeCell& cell : m_cells) {
            if (cell.CanRotate())
                cell.RandomizeRotation(m_random);
        }
        if (!FollowLine([](Cell) {}))
            return;
    }
}

PipeCell* mgPipePuzzle::GetCell(int x, int y)
{
    const bool inside = x >= 0 && y >= 0 && x < m_count.x && y < m_count.y;
    // In a grid of 4 by 3 cells, the cell (2, 1) has the index 2 * 3 + 1 = 7.
    return inside ? &m_cells[static_cast<std::size_t>(x * m_count.y + y)] : nullptr;
}

// --- Turning ---

bool mgPipePuzzle::Update(float time)
{
    if (!mgBase::Update(time))
        return false;
    for (int x = 0; x < m_count.x; ++x) {
        for (int y = 0; y < m_count.y; ++y) {
            if (CapturePress(GetCell(x, y)->GetNode()))
                RotateCell(x, y);
        }
    }
    return !IsClosed();
}

bool mgPipePuzzle::HasControlAt(math::vector2 point)
{
    return std::ranges::any_of(m_cells, [point](const PipeCell& cell) {
        return cell.CanRotate() && cell.GetNode()->HitTest(point);
    });
}

void mgPipePuzzle::RotateCell(int x, int y)
{
    PipeCell* cell = GetCell(x, y);
    if (!cell || (cell->GetNode() && !cell->CanRotate()))
        return;
    // Check the line first: the previous click may have completed it, even if the cell of that click is still
    // turning.
    TraceConnection();
    // A turn now would break the line that has just won.
    if (IsOver())
        return;
    cell->RotateClockwise(true);
    SetTimer("RotateComplete", PipeCell::TURN_TIME);
}

void mgPipePuzzle::OnTimer(const std::string& name)
{
    if (name == "RotateComplete" && !IsOver())
        TraceConnection();
}

bool mgPipePuzzle::Skip()
{
    if (!mgBase::Skip())
        return false;
    if (IsClosed())
        return true;
    for (PipeCell& cell : m_cells)
        cell.RotateHome();
    TraceConnection();
    return true;
}

// --- The line ---

void mgPipePuzzle::TraceConnection()
{
    // Clear first: a turn can cut off cells that the previous trace reached.
    for (int x = 0; x < m_count.x; ++x) {
        for (int y = 0; y < m_count.y; ++y)
            MarkCellDisconnected(x, y);
    }
    if (FollowLine([this](Cell cell) { MarkCellConnected(cell.x, cell.y); }))
        Win();
}

// Checks the start side, then each way point against the next, then the end side. Cells are
// visited on the way, so an incomplete line is still marked up to its break. With a single way
// point the loop does nothing, and that cell must be open on both sides, if they are given.
bool mgPipePuzzle::FollowLine(const Visit& visit)
{
    const auto passes = [&](Cell cell, std::optional<PipeCell::Side> side) {
        if (side && !GetCell(cell.x, cell.y)->IsOpen(*side))
            return false;
        visit(cell);
        return true;
    };
    if (m_wayPoints.empty() || !passes(m_wayPoints.front(), m_startSide))
        return false;
    for (std::size_t i = 1; i < m_wayPoints.size(); ++i) {
        if (!FindPath(m_wayPoints[i - 1], m_wayPoints[i], visit))
            return false;
    }
    return passes(m_wayPoints.back(), m_endSide);
}

// Follows all branches step by step, and stops as soon as a branch reaches `end`.
bool mgPipePuzzle::FindPath(Cell start, Cell end, const Visit& visit)
{
    // A cell is entered once per search, so a loop of pipes doesn't lead back to it. The search
    // for the next way point starts afresh and may cross the same cells.
    std::vector<Cell> reached{start};
    std::vector<Cell> front{start};
    for (int step = 0; step < MOST_STEPS && !front.empty(); ++step) {
        // The order decides which cells of a step are visited before the search stops at `end`: by
        // column, then from top to bottom.
        std::ranges::sort(front, {}, [](Cell cell) { return std::pair(cell.x, cell.y); });
        // Empties `front` for the cells of the next step, while this loop runs over the old ones.
        for (const Cell cell : std::exchange(front, {})) {
            for (const Direction& direction : DIRECTIONS) {
                const Cell next = cell + direction.step;
                const PipeCell* neighbour = GetCell(next.x, next.y);
                if (!neighbour || !GetCell(cell.x, cell.y)->IsOpen(direction.out) ||
                    !neighbour->IsOpen(direction.in) || std::ranges::count(reached, next) > 0)
                    continue;
                visit(next);
                if (next == end)
                    return true;
                reached.push_back(next);
                front.push_back(next);
            }
        }
    }
    return false;
}
