#pragma once

#include "world/sisters/SistersYardTest.h"

// Also solves the puzzles of the bathroom, the linen closet and the twins' room with the pointer.
class SistersUpstairsTest : public SistersYardTest
{
protected:
    // For the chapter's table.
    std::vector<Puzzle> GetUpstairsPuzzles();

    // Puts in the emblems that the player has; then each move brings one snake home.
    void JoinSnakes(int moves);
    // Pieces, then switches, then sliders: for the chest and the hair dryer.
    void SetMechanism(int moves);

    // "item_snake_4", or empty.
    static std::string GetSnakeOn(int place);
    void Slide(Model& slider, int hundredths);
};
