#pragma once

#include "core/ref.h"
#include "puzzles/PuzzleTable.h"

#include <string>

class Model;

// How a puzzle comes before the player and how he leaves it, which he does once. Every way out of a replay
// leads back to the bonus book.
class PuzzleWays
{
public:
    static constexpr char QUIT_TIMER[] = "QuitMinigame";
    static constexpr char INSTRUCTION_TIMER[] = "Instruction";

    PuzzleWays(GameLevel& puzzle, const PuzzleTable& table) : m_puzzle(puzzle), m_table(table) {}

    // --- Coming ---

    // Before the puzzle opens: it has been won on an earlier visit.
    bool IsCompleted(const std::string& level, const std::string& chapter) const;
    // After its panel: the fit to the screen, the bar, the exit, and the clue of a replay.
    void Open();

    // --- Leaving unsolved ---

    static bool IsExit(const Model* zone);
    // The exit of a puzzle that fills the screen; null without one.
    Model* GetExit() const { return m_exit.Get(); }
    void TakeExit(const Model* zone);
    bool IsClickedBeside() const;

    // --- Leaving solved ---

    // Whoever quits from now on goes on where the puzzle would have taken him.
    void MoveResumePoint() const;
    // Waits for what flies and what the player is reading: a travel would be dropped, or close it.
    void Return();

    // --- A close-up ---

    // The puzzle lies over a scene; in a replay it fills the screen instead.
    bool IsOverlay() const;
    // It may come late, and goes with the win.
    void ShowInstruction(bool show) const;
    // For Close(false). True: the puzzle closes by itself, after shrinking or on the way to the bonus book.
    bool BeginClosing();
    // To be called once the puzzle has left the stack, so that the bar binds to the scene.
    static void GiveBarBack();

private:
    void Travel(const std::string& location, bool toPuzzle);

    GameLevel& m_puzzle;
    const PuzzleTable& m_table;
    ref<Model> m_background;
    ref<Model> m_exit;
    bool m_left = false;
};
