#pragma once

#include "levels/FittedPieces.h"
#include "minigames/painting/mgPaint.h"
#include "shell/story/krAdventure.h"

inline constexpr char NEVER_SET[] = "";

// A scene that shows how the puzzle was left that lies there: its pieces, or the paint on its picture. With
// the global value FINISHED set, another picture has taken the place of all.
template <const char* PUZZLE, const char* FINISHED = NEVER_SET>
struct krPlaceOfPuzzle : krAdventure {
    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        krAdventure::Init(level, chapter, previousLevel, previousChapter);
        ShowFittedPieces(*this, PUZZLE, IsSet(FINISHED));
        for (Model* region : FindObjects("bg_white_*"))
            mgPaint::ShowAsLeft(region, PUZZLE);
    }
};
