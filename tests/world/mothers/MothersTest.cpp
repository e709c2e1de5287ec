/*
 * Joins the puzzles of all parts of the chapter into one description, and plays the chapter step
 * by step.
 */
#include "world/mothers/MothersTest.h"

#include "adventure/inventory/advInventory.h"

ChapterTest::Chapter MothersTest::Describe()
{
    std::vector<Puzzle> puzzles;
    for (const std::vector<Puzzle>& more : {GetFrontPuzzles(), GetServicePuzzles(), GetUpstairsPuzzles(),
                                            GetOutdoorsPuzzles(), GetTemplePuzzles()})
        puzzles.insert(puzzles.end(), more.begin(), more.end());
    return {.name = "Mothers",
            .isOver = [] { return GetFilm() == "Main_The_End"; },
            .counts = {.searches = 10, .puzzles = 14, .figurines = 9, .facts = 21},
            .puzzles = puzzles};
}

bool MothersTest::TakeStep()
{
    // The dials come first, and the inherited step runs only if they had nothing to do. The item
    // limit is checked after either one.
    const bool moved = TurnDials() || MothersOutdoorsTest::TakeStep();
    EXPECT_LE(advInventory::Instance().GetItemCount(), 7)
        << "The player has too many items in " << GetPlace();
    return moved;
}
