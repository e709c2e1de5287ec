#pragma once

#include "world/ChapterPlayer.h"

// The tests that every chapter must pass. Describe the chapter in a fixture, and CHAPTER_TESTS adds the tests
// to it:
//
//     class CoveTest : public virtual ChapterTest
//     {
//         Chapter Describe() override
//         {
//             return {.name = "Cove",
//                     .isOver = [] { return GetFilm() == "Main_Cove_End"; },
//                     .counts = {.searches = 1, .puzzles = 1, .figurines = 2, .facts = 5},
//                     .puzzles = {{"Knots", [this](int moves) { Untie(moves); }}}};
//         }
//     };
//     CHAPTER_TESTS(CoveTest)
class ChapterTest : public ChapterPlayer
{
protected:
    struct Counts {
        int searches = 0;
        int puzzles = 0;
        int figurines = 0;
        int facts = 0;
    };
    struct Puzzle {
        std::string name;
        // Inserts the parts that the puzzle lacks, if the player has them. Then makes up to `moves` moves
        // towards the solution. Must work from any state of the board.
        std::function<void(int moves)> solve;
        // Describes the state that must be the same when the player returns. Empty if the puzzle starts again
        // each time.
        std::function<std::string()> progress = {};
        // The number of moves after which the player leaves the puzzle, in the test that interrupts puzzles.
        // Below 0 if the puzzle has no exit.
        int movesBeforeLeaving = 2;
        // Opens the puzzle from the chapter's first place. Only for puzzles that no hint leads to.
        std::function<void()> reach = {};
        // False if the scene still contains the player's moves after the solution. After a skip, it contains
        // none.
        bool skipLooksSolved = true;
    };
    struct Chapter {
        std::string name;
        Condition isOver;
        Counts counts = {};
        std::vector<Puzzle> puzzles = {};
    };
    virtual Chapter Describe() = 0;
    static constexpr int ALL_MOVES = 10000;

    // --- The tests ---

    // How the player plays a chapter. With Skipping, they skip the puzzles, and double-click everywhere else.
    // Each skip must have the same result as a solution. With Interrupted, they leave puzzles in the middle,
    // and solve them on their return.
    enum class Manner { ByHand, ByFinger, Skipping, Interrupted };
    // Plays the chapter from its first place to its end.
    void PlayChapter(Manner manner);
    void LetItPlayItself();
    // Replays all searches and puzzles of the chapter from the bonus section.
    void ReplayFromBooks();

    // Returns what the player has done so far, as counted by the achievements.
    static Counts Count();

    // Also checks that the player notices each fact that they find in a scene.
    bool TakeStep() override;
    // Solves the puzzle, skips it, or leaves it after some moves, depending on the manner passed to
    // PlayChapter. Waits until the player has left the puzzle.
    void SolvePuzzle(GameLevel& level) override;
    void LeavePuzzle();
    // Puts up to `count` pieces of a jigsaw in their places, the topmost piece first.
    void LayPieces(int count);
    static std::string CountLoosePieces();
    // Returns the number of loose pieces in a mechanism, and the positions of its switches and sliders.
    static std::string DescribeMechanism();
    // Called after a puzzle was skipped. Override this if the player still has to do something in the puzzle.
    virtual void AfterSkip(GameLevel&) {}

private:
    // Waits until the player has left the puzzle. Returns where they are, what they see there, and what they
    // carry.
    std::string DescribeOutcome(const std::string& puzzle);
    // Solves the puzzle, and returns the outcome. Then goes back to the moment before.
    std::string TrySolution(const Puzzle& puzzle);
    void Interrupt(const Puzzle& puzzle);
    void Skip(GameLevel& level);
    void PlayPuzzlesAside(const Chapter& chapter);
    void Replay(int book, int page, const std::string& place);

    Manner m_manner = Manner::ByHand;
    std::set<std::string> m_solved;
    // The progress of each puzzle when the player left it.
    std::map<std::string, std::string> m_left;
    // The outcome of each puzzle's solution, for the comparison with a skip.
    std::map<std::string, std::string> m_outcomes;
};

#define CHAPTER_TESTS(Fixture)                                                                               \
    TEST_F(Fixture, IsPlayedWithThePointerByItsHints)                                                        \
    {                                                                                                        \
        PlayChapter(Manner::ByHand);                                                                         \
    }                                                                                                        \
    TEST_F(Fixture, IsPlayedWithOneFinger)                                                                   \
    {                                                                                                        \
        PlayChapter(Manner::ByFinger);                                                                       \
    }                                                                                                        \
    TEST_F(Fixture, IsPlayedByDoubleClicksWithEachPuzzleSkipped)                                             \
    {                                                                                                        \
        PlayChapter(Manner::Skipping);                                                                       \
    }                                                                                                        \
    TEST_F(Fixture, IsPlayedWithEachPuzzleLeftAndTakenUpAgain)                                               \
    {                                                                                                        \
        PlayChapter(Manner::Interrupted);                                                                    \
    }                                                                                                        \
    TEST_F(Fixture, PlaysItselfAndFindsEverything)                                                           \
    {                                                                                                        \
        LetItPlayItself();                                                                                   \
    }                                                                                                        \
    TEST_F(Fixture, IsReplayedFromTheBonusBooks)                                                             \
    {                                                                                                        \
        ReplayFromBooks();                                                                                   \
    }
