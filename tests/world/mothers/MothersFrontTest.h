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

    // He goes on where he left off.
    void SlideWards(int moves);
    static std::string ListWards();

private:
    std::size_t m_slides = 0;
};
