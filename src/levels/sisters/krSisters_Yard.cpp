#include "game/GameCreator.h"
#include "levels/FittedPieces.h"
#include "puzzles/sisters/SistersShared.h"
#include "shell/story/krAdventure.h"

namespace {
constexpr char MISSING_TILE[] = "bg_loose_23";

// The yard, whose gate is locked by a picture of tiles.
class krSisters_Yard : public krAdventure
{
public:
    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        krAdventure::Init(level, chapter, previousLevel, previousChapter);
        // Once the picture is complete, the gate is open. Then another picture shows the gate with all its
        // tiles.
        ShowFittedPieces(*this, "Sisters_kitchen_puzzle", IsSet(TILES_WHOLE));
        if (!IsSet(LAST_TILE_IN))
            Show(FindObject(MISSING_TILE), false);
    }
};

const RegisterLevel<krSisters_Yard> registration("backyard", "Sisters");
} // namespace
