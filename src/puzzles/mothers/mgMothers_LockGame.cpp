#include "anim/AnimationManager.h"
#include "minigames/grids/mgPuzzleStones.h"
#include "puzzles/FramedPuzzle.h"

namespace {
constexpr char INSTRUCTION_TIMER[] = "Instruction";
constexpr char COVER[] = "bg_krishka";

const PuzzleTable TABLE = {
    .kind = PuzzleTable::CloseUp,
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
        ShowNode(FindNode("bg_background_fullscreen"), IsBonusReplay(), 0);
        ShowNode(FindNode(COVER), IsWon(), 0);
        // It would grow out of the door with the picture.
        HideInstruction();
        SetTimer(INSTRUCTION_TIMER, 0.5f);
    }

    void OnTimer(const std::string& name) override
    {
        if (name == INSTRUCTION_TIMER)
            ShowNode(FindNode("instruction_bar"), true, 0.2f);
        else
            FramedPuzzle::OnTimer(name);
    }

    void OnWin() override
    {
        // After a skip the bolt still lies where it lay: the cover says that it is over.
        ShowNode(FindNode(COVER), true, 0.8f);
        FramedPuzzle::OnWin();
    }

    void Close(bool now) override
    {
        HideInstruction();
        FramedPuzzle::Close(now);
    }

protected:
    void OnBlockMoveStarted(Model*) override { PlaySoundEffect("lock_game_gear_move"); }

    void CloseOnClickOutside() override
    {
        if (!IsBonusReplay())
            FramedPuzzle::CloseOnClickOutside();
    }

private:
    void HideInstruction()
    {
        if (Model* instruction = FindNode("instruction_bar")) {
            AnimationManager::Instance().RemoveAnimator(instruction);
            instruction->SetVisible(false);
        }
    }
};

const RegisterLevel<mgMothers_LockGame> registration("LockGame", "Mothers");
} // namespace
