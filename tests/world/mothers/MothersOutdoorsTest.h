#pragma once

#include "world/ChapterTest.h"

// Solves the puzzle of the cemetery.
class MothersOutdoorsTest : public virtual ChapterTest
{
protected:
    // Returns one puzzle for all four pillars. It has the name of the pillar that the hint leads to.
    std::vector<Puzzle> GetOutdoorsPuzzles();

    // Also takes the figurine at the queen's pillar, because no hint leads to it.
    bool TakeStep() override;

    // Clicks the arrow of the open pillar up to `moves` times. With ALL_MOVES, also solves the other pillars.
    void TurnArrows(int moves);
    void OpenPillar(const std::string& figure);
    void TurnArrow(int moves);
};
