#pragma once

#include "minigames/PairSelection.h"
#include "minigames/mgBase.h"

// A game of pairs. The items are dealt to places, and the player removes two matching items by clicking both.
// A slot is a place with its item. When a slot is removed, its place and its item get the tag 1. The profile
// stores how many items of each name were removed.
class mgSelectPairs : public mgBase
{
public:
    bool Update(float time) override;
    void SaveState() override;

    // Returns how many items are still in play.
    int CountRemaining() const;

protected:
    // --- Opening ---

    void InitBoard() override;
    // Calls Deal and RestoreState. Then puts each item on its place, calls ShowSlot for each slot, and calls
    // CheckWin.
    virtual void Setup();
    // Fills m_slotItems and m_slotPlaces.
    virtual void Deal();
    virtual void RestoreState();
    virtual void ShowSlot(int slot);

    // --- A turn ---

    bool HasControlAt(math::vector2 point) override;
    virtual void OnSlotClicked(int slot);
    virtual void OnSameSlotClicked(int /*slot*/) {}
    // Called at the end of a click, if a slot was already selected before the click.
    virtual void OnClickDone(int /*slot*/) {}
    // Called after the slot was added to the selection.
    virtual void Select(int slot);
    virtual void TestPair();
    // Called for both slots if their items don't match.
    virtual void OnMismatch(int /*slot*/) {}
    // Removes the selected pair. An override must call ClearSelection. Otherwise, the player couldn't select
    // the next pair.
    virtual void RemovePair();
    // Takes both slots out of play immediately. Their nodes then fade out. If the player clicks another
    // place, the fade ends at once.
    void RemoveSlots(int first, int second);
    virtual void ClearSelection() { m_selection.Clear(); }
    virtual void CheckWin();

    Model* GetSlotItem(int slot) const { return m_slotItems[static_cast<std::size_t>(slot)]; }
    Model* GetSlotPlace(int slot) const { return m_slotPlaces[static_cast<std::size_t>(slot)]; }
    int GetSlotCount() const { return static_cast<int>(m_slotItems.size()); }
    static bool IsInPlay(const Model* itemOrPlace) { return itemOrPlace->GetTag() < 1; }

    std::vector<Model*> m_items;
    std::vector<Model*> m_places;
    // The item and the place of each slot.
    std::vector<Model*> m_slotItems;
    std::vector<Model*> m_slotPlaces;
    // The indices of the selected slots.
    PairSelection<int> m_selection;

private:
    void DealByName();
    void DealAtRandom();
    void EndFades();
};
