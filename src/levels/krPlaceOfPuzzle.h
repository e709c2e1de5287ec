#pragma once

#include "levels/FittedPieces.h"
#include "minigames/painting/mgPaint.h"
#include "shell/story/krAdventure.h"

inline constexpr char NEVER_SET[] = "";

// A scene that contains the puzzle PUZZLE, and shows it as the player has left it: the puzzle's pieces, or
// the paint on its picture. Once the global or chapter value FINISHED is set, hides all pieces: they are
// gone, or another picture has replaced them.
template <const char* PUZZLE, const char* FINISHED = NEVER_SET>
struct krPlaceOfPuzzle : krAdventure {
    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        krAdventure::Init(level, chapter, previousLevel, previousChapter);
        ShowFittedPieces(*this, PUZZLE,
                         IsSet(FINISHED) || Profile::Instance().GetChapterInt(FINISHED, chapter) > 0);
        for (Model* region : FindObjects("bg_white_*"))
            mgPaint::ShowSavedPaint(region, PUZZLE);
    }
};
