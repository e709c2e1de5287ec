#include "minigames/grids/mgPuzzleStones.h"
#include "puzzles/FramedPuzzle.h"

namespace {
constexpr char COVER[] = "bg_krishka";

const PuzzleTable TABLE = {
    .kind = PuzzleTable::CloseUp,
    .instructionComesLate = true,
    .finished = {PuzzleFlag::Chapter, "mothers_lock_game_finished"},
    .lockTime = PuzzleTable::NEVER,
};

// The lock of the old house's door: its wards are pushed aside until the bolt can be drawn. Each opening
// starts anew.
class mgMothers_LockGame : public FramedPuzzle<mgPuzzleStones>
{
public:
    mgMothers_LockGame() : FramedPuzzle(TABLE) {}

    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        FramedPuzzle::Init(level, chapter, previousLevel, previousChapter);
        Show(FindNode("bg_background_fullscreen"), IsBonusReplay());
        Show(FindNode(COVER), IsWon());
    }

    void OnWin() override
    {
        // After a skip the bolt still lies where it lay: the cover says that it is over.
        FadeIn(FindNode(COVER), 0.8f);
        FramedPuzzle::OnWin();
    }

protected:
    void OnBlockMoveStarted(Model*) override { PlaySoundEffect("lock_game_gear_move"); }

    void CloseOnClickOutside() override
    {
        if (!IsBonusReplay())
            FramedPuzzle::CloseOnClickOutside();
    }
};

const RegisterLevel<mgMothers_LockGame> registration("LockGame", "Mothers");
} // namespace
