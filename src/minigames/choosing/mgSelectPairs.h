#pragma once

#include "minigames/PairSelection.h"
#include "minigames/mgBase.h"

// Pairs: items are dealt onto places, and two that belong together go when both are clicked. A slot is a
// place with its item; the tag of both is 1 once they are gone. The profile keeps how many of each name are.
class mgSelectPairs : public mgBase
{
public:
    bool Update(float time) override;
    void SaveState() override;

    // The items that are still in play.
    int CountRemaining() const;

protected:
    // --- Opening ---

    void InitBoard() override;
    // Deal, RestoreState, each item onto its place and ShowSlot, CheckWin.
    virtual void Setup();
    // Fills the two lists of the slots.
    virtual void Deal();
    virtual void RestoreState();
    virtual void ShowSlot(int slot);

    // --- A turn ---

    bool HasControlAt(math::vector2 point) override;
    virtual void OnSlotClicked(int slot);
    virtual void OnSameSlotClicked(int /*slot*/) {}
    // After a click while something was selected.
    virtual void OnClickDone(int /*slot*/) {}
    // The slot is in the selection already when this is called.
    virtual void Select(int slot);
    virtual void TestPair();
    // For each of the two.
    virtual void OnMismatch(int /*slot*/) {}
    // ClearSelection, since the next turn may begin at once, and TakeAway.
    virtual void RemovePair();
    // Both are out of play at once, and fade out until the next click.
    void TakeAway(int first, int second);
    virtual void ClearSelection() { m_selection.Clear(); }
    virtual void CheckWin();

    Model* GetSlotItem(int slot) const { return m_slotItems[static_cast<std::size_t>(slot)]; }
    Model* GetSlotPlace(int slot) const { return m_slotPlaces[static_cast<std::size_t>(slot)]; }
    int GetSlotCount() const { return static_cast<int>(m_slotItems.size()); }
    static bool IsInPlay(const Model* itemOrPlace) { return itemOrPlace->GetTag() < 1; }

    std::vector<Model*> m_items;
    std::vector<Model*> m_places;
    // Of equal length.
    std::vector<Model*> m_slotItems;
    std::vector<Model*> m_slotPlaces;
    // Of slots.
    PairSelection<int> m_selection;

private:
    void DealByName();
    void DealAtRandom();
    void EndFades();
};
