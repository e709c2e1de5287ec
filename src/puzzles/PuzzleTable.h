#pragma once

#include <optional>
#include <vector>

class GameLevel;

// A flag in the player's profile. A flag without a key is never set.
struct PuzzleFlag {
    enum Scope { Level, Chapter, Global };

    // Level and Chapter stand for the scopes of the puzzle and of its chapter. The puzzle doesn't have to be
    // open.
    bool IsSet(const GameLevel& puzzle) const;
    void Set(const GameLevel& puzzle) const;

    Scope scope = Level;
    const char* key = nullptr;
};

// An inventory item that the player must insert in the puzzle. Members that aren't needed are null.
struct NeededItem {
    const char* name;
    // `added` and `mirror` are both set when the item is inserted. `mirror` is a flag that the scenes can
    // read.
    PuzzleFlag added;
    PuzzleFlag mirror = {};
    // The node that shows the item on the board. Hidden until the item is inserted.
    const char* node = nullptr;
    // The empty place on the board, which is a click zone while the item is missing.
    const char* slot = nullptr;
    // The text for a click on the slot. It is also shown if the player tries to skip too early, or drops a
    // wrong item, unless the table has a text for this in missingItemText or itemsAtHandText.
    const char* hint = nullptr;
    // The name of the drop zones that take the item. The name may contain "*". If null, the player can drop
    // the item anywhere on the board.
    const char* target = nullptr;
    const char* sound = nullptr;
};

// Everything that FramedPuzzle needs to know about a puzzle.
struct PuzzleTable {
    enum Kind {
        FullScreen,
        // Lies over its scene. When it closes, the player is back in the scene.
        CloseUp,
        // Fills the screen, and shows the bar of a computer.
        Computer,
    };
    static constexpr float AT_ONCE = 0.001f;
    static constexpr float NEVER = -1;
    static constexpr float FOR_GOOD = 1e9f;

    Kind kind = FullScreen;
    // If true, the puzzle is squeezed into the space above the bar on a narrow screen.
    bool squashed = true;
    bool exitInReplay = false;

    std::vector<NeededItem> items = {};
    // If true, no piece can be dragged until all items are inserted.
    bool piecesWaitForItems = false;
    // If true, the puzzle can be skipped while the cheat that adds items is active, even if the items haven't
    // been added yet.
    bool cheatAllowsSkip = false;
    // If true, the instruction appears only when the close-up has reached its full size, and disappears
    // before the close-up shrinks.
    bool instructionComesLate = false;
    // Texts that are shown on opening, instead of the instruction, while any item is missing on the board.
    // missingItemText is shown if the player still has to find an item. itemsAtHandText is shown if the
    // player has found all items.
    const char* missingItemText = nullptr;
    const char* itemsAtHandText = nullptr;
    // The number of the diary's clue page that shows the solution. In a replay, the puzzle adds this page to
    // the diary when it opens. In the story, the player has to find the page.
    std::optional<int> clue = {};

    PuzzleFlag finished = {};
    const char* winSound = nullptr;
    // Seconds from the win until the player leaves the puzzle. If this is NEVER, the puzzle must call
    // ReturnFromPuzzle itself.
    float quitTime = 3;
    // Seconds for which the puzzle takes no input after the win. May also be FOR_GOOD or NEVER.
    float lockTime = FOR_GOOD;
    // The place to which the player returns, in the puzzle's chapter.
    const char* returnTo = nullptr;
    bool returnsToPuzzle = false;
};
