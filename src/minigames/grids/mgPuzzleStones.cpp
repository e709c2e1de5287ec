#include "minigames/grids/mgPuzzleStones.h"

#include "input/Mouse.h"
#include "minigames/BoardNodes.h"
#include "minigames/PanelData.h"

#include <numeric>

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
        ReportMistake(GetGamePanel(), "has no target_* for any block, it is won at once");

    BlockPositions positions = GetBlockPositions();
    LoadBlockPositions(positions);
    if (LayOut(positions)) {
        if (const Model* misfit = LayOut({}))
            ReportMistake(misfit,
                          "lies outside game_area or on another one's cells, others may run through it");
    }
    m_solved = AreTargetsCovered();
}

void mgPuzzleStones::AddBlock(Model* node)
{
    // "block_ID_AXES"
    std::vector<std::string> parts = Split(node->GetName(), '_');
    parts.resize(3);
    m_blocks.push_back({node, node->GetPosition(), FindNode("target_" + parts[1]),
                        parts[2].find('x') != std::string::npos, parts[2].find('y') != std::string::npos});
}

bool mgPuzzleStones::SetupGrid(Model* area)
{
    int divisor = 0;
    for (const Block& block : m_blocks) {
        const math::rect& box = block.node->GetLocalRect();
        divisor = std::gcd(
            divisor, static_cast<int>(std::gcd(std::lround(box.GetWidth()), std::lround(box.GetHeight()))));
    }
    const float size = ReadFloat(area, "CellSize").value_or(static_cast<float>(divisor));
    const Cell count{CellGrid::CountCells(area->GetLocalRect().GetWidth(), size),
                     CellGrid::CountCells(area->GetLocalRect().GetHeight(), size)};
    if (!CellGrid::IsSound(count)) {
        ReportMistake(area, "can't be cut into cells of its CellSize or of the blocks' sizes, nothing moves");
        return false;
    }
    m_grid.Setup(area, count.x, count.y);
    return true;
}

Model* mgPuzzleStones::LayOut(const BlockPositions& positions)
{
    m_grid.Clear();
    const bool align = ReadFlag(m_grid.GetArea(), "Align");
    const auto occupy = [&](Model* node) {
        if (align)
            m_grid.Align(node);
        m_grid.Occupy(m_grid.GetBox(node), node);
    };
    Model* misfit = nullptr;
    for (Model* obstacle : FindNodes("obstacle_*")) {
        occupy(obstacle);
        if (!m_grid.Holds(obstacle))
            ReportMistake(obstacle, "reaches out of game_area, blocks run through it");
    }
    for (const Block& block : m_blocks) {
        const auto given = positions.find(block.node->GetName());
        block.node->SetPosition(given != positions.end() ? given->second : block.startPosition);
        occupy(block.node);
        if (!misfit && !m_grid.CanPlace(m_grid.GetBox(block.node), block.node))
            misfit = block.node;
    }
    return misfit;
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
    if (m_solved)
        Win();
    else
        FollowTouch();
    return !IsClosed();
}

bool mgPuzzleStones::HasControlAt(math::vector2 point)
{
    return std::ranges::any_of(m_blocks, [point](const Block& block) {
        return (block.movesAcross || block.movesDown) && block.node->HitTest(point);
    });
}

void mgPuzzleStones::FollowTouch()
{
    if (m_touch == -1)
        m_touch = TakePressingTouch(m_grid.GetArea());
    const bool holds = m_touch != -1 && Mouse::Instance().IsDown(m_touch);
    if (!holds || IsInputLocked() || IsOutOfReach() || IsUnderDialog()) {
        m_touch = -1;
        m_held = nullptr;
        return;
    }
    if (m_move)
        return;
    const math::vector2 pointer = GetPointerIn(m_grid.GetArea()->GetParent(), m_touch);
    if (m_held) {
        Push(*m_held, pointer - m_grabPoint);
        return;
    }
    m_grabPoint = pointer;
    for (Block& block : m_blocks) {
        if (block.node->HitTest(GetPointerIn(nullptr, m_touch)))
            m_held = &block;
    }
}

void mgPuzzleStones::Push(Block& block, math::vector2 way)
{
    constexpr float shortest = 5;
    const bool across = std::abs(way.x) > std::abs(way.y);
    if (std::abs(across ? way.x : way.y) < shortest || !(across ? block.movesAcross : block.movesDown))
        return;
    const math::vector2 cell = m_grid.GetCellSize();
    const math::vector2 step = across ? math::vector2(std::copysign(cell.x, way.x), 0.0f)
                                      : math::vector2(0.0f, std::copysign(cell.y, way.y));
    if (!m_grid.CanPlace(m_grid.GetBox(block.node) + step, block.node))
        return;
    m_move = Move{&block, block.node->GetPosition(), block.node->GetPosition() + step, 0};
    // A button that is still down afterwards takes the block that is under it then.
    m_held = nullptr;
    OnBlockMoveStarted(block.node);
}

void mgPuzzleStones::AdvanceMove(float time)
{
    constexpr float duration = 0.3f;
    Model* node = m_move->block->node;
    m_move->elapsed += time;
    if (m_move->elapsed < duration) {
        node->SetPosition(m_move->from + (m_move->to - m_move->from) * (m_move->elapsed / duration));
        return;
    }
    node->SetPosition(m_move->to);
    m_move.reset();
    m_grid.Occupy(m_grid.GetBox(node), node);
    m_solved = AreTargetsCovered();
    SaveState();
}

bool mgPuzzleStones::AreTargetsCovered() const
{
    return std::ranges::all_of(m_blocks, [this](const Block& block) {
        if (!block.target)
            return true;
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
        positions[block.node->GetName()] =
            m_move && m_move->block == &block ? m_move->to : block.node->GetPosition();
    return positions;
}

void mgPuzzleStones::SaveState()
{
    SaveBlockPositions(GetBlockPositions());
    SaveSkipTimer();
}
