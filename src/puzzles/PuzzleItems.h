#pragma once

#include "puzzles/PuzzleTable.h"

#include <string_view>

class Model;
class TransformNode;

// The items that a puzzle needs, on their way from the inventory to the board. In a replay all are in from
// the start, and the inventory is left alone.
class PuzzleItems
{
public:
    PuzzleItems(GameLevel& puzzle, const std::vector<NeededItem>& items) : m_puzzle(puzzle), m_items(items) {}

    // --- Asking; also of a puzzle that isn't open ---

    bool IsIn(const NeededItem& item) const;
    bool IsIn(std::string_view name) const;
    bool AreAllIn() const;
    // Each is in, or the player carries it.
    bool AreAllAtHand() const;
    // One that is missing.
    bool IsAnyAtHand() const;

    // --- Playing ---

    // Takes what is missing off the board, and opens its slot.
    void ShowGaps();
    // All three give null unless that item is missing.
    const NeededItem* FindMissing(std::string_view name) const;
    const NeededItem* FindMissingIn(const Model* slot) const;
    const NeededItem* FindMissingAs(const TransformNode* node) const;
    // That of the first missing item that has one.
    void SayHint() const;

    static bool IsTarget(const NeededItem& item, const Model* zone);
    // Out of the player's hand and his inventory: the node dies.
    void Insert(const NeededItem& item, TransformNode* node);
    // Fades in, and takes clicks again if it did before.
    void ShowInserted(const NeededItem& item);
    // For the win: a skip has done without them.
    void RemoveFromInventory();

    // A drag has ended, but the item hasn't gone in.
    static void PutBack(GameLevel& puzzle, TransformNode* node, bool goBack, bool noAnimation);

private:
    GameLevel& m_puzzle;
    const std::vector<NeededItem>& m_items;
    std::vector<const NeededItem*> m_wereClickZones;
};
