#pragma once

#include "world/ChapterTest.h"

// The puzzle of the old house's front, for the chapter's table.
class MothersFrontTest : public virtual ChapterTest
{
protected:
    std::vector<Puzzle> GetFrontPuzzles()
    {
        return {{"LockGame", [this](int moves) { SlideWards(moves); }, ListWards}};
    }

    // In the order of the walkthrough, each block as far as it can go. So the lock opens from whatever state
    // it was left in.
    void SlideWards(int moves);
    static std::string ListWards();
};
