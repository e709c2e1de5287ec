#pragma once

#include "minigames/Toys.h"
#include "support/LevelTest.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// Plays the small boards under a bar. Each Solve... finishes its puzzle with the pointer, from any state.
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
    // Of the window; 0: no pictures.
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
    // Leaves the puzzle that is open, and comes back.
    template <class Puzzle>
    Puzzle& Reopen()
    {
        const std::string name = CurrentLevel()->GetLevelName();
        CloseLevel();
        return OpenToy<Puzzle>(name);
    }
    // The description of a board, from "<Panel" to "</Panel>".
    static std::string ReadBoard(const std::string& name);
    // Loads this in its place, and gives the new board's name.
    std::string LoadBoard(std::string description);
    // The same for a board in which the first such text is replaced.
    std::string ChangeBoard(const std::string& name, const std::string& text, const std::string& replacement);

    // --- Playing ---

    template <class Puzzle>
    static Puzzle& Current()
    {
        return dynamic_cast<Puzzle&>(*CurrentLevel());
    }
    // Nothing is left to be played.
    static bool IsDone() { return !CurrentLevel() || CurrentLevel()->IsWon(); }
    static void PauseAndResume();
    // Between the screen and the frame of the game panel.
    static math::vector2 OnScreen(math::vector2 point);
    static math::vector2 PlaceOf(const std::string& name);
    static float DegreesOf(const std::string& name);

    // The second press may land elsewhere, as a finger's does.
    void DoubleClickOn(Place first, Place second);
    void DoubleClickOn(Place place) { DoubleClickOn(place, place); }
    void SlideFigure(const std::string& figure, const std::string& slot);
    // Keeps the button down.
    void TurnBy(const std::string& piece, float degrees);
    void LogIn(const std::u16string& name, const std::u16string& surname);
    void PressButton(const std::string& name);
    // With the brush in the hand.
    void Dab(const std::string& target);

    // --- What is kept and told ---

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
