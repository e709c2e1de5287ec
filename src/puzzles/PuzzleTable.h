#pragma once

#include <optional>
#include <vector>

class GameLevel;

// A mark in the player's profile. One without a key is never set.
struct PuzzleFlag {
    enum Scope { Level, Chapter, Global };

    // Level and chapter are those of the puzzle, which need not be open.
    bool IsSet(const GameLevel& puzzle) const;
    void Set(const GameLevel& puzzle) const;

    Scope scope = Level;
    const char* key = nullptr;
};

// An item of the inventory that a puzzle can't be played without. Null stands for "none".
struct NeededItem {
    const char* name;
    // Both are set when the item goes in; the second is for the scenes to read.
    PuzzleFlag added;
    PuzzleFlag mirror = {};
    // Hidden until then.
    const char* node = nullptr;
    // A click zone while the item is missing.
    const char* slot = nullptr;
    // What a click on that says; also what the puzzle answers to a skip and to what it doesn't take, unless
    // it says on opening what it lacks.
    const char* hint = nullptr;
    // The zones on which it must be dropped, with "*"; without any it goes in anywhere above the bar.
    const char* target = nullptr;
    const char* sound = nullptr;
};

// All that FramedPuzzle must know of a puzzle.
struct PuzzleTable {
    enum Kind {
        FullScreen,
        // Over its scene, to which it returns by closing.
        CloseUp,
        // Full screen, with the computer's bar.
        Computer,
    };
    static constexpr float AT_ONCE = 0.001f;
    static constexpr float NEVER = -1;
    static constexpr float FOR_GOOD = 1e9f;

    Kind kind = FullScreen;
    // On a narrow screen it is pressed together above the bar.
    bool squashed = true;
    bool exitInReplay = false;

    std::vector<NeededItem> items = {};
    // Nothing can be dragged until all items are in.
    bool piecesWaitForItems = false;
    // With the cheat that gives items it may be skipped before it has given them.
    bool cheatAllowsSkip = false;
    // Its instruction comes when a close-up has grown out of the scene, and goes before that shrinks.
    bool instructionComesLate = false;
    // Said on opening, in place of the instruction, while an item isn't in: when the player has yet to find
    // it, and when he carries all that is needed.
    const char* saysWhenLacking = nullptr;
    const char* saysWhenAtHand = nullptr;
    // The page of the diary's clues that tells how it is solved. The story gives it and takes it out again; a
    // replay has its own.
    std::optional<int> clue = {};

    PuzzleFlag finished = {};
    const char* winSound = nullptr;
    // Seconds from the win until it is left. NEVER: the puzzle calls ReturnFromPuzzle by itself.
    float quitTime = 3;
    // Seconds from the win in which it takes no input, or NEVER.
    float lockTime = FOR_GOOD;
    // In its own chapter.
    const char* returnTo = nullptr;
    bool returnsToPuzzle = false;
};
