/*
 * Sets up the slider puzzle of a chest, which needs no items. SliderPuzzle handles the sliders and
 * their looped sound, so the class only adds that a win deactivates the clue page in the diary
 * before the base class finishes.
 */
#include "puzzles/sisters/SistersShared.h"
#include "puzzles/sisters/SliderPuzzle.h"
#include "shell/diary/krDiary.h"

namespace {
const PuzzleTable TABLE = {
    .clue = CLUE_CHEST,
    .finished = {PuzzleFlag::Global, "sisters_chest_puzzle_finished"},
    .quitTime = PuzzleTable::AT_ONCE,
    .lockTime = PuzzleTable::NEVER,
    .returnTo = "bathroom_chest",
};

// The sliders on Mother's chest.
class mgSisters_chest_puzzle : public SliderPuzzle
{
public:
    mgSisters_chest_puzzle() : SliderPuzzle(TABLE, "shkatulka_mech1") {}

    void OnWin() override
    {
        krDiary::DeactivatePage(GetChapter(), CLUE_CHEST, krDiary::CLUES);
        SliderPuzzle::OnWin();
    }
};

const RegisterLevel<mgSisters_chest_puzzle> registration("chest_puzzle", "Sisters");
} // namespace
