#pragma once

#include "world/ChapterTest.h"

// Describes the chapter Gate, and solves its puzzles with the pointer.
class GateTest : public virtual ChapterTest
{
protected:
    Chapter Describe() override;

    void Rummage(int moves);
    // Makes up to `moves` moves of the shortest solution. First puts in the figures that the player has.
    void SlideFigures(std::size_t moves);

    static bool Has(const char* item);
    template <class Board>
    static Board& Current()
    {
        return dynamic_cast<Board&>(*GameManager::CurrentLevel());
    }
    // Returns the names and positions of the nodes that match the pattern.
    static std::string DescribePositions(const char* pattern);
};
