#pragma once

#include "world/ChapterTest.h"

// Solves the lock of the old house's front door.
class MothersFrontTest : public virtual ChapterTest
{
protected:
    std::vector<Puzzle> GetFrontPuzzles()
    {
        return {{"LockGame", [this](int moves) { SlideWards(moves); }, ListWards}};
    }

    // Makes up to `moves` pushes in the order of the game's walkthrough, each as far as the block can go.
    // This also opens a lock that was left half solved.
    void SlideWards(int moves);
    static std::string ListWards();
};
