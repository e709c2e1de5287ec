#pragma once

#include "minigames/Toys.h"
#include "support/LevelTest.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// Plays the small boards of tests/data/data/puzzles, together with a bar. Each Solve function solves its
// puzzle as a player would, from any state.
class ToyTest : public LevelTest
{
public:
    void SolveJigsaw();
    void SolveTrash();
    void SolveMechanism();
    void SolveLamps();
    void SolveTracks();
    void SolveBoxes();
    void SolveRails();
    void SolveBlocks();
    void SolvePipes();
    void SolveRings();
    void SolvePose();
    void SolveEmblems();
    void SolveDifferences();
    void SolveLock();
    void SolveMelody();
    void SolvePairs();
    void SolveSwap();
    void SolveMail();
    void SolvePaint();
    void SolveRubbing();

protected:
    void SetUp() override;
    // The width of the window in pixels. 0 means that nothing is drawn.
    virtual int GetWidth() const { return 0; }

    // --- Opening ---

    template <class Puzzle>
    Puzzle& OpenToy(const std::string& name)
    {
        auto* puzzle = new Puzzle;
        OpenToy(*puzzle, name);
        return *puzzle;
    }
    void OpenToy(mgBase& puzzle, const std::string& name);
    // Closes the open puzzle, and opens it again.
    template <class Puzzle>
    Puzzle& Reopen()
    {
        const std::string name = CurrentLevel()->GetLevelName();
        CloseLevel();
        return OpenToy<Puzzle>(name);
    }
    // Returns the description of a board, from "<Panel" to "</Panel>".
    static std::string ReadBoard(const std::string& name);
    // Loads the description as a new board, and returns its name.
    std::string LoadBoard(std::string description);
    // Replaces the first occurrence of `text` in the description of an existing board, and loads the result
    // as a new board. Returns the new board's name.
    std::string ChangeBoard(const std::string& name, const std::string& text, const std::string& replacement);

    // --- Playing ---

    template <class Puzzle>
    static Puzzle& Current()
    {
        return dynamic_cast<Puzzle&>(*CurrentLevel());
    }
    // True if the puzzle is solved or closed.
    static bool IsDone() { return !CurrentLevel() || CurrentLevel()->IsWon(); }
    static void PauseAndResume();
    // Converts a point from the coordinates of the game panel to those of the screen.
    static math::vector2 OnScreen(math::vector2 point);
    static math::vector2 PlaceOf(const std::string& name);
    static float DegreesOf(const std::string& name);

    // Double-clicks. The second press can hit another place than the first, as can happen with a finger.
    void DoubleClickOn(Place first, Place second);
    void DoubleClickOn(Place place) { DoubleClickOn(place, place); }
    void SlideFigure(const std::string& figure, const std::string& slot);
    // Turns the piece with the pointer, and keeps the button down.
    void TurnBy(const std::string& piece, float degrees);
    void LogIn(const std::u16string& name, const std::u16string& surname);
    void PressButton(const std::string& name);
    // Touches the target with the brush, which is already in the player's hand.
    void Dab(const std::string& target);

    // --- Stored values and messages ---

    static int Stored(const std::string& key) { return Profile::Instance().GetLocalInt(key); }
    static void Store(const std::string& board, const std::string& key, int value);
    std::vector<std::string> GetMistakes() const;

private:
    std::ptrdiff_t m_linesOfStart = 0;
    int m_changedBoards = 0;
};

MATCHER_P2(IsNear, x, y, "")
{
    *result_listener << "is at " << arg.x << ", " << arg.y;
    return (arg - math::vector2(x, y)).Length() < 0.1f;
}
