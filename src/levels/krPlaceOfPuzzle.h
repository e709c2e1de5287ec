#pragma once

#include "levels/FittedPieces.h"
#include "minigames/painting/mgPaint.h"
#include "shell/story/krAdventure.h"

inline constexpr char NEVER_SET[] = "";

// A scene that contains the puzzle PUZZLE, and shows it as the player has left it: the puzzle's pieces, or
// the paint on its picture. Once the global value FINISHED is set, another picture replaces all pieces.
template <const char* PUZZLE, const char* FINISHED = NEVER_SET>
struct krPlaceOfPuzzle : krAdventure {
    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        krAdventure::Init(level, chapter, previousLevel, previousChapter);
        ShowFittedPieces(*this, PUZZLE, IsSet(FINISHED));
        for (Model* region : FindObjects("bg_white_*"))
            mgPaint::ShowSavedPaint(region, PUZZLE);
    }
};
