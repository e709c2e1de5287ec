#pragma once

#include "world/ChapterTest.h"

// Solves the puzzles of the kitchen, the yard and the study in the chapter Sisters, with the pointer.
class SistersYardTest : public virtual ChapterTest
{
protected:
    // Returns the puzzles that this class solves, for Describe.
    std::vector<Puzzle> GetYardPuzzles();

    // LayTiles, PoseDancer and RubPage first put in the missing item, if the player has it.
    void LayTiles(int pieces);
    void PoseDancer(int parts);
    // Makes up to `strokes` strokes with the pencil. Without graphics, strokes have no effect. In that case,
    // this function skips the puzzle if `strokes` is enough to solve it.
    void RubPage(int strokes);
    // Sets the letter lock of the twins' door by clicks on its rings.
    void SetWord();
};
