#pragma once

#include "minigames/PairSelection.h"
#include "minigames/mgBase.h"

// Base class of puzzles in which two items swap places. The player clicks both items, or drags one onto the
// other. The derived class decides which order is right. The profile doesn't store the order.
class mgSwapItemsBase : public mgBase
{
public:
    mgSwapItemsBase();

    bool CanSkip() const override { return false; }
    bool OnZoneRelease(Model* zone, int touch) override;
    bool CanDrag(TransformNode* node, DragRecord& drag) override;
    // If the dropped item touches several items, tries the nearest item first.
    bool DropOnTargets(const std::vector<DropZone>& targets, DragRecord& drag) override;
    bool OnDrop(TransformNode* node, Model* target) override;

protected:
    void InitBoard() override { Reset(); }
    virtual void Reset();

    virtual void OnItemClicked(Model* item);
    virtual void OnSameItemClicked(Model* item) { Unselect(item); }
    // Called at the end of a click, if an item was already selected before the click.
    virtual void OnClickDone(Model* /*item*/) {}
    // Called after the item was added to the selection.
    virtual void Select(Model* item);
    virtual void Unselect(Model* item);
    virtual void OnPairSelected() { SwapSelected(); }
    virtual void SwapSelected();
    // Called when both items are at their new places.
    virtual void OnItemsSwapped() {}

    std::vector<Model*> m_items;
    // The current place of each item in m_items, in the coordinates of the game panel.
    std::vector<math::vector2> m_homes;
    PairSelection<Model*> m_selection;
    bool m_clickSwap = true;
    bool m_dragSwap = true;

private:
    void Swap(Model* first, Model* second);
};
