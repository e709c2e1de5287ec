#pragma once

#include "puzzles/MothersSolvers.h"
#include "world/ChapterTest.h"

// Solves the puzzles of the kitchen, the bathroom, the gallery and Mother's room.
class MothersServiceTest : public virtual MothersSolvers<ChapterTest>
{
protected:
    std::vector<Puzzle> GetServicePuzzles();
    // After the card box is skipped, the player has to click the clue in it.
    void AfterSkip(GameLevel& level) override;

    // Follows a fixed plan, because the rack is almost full.
    void RestackBoxes(int moves);
};
