/*
 * Lets the player push blocks over a grid until all targets are covered. InitBoard collects the
 * blocks, sizes the grid and lays the blocks out, from the profile if those positions fit. Update
 * advances the running move, then lets the held block follow the pointer, and finally checks
 * whether the puzzle is solved. Only one block moves at a time. Its grid cells change only in
 * EndMove, so until then, code that needs its destination must ask GetGoal.
 */
#include "minigames/grids/mgPuzzleStones.h"

#include "input/Mouse.h"
#include "minigames/BoardNodes.h"
#include "minigames/PanelData.h"

#include <numeric>

namespace {
// If the pointer has moved less than this, the block isn't pushed.
constexpr float NUDGE = 5;

// Returns how far a block must move to follow the pointer, rounded to whole cells. If nudgeCounts is set,
// even a short push moves the block by one cell.
float RoundPushToCells(float way, float cell, bool nudgeCounts)
{
    // With cells of 50, a push of 70 gives 50, and a push of -80 gives -100. A push of 20 gives 50
    // if nudgeCounts is set, otherwise 0.
    const float length = std::abs(way);
    const float cells = std::max(std::round(length / cell), nudgeCounts ? 1.0f : 0.0f);
    return length < NUDGE ? 0 : std::copysign(cells * cell, way);
}
} // namespace

// --- Opening ---

void mgPuzzleStones::InitBoard()
{
    Model* area = RequireNode("game_area");
    if (!area)
        return;
    for (Model* node : RequireNodes("block_*"))
        AddBlock(node);
    if (m_blocks.empty() || !SetupGrid(area))
        return;
    if (std::ranges::none_of(m_blocks, &Block::target))
        ReportMistake(GetGamePanel(), "has no target_* for any block: the puzzle is solved at once");

    BlockPositions positions = GetBlockPositions();
    LoadBlockPositions(positions);
    // If one loaded position doesn't fit, all of them are dropped and the blocks return to their
    // start positions. Only a misfit in that second layout is a mistake in the panel.
    if (LayOut(positions)) {
        if (const Model* misfit = LayOut({}))
            ReportMistake(misfit,
                          "lies outside game_area or on occupied cells: other blocks may pass through it");
    }
    // Only sets the flag. Update calls Win.
    m_solved = AreTargetsCovered();
}

void mgPuzzleStones::AddBlock(Model* node)
{
    // The name has the form "block_ID_AXES".
    std::vector<std::string> parts = Split(node->GetName(), '_');
    // Guarantees that parts[1] and parts[2] exist. A block named "block_7" gets an empty AXES part
    // and can't move.
    parts.resize(3);
    // m_held and m_move point into m_blocks, so no block may be added once play has begun.
    m_blocks.push_back({node, node->GetPosition(), FindNode("target_" + parts[1]),
                        parts[2].find('x') != std::string::npos, parts[2].find('y') != std::string::npos});
}

bool mgPuzzleStones::SetupGrid(Model* area)
{
    int divisor = 0;
    for (const Block& block : m_blocks) {
        const math::rect& box = block.node->GetLocalRect();
        // gcd(0, n) is n, so the first block sets the divisor. Blocks of 100 by 50 and 150 by 50
        // give cells of 50.
        divisor = std::gcd(
            divisor, static_cast<int>(std::gcd(std::lround(box.GetWidth()), std::lround(box.GetHeight()))));
    }
    const float size = ReadFloat(area, "CellSize").value_or(static_cast<float>(divisor));
    const Cell count{CellGrid::CountCells(area->GetLocalRect().GetWidth(), size),
                     CellGrid::CountCells(area->GetLocalRect().GetHeight(), size)};
    // Also catches a size of 0, for which CountCells returns 0. The grid then has no area, and
    // Update leaves the blocks alone.
    if (!CellGrid::IsValidCount(count)) {
        ReportMistake(
            area, "can't be divided into cells of its CellSize or of the blocks' sizes: no block can move");
        return false;
    }
    // Setup derives the cell size from the counts, so the cells fill the area. At a width of 610
    // and a CellSize of 100, the 6 columns are each about 101.7 wide.
    m_grid.Setup(area, count.x, count.y);
    return true;
}

