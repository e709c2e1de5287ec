#include "minigames/turning/mgSimpleRotation.h"
#include "puzzles/FramedPuzzle.h"

namespace {
constexpr char FIXED_RING[] = "not_rotate_ring_7";
constexpr std::uint32_t COLOR_PLACED = 0xFFAAAAAA;

const PuzzleTable TABLE = {
    .squashed = false,
    .finished = {PuzzleFlag::Chapter, "mothers_4demons_finished"},
    .lockTime = 3,
    .returnTo = "Mace",
};

// The rings of the warden's shield. Each turns grey as it locks, until the whole picture lights up again.
class mgMothers_4Demons : public FramedPuzzle<mgSimpleRotation>
{
public:
    mgMothers_4Demons() : FramedPuzzle(TABLE) {}

    void OnWin() override
    {
        ShowAllUpright();
        if (Model* ring = FindNode(FIXED_RING))
            Tint(ring, COLOR_PLAIN);
        FramedPuzzle::OnWin();
    }

protected:
    void InitBoard() override
    {
        FramedPuzzle::InitBoard();
        // Under the board, so that it goes with it.
        if (PaneObject* life = AddAnimationPanel("Main_" + GetChapter() + "_" + GetLevelName()))
            life->AttachTo(GetGamePanel());
        if (Model* ring = FindNode(FIXED_RING))
            MarkPlaced(ring, true);
    }

    void OnItemScrambled(Model* ring, bool) override { Tint(ring, COLOR_PLAIN); }

    void MarkPlaced(Model* ring, bool silent) override
    {
        FramedPuzzle::MarkPlaced(ring, silent);
        Tint(ring, COLOR_PLACED);
        if (!silent)
            PlaySoundEffect("Sisters_KP_Puzzle_Use");
    }
};

const RegisterLevel<mgMothers_4Demons> registration("4Demons", "Mothers");
} // namespace
