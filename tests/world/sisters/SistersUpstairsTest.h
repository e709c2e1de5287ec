#pragma once

#include "world/sisters/SistersYardTest.h"

// Also solves the puzzles of the bathroom, the linen closet and the twins' room with the pointer.
class SistersUpstairsTest : public SistersYardTest
{
protected:
    // Returns the puzzles for Describe.
    std::vector<Puzzle> GetUpstairsPuzzles();

    // Puts in the emblems that the player has. Then each move brings one snake to its right place.
    void JoinSnakes(int moves);
    // Solves the chest or the hair dryer: first the pieces, then the switches, then the sliders.
    void SetMechanism(int moves);

    // Returns the snake on this place, such as "item_snake_4". Empty if there is none.
    static std::string GetSnakeOn(int place);
    void Slide(Model& slider, int hundredths);
};
