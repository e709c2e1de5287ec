/*
 * Turns puzzle classes into small concrete puzzles that tests can play and inspect. Several toys
 * decide the win themselves: a hook of the base class checks the board and calls Win. Others
 * record hook calls in public fields, which a test reads after it has moved the pointer. The toys
 * for tracks and blocks keep their saved arrangement in static members, so it outlives a single
 * puzzle object and a reopened board can load it.
 */
#pragma once

#include "minigames/BoardNodes.h"
#include "minigames/choosing/mgBlindSelectPairs.h"
#include "minigames/choosing/mgFindDifference.h"
#include "minigames/choosing/mgPassword.h"
#include "minigames/choosing/mgRepeatSequence.h"
#include "minigames/choosing/mgSwapItemsBase.h"
#include "minigames/grids/mgLookupBehind.h"
#include "minigames/grids/mgPlaceItemOnGrid.h"
#include "minigames/grids/mgPuzzleStones.h"
#include "minigames/mail/mgEMail.h"
#include "minigames/moving/mgLookupInTrash.h"
#include "minigames/moving/mgSwitches.h"
#include "minigames/painting/mgHatching.h"
#include "minigames/painting/mgPaint.h"
#include "minigames/tracks/mgHanoiAdvanced.h"
#include "minigames/turning/mgPipePuzzle.h"
#include "minigames/turning/mgRotateItems.h"
#include "minigames/turning/mgRotateParts.h"
#include "minigames/turning/mgSimpleRotation.h"

#include <set>

// The puzzles of the boards in tests/data/data/puzzles/. Each class extends its base as a puzzle of the game
// does. Some record the calls of their hooks, or give tests access to protected members.

struct ToyJigsaw : mgPuzzle {
    using mgPuzzle::MovePiece;
    using mgPuzzle::PlaceRandomPieces;
    void OnWin() override { ShowSolved(); }
};

struct ToyTrash : mgLookupInTrash {
    std::vector<std::string> found;
    void OnZoneFound(Model* zone) override
    {
        // Recorded before Win, so `found` already holds the winning zone when the win is handled.
        found.push_back(zone->GetName());
        if (zone->GetName() == "zone_key")
            Win();
    }
};

struct ToyMechanism : mgPuzzleAdvanced {
    int snaps = 0;
    void SnapControllerToGrid(Model* node) override
    {
        ++snaps;
        // The override replaces the base method, so without this call the controller would be
        // counted but not snapped.
        mgPuzzleAdvanced::SnapControllerToGrid(node);
    }
};

struct ToyTracks : mgHanoiAdvanced {
    // Static, so that an arrangement saved by one object is loaded by the next one.
    static inline Arrangement stored;
    // Without this, the arrangement of an earlier test could be loaded by a later one.
    static inline const ResetAfterServices reset{[] { stored = {}; }};
    using mgHanoiAdvanced::SetOptions;
    void LoadArrangement(Arrangement& arrangement) override { arrangement = stored; }
    void SaveArrangement(const Arrangement& arrangement) override { stored = arrangement; }
};

struct ToyBoxes : mgLookupBehind {
    // The hook reads this at each call, so a test can change it while the board is open.
    bool mayLeaveGrids = false;
    ToyBoxes() { SetGravity(true); }
    bool CanLeaveOffGrid() override { return mayLeaveGrids; }
    // The first uncovered zone wins, whichever it is.
    void OnZoneUncovered(Model*) override { Win(); }
};

struct ToyBlocks : mgPuzzleStones {
    // Shared by the objects like the tracks' arrangement. A test may also clear it directly to
    // forget the positions.
    static inline BlockPositions stored;
    static inline const ResetAfterServices reset{[] { stored = {}; }};
    void LoadBlockPositions(BlockPositions& positions) override { positions = stored; }
    void SaveBlockPositions(const BlockPositions& positions) override { stored = positions; }
};

struct ToyPipes : mgPipePuzzle {
    // Holds the cells that are connected now, not a history: a disconnected cell is erased again.
    std::set<std::pair<int, int>> lit;
    void OnCellConnected(int x, int y) override { lit.insert({x, y}); }
    void OnCellDisconnected(int x, int y) override { lit.erase({x, y}); }
};

struct ToyRings : mgSimpleRotation {
    void OnWin() override { ShowAllUpright(); }
};

struct ToyEmblems : mgRotateItems {
    using mgRotateItems::m_selection;
    using mgRotateItems::PutItem;
};

struct ToyLock : mgPassword {
    using mgPassword::m_position;
    using mgPassword::m_rightDigits;
    // Gets one character for each checked digit. With the code 021, the input 023 gives "++-".
    std::string heard;
    void OnDigitRight(int, int) override { heard += "+"; }
    void OnDigitWrong(int, int) override { heard += "-"; }
};

struct ToyMelody : mgRepeatSequence {
    using mgRepeatSequence::m_sequenceLength;
    using mgRepeatSequence::m_state;
    std::vector<Model*> shown;
    void ShowItem(Model* item) override { shown.push_back(item); }
    // Goes through two indices: with the sequence {2, 0} and position 1, the result is m_items[0].
    // Past the end, at() throws.
    Model* GetNext() const { return m_items.at(m_sequence.at(m_position)); }
    const std::vector<int>& GetSequence() const { return m_sequence; }
};

struct ToySwap : mgSwapItemsBase {
    bool CanSkip() const override { return true; }
    void OnItemsSwapped() override
    {
        // A copy is sorted, so m_items keeps its own order.
        std::vector<Model*> items = m_items;
        std::ranges::sort(items, {}, [](const Model* item) { return item->GetPosition().x; });
        // Wins if the names rise from left to right. They are compared as text, so item_10 would
        // come before item_2.
        if (std::ranges::is_sorted(items, {}, &Model::GetName))
            Win();
    }
};

// The player wins by sending the draft.
struct ToyMail : mgEMail {
    int failures = 0;
    void InitBoard() override
    {
        mgEMail::InitBoard();
        AddMailbox("ann", u"Ann", u"Lee");
        // The two letters differ in their last flag: the list shows news as unread mail and reply
        // as a draft.
        AddLetter("ann", "news", "ID_BOB", "ID_NEWS", "ID_NEWS_TEXT", false, false);
        AddLetter("ann", "reply", "ID_ANN", "ID_REPLY", "ID_REPLY_TEXT", false, true);
    }
    void OnLoginFailed() override { ++failures; }
    void OnMailboxShown(PaneObject*) override
    {
        // The reply is the single draft, so a mailbox shown after it was sent has none left.
        if (GetCurrentMailbox()->CountDrafts() == 0)
            Win();
    }
};
