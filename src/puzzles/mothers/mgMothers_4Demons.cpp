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

// The rings of the warden's shield. A ring turns grey when it is in its right position. Once the puzzle is
// solved, the whole picture has its colours back.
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
        // Attach the effect to the board's panel, so that both close together.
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
