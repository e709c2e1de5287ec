#pragma once

#include "world/ChapterTest.h"

// The puzzle of the old house's front, for the chapter's table.
class MothersFrontTest : public virtual ChapterTest
{
protected:
    std::vector<Puzzle> GetFrontPuzzles()
    {
        return {{"LockGame", [this](int moves) { SlideWards(moves); }}};
    }

    // From the start, which each opening goes back to.
    void SlideWards(int moves);
};
