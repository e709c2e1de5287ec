#pragma once

#include "world/ChapterPlayer.h"

// What must hold of every chapter. One describes itself in a fixture, and CHAPTER_TESTS(ThatFixture) plays
// it:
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
        // Puts in the items that the player has for it, and makes at most so many moves towards the solution:
        // with the pointer, from whatever state the board is in.
        std::function<void(int moves)> solve;
        // What must be the same when the player comes back; none where the board begins anew.
        std::function<std::string()> progress = {};
        // After so many moves the player leaves the puzzle once. Below 0: it has no way out.
        int movesBeforeLeaving = 2;
        // For a puzzle that no hint leads to: opens it, at the chapter's first place.
        std::function<void()> reach = {};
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

    // How the player meets the puzzles. One who skips them double-clicks wherever he clicks.
    enum class Manner { ByHand, ByFinger, Skipping, Interrupted };
    // From its first place to its end, meeting each puzzle in this manner.
    void PlayChapter(Manner manner);
    void LetItPlayItself();
    // All that the two bonus books list of the chapter.
    void ReplayFromBooks();

    // What the player has done, as the achievements have counted it.
    static Counts Count();

    // By hand, unless PlayChapter says otherwise; the puzzle has been left afterwards.
    void SolvePuzzle(GameLevel& level) override;
    void LeavePuzzle();
    // For jigsaws: at most so many, the topmost first.
    void LayPieces(int count);
    static std::string CountLoosePieces();
    // The loose pieces of a mechanism, and how its switches and sliders stand.
    static std::string DescribeMechanism();
    // Does what a puzzle still wants of the player after its skip button.
    virtual void AfterSkip(GameLevel&) {}

private:
    void Interrupt(const Puzzle& puzzle);
    void Skip(GameLevel& level);
    void PlayPuzzlesAside(const Chapter& chapter);
    void Replay(int book, int page, const std::string& place);

    Manner m_manner = Manner::ByHand;
    std::set<std::string> m_solved;
    // The progress of the puzzles that were left.
    std::map<std::string, std::string> m_left;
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
    TEST_F(Fixture, PlaysItselfAndFindsAllThereIs)                                                           \
    {                                                                                                        \
        LetItPlayItself();                                                                                   \
    }                                                                                                        \
    TEST_F(Fixture, IsReplayedFromTheBonusBooks)                                                             \
    {                                                                                                        \
        ReplayFromBooks();                                                                                   \
    }
