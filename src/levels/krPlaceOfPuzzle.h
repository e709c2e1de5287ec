#pragma once

#include "levels/FittedPieces.h"
#include "minigames/painting/mgPaint.h"
#include "puzzles/PuzzleTable.h"
#include "shell/story/krAdventure.h"

inline constexpr PuzzleFlag NEVER_SET;

// A scene that contains the puzzle PUZZLE, and shows it as the player has left it: the puzzle's pieces, or
// the paint on its picture. Once FINISHED is set, all pieces are hidden: they are gone, or another picture
// has replaced them.
template <const char* PUZZLE, const PuzzleFlag& FINISHED = NEVER_SET>
struct krPlaceOfPuzzle : krAdventure {
    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        krAdventure::Init(level, chapter, previousLevel, previousChapter);
        ShowFittedPieces(*this, PUZZLE, FINISHED.IsSet(*this));
        for (Model* region : FindObjects("bg_white_*"))
            mgPaint::ShowSavedPaint(region, PUZZLE);
    }
};
