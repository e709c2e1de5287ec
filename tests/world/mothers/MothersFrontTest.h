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

    // As the walkthrough tells it: each goes as far as it can. So it opens however he left it.
    void SlideWards(int moves);
    static std::string ListWards();
};
