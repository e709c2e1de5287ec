#pragma once

#include "puzzles/MothersSolvers.h"
#include "world/ChapterTest.h"

// The puzzles of kitchen, bathroom, gallery and Mother's room, for the chapter's table.
class MothersServiceTest : public virtual MothersSolvers<ChapterTest>
{
protected:
    std::vector<Puzzle> GetServicePuzzles();
    // The clue in the card box has to be clicked.
    void AfterSkip(GameLevel& level) override;

    // The rack is too full for any order but a planned one.
    void RestackBoxes(int moves);
};
