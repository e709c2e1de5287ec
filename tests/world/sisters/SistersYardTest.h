#pragma once

#include "world/ChapterTest.h"

// Solves the puzzles of the kitchen, the yard and the study of Sisters with the pointer.
class SistersYardTest : public virtual ChapterTest
{
protected:
    // For the chapter's table.
    std::vector<Puzzle> GetYardPuzzles();

    // Each puts in its item first, if the player has it.
    void LayTiles(int pieces);
    void PoseDancer(int parts);
    // Without pictures there is nothing to rub: the last stroke is then a skip.
    void RubPage(int strokes);
    // The lock of the twins' door, by clicks on its rings.
    void SetWord();
};
