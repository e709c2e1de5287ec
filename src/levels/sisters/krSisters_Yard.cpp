#include "game/GameCreator.h"
#include "levels/FittedPieces.h"
#include "puzzles/sisters/SistersShared.h"
#include "shell/story/krAdventure.h"

namespace {
constexpr char MISSING_TILE[] = "bg_loose_23";

// The yard. Its gate is locked by a puzzle: a picture made of tiles.
class krSisters_Yard : public krAdventure
{
public:
    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        krAdventure::Init(level, chapter, previousLevel, previousChapter);
        // Once the puzzle is solved, the scene shows a picture of the open gate, which includes all tiles. So
        // hide the separate tiles then.
        ShowFittedPieces(*this, "Sisters_kitchen_puzzle", IsSet(TILES_WHOLE));
        if (!IsSet(LAST_TILE_IN))
            Show(FindObject(MISSING_TILE), false);
    }
};

const RegisterLevel<krSisters_Yard> registration("backyard", "Sisters");
} // namespace
