#pragma once

#include "puzzles/MothersSolvers.h"
#include "world/ChapterTest.h"

// Solves the puzzles of the play-room, the atelier and Grandmother's room.
class MothersUpstairsTest : public virtual MothersSolvers<ChapterTest>
{
protected:
    std::vector<Puzzle> GetUpstairsPuzzles();

    // Sets the dials of the safe to the number from the clue, without a hint. Returns false if the player
    // isn't at the safe, doesn't have the clue yet, or has already opened the safe.
    bool TurnDials();
};
