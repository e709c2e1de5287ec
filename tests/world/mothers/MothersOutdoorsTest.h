#pragma once

#include "world/ChapterTest.h"

// The puzzle of the cemetery, for the chapter's table.
class MothersOutdoorsTest : public virtual ChapterTest
{
protected:
    // The four pillars are one puzzle, named after the one to which the hint leads.
    std::vector<Puzzle> GetOutdoorsPuzzles();

    // No hint leads to the figurine at the queen's pillar, so he looks there unasked.
    bool TakeStep() override;

    // Moves are presses on the open pillar; with all of them he goes on to the others.
    void TurnArrows(int moves);
    void OpenPillar(const std::string& figure);
    void TurnArrow(int moves);
};
