#pragma once

#include "world/ChapterTest.h"

// The chapter Gate, and its puzzles solved with the pointer.
class GateTest : public virtual ChapterTest
{
protected:
    Chapter Describe() override;

    void Rummage(int moves);
    // Puts in the figures that the player has.
    void SlideFigures(std::size_t moves);

    static bool Has(const char* item);
    template <class Board>
    static Board& Current()
    {
        return dynamic_cast<Board&>(*GameManager::CurrentLevel());
    }
    // Where these nodes of the board lie.
    static std::string TellPlaces(const char* pattern);
};
