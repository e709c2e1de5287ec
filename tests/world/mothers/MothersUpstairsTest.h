#pragma once

#include "puzzles/MothersSolvers.h"
#include "world/ChapterTest.h"

// The puzzles of play-room, atelier and Grandmother's room, for the chapter's table.
class MothersUpstairsTest : public virtual MothersSolvers<ChapterTest>
{
protected:
    std::vector<Puzzle> GetUpstairsPuzzles();

    // For TakeStep, by one who does without the hint at the safe: to the number of the clue, by the figures
    // that he sees at the top. False when he is elsewhere, or they don't turn.
    bool TurnDials();
};
