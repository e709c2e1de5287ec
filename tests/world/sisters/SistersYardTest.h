#pragma once

#include "world/ChapterTest.h"

// Solves the puzzles of the kitchen, the yard and the study of Sisters with the pointer.
class SistersYardTest : public virtual ChapterTest
{
protected:
    // Returns the puzzles for Describe.
    std::vector<Puzzle> GetYardPuzzles();

    // Each function first puts in the missing item, if the player has it.
    void LayTiles(int pieces);
    void PoseDancer(int parts);
    // Without graphics, the page can't be rubbed, so the last stroke skips the puzzle.
    void RubPage(int strokes);
    // Sets the letter lock of the twins' door by clicks on its rings.
    void SetWord();
};