Model* mgPuzzleStones::LayOut(const BlockPositions& positions)
{
    // Otherwise, cells from a rejected layout would block this one.
    m_grid.Clear();
    const bool align = ReadFlag(m_grid.GetArea(), "Align");
    const auto occupy = [&](Model* node) {
        // Align moves the node, so it must run before GetBox reads the position.
        if (align)
            m_grid.Align(node);
        m_grid.Occupy(m_grid.GetBox(node), node);
    };
    Model* misfit = nullptr;
    for (Model* obstacle : FindNodes("obstacle_*")) {
        occupy(obstacle);
        if (!m_grid.Holds(obstacle))
            ReportMistake(obstacle, "extends beyond game_area: blocks pass through it");
    }
    for (const Block& block : m_blocks) {
        const auto given = positions.find(block.node->GetName());
        const math::vector2 place = given != positions.end() ? given->second : block.startPosition;
        block.node->SetPosition(place);
        occupy(block.node);
        // CanPlace ignores the block's own cells, so it finds a clash only with obstacles and with
        // blocks laid out earlier. The loop goes on after a misfit, so that every block gets a
        // position.
        if (!misfit && (!CanReach(block, place) || !m_grid.CanPlace(m_grid.GetBox(block.node), block.node)))
            misfit = block.node;
    }
    return misfit;
}

bool mgPuzzleStones::CanReach(const Block& block, math::vector2 place) const
{
    const math::vector2 way = place - block.startPosition;
    const math::vector2 cell = m_grid.GetCellSize();
    // On an axis along which the block can't move, half a cell is tolerated. The start position is
    // taken before Align, which can shift a block that much.
    return (block.movesAcross || std::abs(way.x) <= cell.x / 2) &&
           (block.movesDown || std::abs(way.y) <= cell.y / 2);
}

// --- Playing ---

bool mgPuzzleStones::Update(float time)
{
    if (!mgBase::Update(time))
        return false;
    if (!m_grid.GetArea() || IsOver())
        return true;
    if (m_move)
        AdvanceMove(time);
    if (!m_solved)
        FollowTouch();
    // Check again instead of using an else branch, because a press in FollowTouch can end the move
    // that solves the puzzle.
    if (m_solved)
        Win();
    return !IsClosed();
}

bool mgPuzzleStones::HasControlAt(math::vector2 point)
{
    return std::ranges::any_of(m_blocks, [point](const Block& block) {
        // A block without any axis can't be moved, so it doesn't count as a control.
        return (block.movesAcross || block.movesDown) && block.node->HitTest(point);
    });
}

void mgPuzzleStones::FollowTouch()
{
    if (IsPress(0)) {
        Grab();
        return;
    }
    const Mouse& mouse = Mouse::Instance();
    if (!mouse.IsTouchActive(0) || !TakesInput())
        m_held = nullptr;
    // Passes the whole way since the press, not the way since the last frame. Push subtracts what
    // the block has already covered.
    if (m_held)
        Push(*m_held, GetPointerIn(m_grid.GetArea()->GetParent(), 0) - m_grabPoint);
    // Release the block only after the push, because the pointer may have moved since the last frame.
    if (mouse.WentUp(0))
        m_held = nullptr;
}

void mgPuzzleStones::CancelAllDrags(bool goBack, bool noAnimation)
{
    // A running move isn't cancelled. It still glides to its cells and is saved there.
    m_held = nullptr;
    mgBase::CancelAllDrags(goBack, noAnimation);
}

void mgPuzzleStones::Grab()
{
    // The player may press a moving block where it is now, or where it will arrive.
    const math::vector2 point = Mouse::Instance().GetPosition();
    Block* seen = FindBlockAt(point);
    // Ends the move even if the press hits no block. As a result, a newly held block is never
    // pushed while another one is still between cells.
    EndMove();
    m_held = !CapturePress(m_grid.GetArea()) ? nullptr : seen ? seen : FindBlockAt(point);
    if (m_held) {
        m_grabPoint = GetPointerIn(m_grid.GetArea()->GetParent(), 0);
        // Read after EndMove, so that it is the position on the final cells.
        m_grabPosition = m_held->node->GetPosition();
    }
}

mgPuzzleStones::Block* mgPuzzleStones::FindBlockAt(math::vector2 point)
{
    const auto found =
        std::ranges::find_if(m_blocks, [point](const Block& block) { return block.node->HitTest(point); });
    return found != m_blocks.end() ? &*found : nullptr;
}

