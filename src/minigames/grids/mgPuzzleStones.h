#pragma once

#include "minigames/grids/SnapGrid.h"
#include "minigames/mgBase.h"

#include <map>
#include <optional>

// A puzzle in which the player pushes blocks from cell to cell, around each other and around obstacles, until
// each target is covered by its block. The derived class can save the positions.
class mgPuzzleStones : public mgBase
{
public:
    // Maps the name of each block to the block's position relative to its parent.
    using BlockPositions = std::map<std::string, math::vector2>;

    bool Update(float time) override;
    void SaveState() override;
    // Also releases the block that the player holds, because the level's list of drags doesn't contain it.
    void CancelAllDrags(bool goBack, bool noAnimation) override;

protected:
    void InitBoard() override;
    // Override this to load saved positions. `positions` contains the positions from the panel: replace them.
    // If the saved positions don't fit the board, the puzzle ignores them.
    virtual void LoadBlockPositions(BlockPositions& /*positions*/) {}
    bool HasControlAt(math::vector2 point) override;
    virtual void OnBlockMoveStarted(Model* /*block*/) {}
    // Called after each move, and whenever the progress is saved.
    virtual void SaveBlockPositions(const BlockPositions& /*positions*/) {}

private:
    struct Block {
        Model* node = nullptr;
        math::vector2 startPosition;
        Model* target = nullptr;
        bool movesAcross = false;
        bool movesDown = false;
    };
    // A block that is moving to other cells. It holds its old cells until it arrives.
    struct Move {
        Block* block;
        math::vector2 from;
        math::vector2 to;
        float elapsed;
    };

    void AddBlock(Model* node);
    bool SetupGrid(Model* area);
    // Puts each block at its position in `positions`, or at its start position if `positions` doesn't contain
    // the block. Returns the first block that doesn't fit, or null if all fit.
    Model* LayOut(const BlockPositions& positions);
    // False if the block can't get to this place along its axes. This can happen with saved positions if the
    // panel was changed later.
    bool CanReach(const Block& block, math::vector2 place) const;
    BlockPositions GetBlockPositions() const;

    void FollowTouch();
    // Handles a press: ends the current move, and takes hold of the pressed block.
    void Grab();
    // Null if there is no block at the point.
    Block* FindBlockAt(math::vector2 point);
    // Starts to move the block towards the pointer, as far as the cells on the way are free. `way` is how far
    // the pointer has moved since the player took the block.
    void Push(Block& block, math::vector2 way);
    void AdvanceMove(float time);
    void EndMove();
    // Returns the position that the block will have at the end of its current move. If the block isn't
    // moving, returns its current position.
    math::vector2 GetGoal(const Block& block) const;
    bool AreTargetsCovered() const;

    SnapGrid m_grid;
    std::vector<Block> m_blocks;
    bool m_solved = false;

    Block* m_held = nullptr;
    // The positions of the pointer and of the held block when the player took the block, in the coordinates
    // of the grid's parent.
    math::vector2 m_grabPoint;
    math::vector2 m_grabPosition;
    std::optional<Move> m_move;
};
