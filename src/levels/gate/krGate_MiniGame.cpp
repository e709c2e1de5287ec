/*
 * Runs the jigsaw of the mailbox as a framed puzzle that sets MAILBOX_OPEN when won and returns to
 * the mailbox. ShowSolved swaps the loose pieces for the finished picture. A win outside a bonus
 * replay also blocks input, and ReturnFromPuzzle lifts the block.
 */
#include "levels/gate/GateShared.h"
#include "minigames/moving/mgPuzzle.h"
#include "puzzles/FramedPuzzle.h"

namespace {
const PuzzleTable TABLE = {
    .finished = {PuzzleFlag::Global, MAILBOX_OPEN},
    .lockTime = PuzzleTable::NEVER,
    .returnTo = "mailbox",
};

// The jigsaw on the mailbox: an enamel picture in pieces.
class krGate_MiniGame : public FramedPuzzle<mgPuzzle>
{
public:
    krGate_MiniGame() : FramedPuzzle(TABLE) {}

    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        FramedPuzzle::Init(level, chapter, previousLevel, previousChapter);
        WinAgainIfFinished();
        // A puzzle already won keeps its solved look; laying out the pieces would undo it.
        if (IsWon())
            return;
        Show(FindNode("solved_puzzle"), false);
        FadeIn(FindNode("fader"));
        PlacePiecesOnce();
    }

    void OnWin() override
    {
        ShowSolved();
        // The extra 0.1 seconds keep the block in force until the quit, where ReturnFromPuzzle
        // ends it.
        if (!IsBonusReplay())
            krGameManager::Instance().BlockInput(TABLE.quitTime + 0.1f);
        FramedPuzzle::OnWin();
    }

protected:
    void PlacePiece(Model* piece, bool instant) override
    {
        FramedPuzzle::PlacePiece(piece, instant);
        if (!instant)
            PlaySoundEffect("Gate_Puzzle_RightPlace");
    }

    void ShowSolved() override
    {
        for (Model* piece : FindNodes("item_*"))
            FadeOut(piece);
        FadeIn(FindNode("solved_puzzle"));
        FadeOut(FindNode("fader"));
    }

    void ReturnFromPuzzle() override
    {
        krGameManager::Instance().UnblockInput();
        FramedPuzzle::ReturnFromPuzzle();
    }
};

const RegisterLevel<krGate_MiniGame> registration("mini_game", "Gate");
} // namespace
