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

// The lock of the old house's door. The player pushes parts of the lock aside until the bolt can be drawn.
// The profile stores the positions of these parts.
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
        // Show the cover, which tells the player that the lock is solved. If the puzzle is skipped, nothing
        // else shows this: the bolt is still in its old place.
        FadeIn(FindNode(COVER), 0.8f);
        FramedPuzzle::OnWin();
    }

protected:
    void LoadBlockPositions(BlockPositions& positions) override
    {
        BlockPositions saved;
        for (const auto& [block, position] : positions) {
            const int x = LoadValue(GetKeyX(block));
            const int y = LoadValue(GetKeyY(block));
            if (x < 0 || y < 0)
                return;
            saved[block] = math::vector2(x, y);
        }
        positions = std::move(saved);
    }

    void SaveBlockPositions(const BlockPositions& positions) override
    {
        for (const auto& [block, position] : positions) {
            SaveValue(GetKeyX(block), static_cast<int>(std::lround(position.x)));
            SaveValue(GetKeyY(block), static_cast<int>(std::lround(position.y)));
        }
    }

    void OnBlockMoveStarted(Model*) override { PlaySoundEffect("lock_game_gear_move"); }

    void CloseOnClickOutside() override
    {
        if (!IsBonusReplay())
            FramedPuzzle::CloseOnClickOutside();
    }

private:
    static std::string GetKeyX(const std::string& block) { return block + "_positionX"; }
    static std::string GetKeyY(const std::string& block) { return block + "_positionY"; }
};

const RegisterLevel<mgMothers_LockGame> registration("LockGame", "Mothers");
} // namespace