void mgPuzzleStones::Push(Block& block, math::vector2 way)
{
    // Count from the goal of the running move, not from where the block is drawn. Otherwise, cells
    // already on the way would be added again.
    const math::vector2 start = GetGoal(block);
    const math::vector2 gone = start - m_grabPosition;
    const math::vector2 ahead = way - gone;
    const bool turns = block.movesAcross && block.movesDown;
    // A block with both axes takes the one on which it lags further behind the pointer. Other
    // blocks keep their single axis.
    const bool across = turns ? std::abs(ahead.x) > std::abs(ahead.y) : block.movesAcross;
    const float hand = across ? way.x : way.y;
    const float aside = across ? way.y : way.x;
    // Ignore a push that goes mainly sideways: with 10 along the axis and 30 aside, the block
    // stays. Up to NUDGE aside is always accepted.
    if (!turns && (!(across || block.movesDown) || std::abs(aside) > std::max(std::abs(hand), NUDGE)))
        return;
    const math::vector2 axis = across ? math::vector2(1, 0) : math::vector2(0, 1);
    const float cell = axis.Dot(m_grid.GetCellSize());
    // If the block has already moved along one axis, ignore a short push along the other axis, because the
    // pointer never moves in a perfectly straight line.
    const bool isOnLine = std::abs(across ? gone.y : gone.x) < NUDGE;
    // With cells of 50, a way of 120 rounds to 100. If the block has already gone 50, one cell is
    // missing. A negative result moves the block back when the pointer returns.
    const float missing = RoundPushToCells(hand, cell, isOnLine) - axis.Dot(gone);

    const math::vector2 step = axis * std::copysign(cell, missing);
    const math::rect box = m_grid.GetBox(block.node) + (start - block.node->GetPosition());
    math::vector2 moved;
    // Tests one cell after another, so the block stops in front of an obstacle and can't jump over
    // it to free cells behind.
    for (long left = std::lround(std::abs(missing) / cell);
         left > 0 && m_grid.CanPlace(box + moved + step, block.node); --left)
        moved += step;
    if (moved == math::vector2())
        return;
    // Starts at the drawn position, so a block that changes its goal while gliding doesn't jump.
    // The replaced move never reaches EndMove, so its goal is neither occupied nor saved.
    m_move = Move{&block, block.node->GetPosition(), start + moved, 0};
    OnBlockMoveStarted(block.node);
}

void mgPuzzleStones::AdvanceMove(float time)
{
    constexpr float duration = 0.3f;
    m_move->elapsed += time;
    // Linear glide: after 0.15 of 0.3 seconds, the block is halfway. The last step goes through
    // EndMove, which sets the exact goal.
    if (m_move->elapsed < duration)
        m_move->block->node->SetPosition(m_move->from +
                                         (m_move->to - m_move->from) * (m_move->elapsed / duration));
    else
        EndMove();
}

void mgPuzzleStones::EndMove()
{
    if (!m_move)
        return;
    // Keep the node, because reset() destroys the move that leads to it.
    Model* node = m_move->block->node;
    node->SetPosition(m_move->to);
    m_move.reset();
    // The box and the target check both use the node's position, so they must follow SetPosition.
    m_grid.Occupy(m_grid.GetBox(node), node);
    m_solved = AreTargetsCovered();
    SaveState();
}

math::vector2 mgPuzzleStones::GetGoal(const Block& block) const
{
    return m_move && m_move->block == &block ? m_move->to : block.node->GetPosition();
}

bool mgPuzzleStones::AreTargetsCovered() const
{
    return std::ranges::all_of(m_blocks, [this](const Block& block) {
        // Blocks without a target don't affect the result.
        if (!block.target)
            return true;
        // Tolerates rounding: a block from 100.6 to 200.6 still covers a target from 100 to 200.
        // The block may also be larger than its target.
        constexpr math::vector2 slack(1, 1);
        const math::rect box = m_grid.GetBox(block.node);
        const math::rect cover(box.GetMin() - slack, box.GetMax() + slack);
        const math::rect target = m_grid.GetBox(block.target);
        return cover.Contains(target.GetMin()) && cover.Contains(target.GetMax());
    });
}

// --- The profile ---

mgPuzzleStones::BlockPositions mgPuzzleStones::GetBlockPositions() const
{
    BlockPositions positions;
    for (const Block& block : m_blocks)
        positions[block.node->GetName()] = GetGoal(block);
    return positions;
}

void mgPuzzleStones::SaveState()
{
    SaveBlockPositions(GetBlockPositions());
    SaveSkipTimer();
}
