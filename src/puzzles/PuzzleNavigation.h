#pragma once

#include "core/ref.h"
#include "puzzles/PuzzleTable.h"

#include <string>

class Model;

// Sets up a puzzle when it opens, and lets the player leave it. Once the player is leaving, further requests
// to leave are ignored. In a replay, every exit leads back to the bonus section's book of puzzles.
class PuzzleNavigation
{
public:
    static constexpr char QUIT_TIMER[] = "QuitMinigame";
    static constexpr char INSTRUCTION_TIMER[] = "Instruction";

    PuzzleNavigation(GameLevel& puzzle, const PuzzleTable& table) : m_puzzle(puzzle), m_table(table) {}

    // --- Opening ---

    // True if the puzzle was won on an earlier visit. Always false in a replay. Call this before the puzzle
    // opens.
    bool IsCompleted(const std::string& level, const std::string& chapter) const;
    // Fits the puzzle to the screen, and sets up the bar and the exit. In a replay, also adds the page with
    // the clue to the diary. Call this once the puzzle's panel exists.
    void Open();

    // --- Leaving unsolved ---

    static bool IsExit(const Model* zone);
    // The exit of a puzzle that fills the screen. Null if there is none.
    Model* GetExit() const { return m_exit.Get(); }
    void LeaveThrough(const Model* zone);
    bool IsClickedBeside() const;

    // --- Leaving solved ---

    // Call this when the puzzle is won. If the player quits the game after that, they later continue at the
    // place to which the solved puzzle leads.
    void MoveResumePoint() const;
    // Leaves the solved puzzle. Waits while an item flies into the bar, and while a dialog is open or input
    // is blocked: travel would close the dialog, and is ignored while input is blocked.
    void Return();

    // --- A close-up ---

    // True if the puzzle lies over a scene. In a replay, a close-up fills the screen instead.
    bool IsOverlay() const;
    // Fades the instruction in, or hides it at once.
    void ShowInstruction(bool show) const;
    // Starts to close a close-up. If this returns true, the caller must not close the puzzle, because it
    // closes later: when it has shrunk or, in a replay, when the player returns to the bonus section.
    bool BeginClosing();
    // Replaces the puzzle's bar with that of the scene. Call this once the puzzle has left the stack of
    // levels, so that the bar is bound to the scene.
    static void RestoreSceneBar();

private:
    void Travel(const std::string& location, bool toPuzzle);

    GameLevel& m_puzzle;
    const PuzzleTable& m_table;
    ref<Model> m_background;
    ref<Model> m_exit;
    bool m_left = false;
};
