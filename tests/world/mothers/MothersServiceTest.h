#pragma once

#include "puzzles/MothersSolvers.h"
#include "world/ChapterTest.h"

// Solves the puzzles of the kitchen, the bathroom, the gallery and Mother's room.
class MothersServiceTest : public virtual MothersSolvers<ChapterTest>
{
protected:
    std::vector<Puzzle> GetServicePuzzles();
    // Clicks the clue in the card box after the puzzle AtomicMemory was skipped, because the player still has
    // to do that.
    void AfterSkip(GameLevel& level) override;

    // Moves the boxes in a fixed order, because the rack has little free space.
    void RestackBoxes(int moves);
};
