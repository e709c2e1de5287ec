#pragma once

#include "world/sisters/SistersYardTest.h"

// Solves the puzzles of the bathroom, the linen cupboard and the twins' room with the pointer.
class SistersUpstairsTest : public SistersYardTest
{
protected:
    // Returns the puzzles that this class solves, for Describe.
    std::vector<Puzzle> GetUpstairsPuzzles();

    // Puts in the emblems that the player has. Then brings the first `moves` snakes to their right places.
    void JoinSnakes(int moves);
    // Solves the chest or the hair dryer: first the pieces, then the switches, then the sliders.
    void SetMechanism(int moves);

    // Returns the name of the snake in this place, such as "item_snake_4". Empty if there is none.
    static std::string GetSnakeOn(int place);
    void Slide(Model& slider, int hundredths);
};
