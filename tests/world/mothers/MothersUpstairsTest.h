#pragma once

#include "puzzles/MothersSolvers.h"
#include "world/ChapterTest.h"

// The puzzles of play-room, atelier and Grandmother's room, for the chapter's table.
class MothersUpstairsTest : public virtual MothersSolvers<ChapterTest>
{
protected:
    std::vector<Puzzle> GetUpstairsPuzzles();

    // A step of a player who does without the hint at the safe: he turns the dials to the number of the clue,
    // by the figures that he sees at the top. False when he is elsewhere, or they don't turn.
    bool TurnDials();
};
