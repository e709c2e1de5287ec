#pragma once

#include "puzzles/PuzzleTable.h"

#include <string_view>

class Model;
class TransformNode;

// The items that a puzzle needs. This class moves them from the inventory to the board. In a replay, all
// items are inserted from the start, and the inventory isn't touched.
class PuzzleItems
{
public:
    // `finished` is the puzzle's flag with this name in PuzzleTable.
    PuzzleItems(GameLevel& puzzle, const std::vector<NeededItem>& items, const PuzzleFlag& finished)
        : m_puzzle(puzzle), m_items(items), m_finished(finished)
    {
    }

    // --- Queries, which also work for a puzzle that isn't open ---

    bool IsIn(const NeededItem& item) const;
    bool IsIn(std::string_view name) const;
    bool AreAllIn() const;
    // True if each item is either inserted or in the player's inventory.
    bool AreAllAtHand() const;
    // True if the player has an item that isn't inserted yet.
    bool IsAnyAtHand() const;

    // --- Playing ---

    // Hides the missing items on the board, and makes their slots click zones.
    void ShowGaps();
    // Finds a missing item by its name, by its slot or by its node on the board. Null if no missing item
    // matches.
    const NeededItem* FindMissing(std::string_view name) const;
    const NeededItem* FindMissingIn(const Model* slot) const;
    const NeededItem* FindMissingAs(const TransformNode* node) const;
    // Shows the hint text of the first missing item that has a hint.
    void ShowHintText() const;

    static bool IsTarget(const NeededItem& item, const Model* zone);
    // Takes the item from the player and sets its flags. Destroys `node`, the item's model.
    void Insert(const NeededItem& item, TransformNode* node);
    // Fades the item in on the board. If the item's node was a click zone before ShowGaps, makes it a click
    // zone again.
    void ShowInserted(const NeededItem& item);
    // Removes the items that the player still has, and sets the flags of all items, so that the scenes show
    // them. Call this when the puzzle is won: the player may have skipped it before they inserted the items.
    void InsertAll();

    // Ends the drag of an inventory item. If `goBack` is true, the item returns to the bar.
    static void PutBack(GameLevel& puzzle, TransformNode* node, bool goBack, bool noAnimation);

private:
    GameLevel& m_puzzle;
    const std::vector<NeededItem>& m_items;
    const PuzzleFlag& m_finished;
    std::vector<const NeededItem*> m_wereClickZones;
};
