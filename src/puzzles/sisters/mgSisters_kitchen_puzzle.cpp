#include "puzzles/GapJigsaw.h"
#include "puzzles/sisters/SistersShared.h"
#include "shell/diary/krDiary.h"

namespace {
const PuzzleTable TABLE = {
    .items = {{.name = "sisters_pazlpart",
               .added = {PuzzleFlag::Level, "item_23_Added"},
               .mirror = {PuzzleFlag::Global, LAST_TILE_IN},
               .node = "item_23"}},
    .missingItemText = "$ID_HINT_SISTERS_TILES_LACKING",
    .itemsAtHandText = "$ID_HINT_SISTERS_TILES_AT_HAND",
    .finished = {PuzzleFlag::Global, TILES_WHOLE},
    .lockTime = 3,
    .returnTo = "balcony",
};

// The gate of the stairs to the balcony, which is locked by a picture made of kitchen tiles. The player can
// place all pieces except one from the start.
class mgSisters_kitchen_puzzle : public GapJigsaw
{
public:
    mgSisters_kitchen_puzzle() : GapJigsaw(TABLE, SOUND_FITS) {}

    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        GapJigsaw::Init(level, chapter, previousLevel, previousChapter);
        if (IsOver())
            return;
        Show(FindNode("collect"), false);
        FadeIn(FindNode("fader"));
        PlacePiecesOnce();
    }

    void OnWin() override
    {
        if (!IsBonusReplay())
            krDiary::OpenPage(GetChapter(), CLUE_CHEST, krDiary::CLUES);
        ShowSolved();
        GapJigsaw::OnWin();
        if (IsBonusReplay())
            return;
        // Hide the exit, so that the player sees what the solved picture has opened before they climb the
        // stairs.
        ShowNodes("zone_goto_*", false);
        StartEffect("Main_Sisters_backyard_gate");
    }

protected:
    void ShowSolved() override
    {
        ShowNodes("item_*", false);
        FadeIn(FindNode("collect"));
        FadeOut(FindNode("fader"));
    }
};

const RegisterLevel<mgSisters_kitchen_puzzle> registration("kitchen_puzzle", "Sisters");
} // namespace
