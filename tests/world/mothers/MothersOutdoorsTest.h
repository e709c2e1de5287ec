#pragma once

#include "world/ChapterTest.h"

// Solves the puzzle of the cemetery.
class MothersOutdoorsTest : public virtual ChapterTest
{
protected:
    // The four pillars count as one puzzle. Its name is that of the pillar that the hint leads to.
    std::vector<Puzzle> GetOutdoorsPuzzles();

    // Also takes the figurine at the queen's pillar, because no hint leads to it.
    bool TakeStep() override;

    // Each move presses the arrow of the open pillar once. With ALL_MOVES, the other pillars are solved too.
    void TurnArrows(int moves);
    void OpenPillar(const std::string& figure);
    void TurnArrow(int moves);
};
