#pragma once

#include "minigames/grids/SnapGrid.h"
#include "minigames/mgBase.h"

#include <map>
#include <optional>

// Blocks are pushed cell by cell, around each other and around obstacles, until each covers its target.
// Keeping their places is up to the derived puzzle.
class mgPuzzleStones : public mgBase
{
public:
    // By the block's name, in its parent.
    using BlockPositions = std::map<std::string, math::vector2>;

    bool Update(float time) override;
    void SaveState() override;
    // A block in the hand is no drag, but is let go with them.
    void CancelAllDrags(bool goBack, bool noAnimation) override;

protected:
    void InitBoard() override;
    // Comes with the panel's places. What is in it afterwards counts, if it fits the field.
    virtual void LoadBlockPositions(BlockPositions& /*positions*/) {}
    bool HasControlAt(math::vector2 point) override;
    virtual void OnBlockMoveStarted(Model* /*block*/) {}
    // After each move, and on closing.
    virtual void SaveBlockPositions(const BlockPositions& /*positions*/) {}

private:
    struct Block {
        Model* node = nullptr;
        math::vector2 startPosition;
        Model* target = nullptr;
        bool movesAcross = false;
        bool movesDown = false;
    };
    // A block on its way to other cells. It still holds those that it left until it has arrived.
    struct Move {
        Block* block;
        math::vector2 from;
        math::vector2 to;
        float elapsed;
    };

    void AddBlock(Model* node);
    bool SetupGrid(Model* area);
    // Gives the first block that has no room, null when all have.
    Model* LayOut(const BlockPositions& positions);
    // False for another line than its own: there it lay before the panel was changed.
    bool CanReach(const Block& block, math::vector2 place) const;
    BlockPositions GetBlockPositions() const;

    void FollowTouch();
    // For a press, which ends the move that is under way.
    void Grab();
    // Null for none.
    Block* FindBlockAt(math::vector2 point);
    // So far has the hand gone since it took the block.
    void Push(Block& block, math::vector2 way);
    void AdvanceMove(float time);
    void EndMove();
    // Where it lies, or will when its move has ended.
    math::vector2 GetGoal(const Block& block) const;
    bool AreTargetsCovered() const;

    SnapGrid m_grid;
    std::vector<Block> m_blocks;
    bool m_solved = false;

    Block* m_held = nullptr;
    // Where the hand took it, and where it lay then, in the frame of the grid.
    math::vector2 m_grabPoint;
    math::vector2 m_grabPosition;
    std::optional<Move> m_move;
};
