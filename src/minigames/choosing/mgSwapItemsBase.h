#pragma once

#include "minigames/PairSelection.h"
#include "minigames/mgBase.h"

// Swapping: two items change places, by a click on each or when one is dragged onto the other. Which order is
// right is up to the derived puzzle. Nothing is saved.
class mgSwapItemsBase : public mgBase
{
public:
    mgSwapItemsBase();

    bool CanSkip() const override { return false; }
    bool OnZoneRelease(Model* zone, int touch) override;
    bool CanDrag(TransformNode* node, DragRecord& drag) override;
    // An item that touches several others is offered to the nearest first.
    bool DropOnTargets(const std::vector<DropZone>& targets, DragRecord& drag) override;
    bool OnDrop(TransformNode* node, Model* target) override;

protected:
    void InitBoard() override { Reset(); }
    virtual void Reset();

    virtual void OnItemClicked(Model* item);
    virtual void OnSameItemClicked(Model* item) { Unselect(item); }
    // After a click while something was selected.
    virtual void OnClickDone(Model* /*item*/) {}
    // The item is in the selection already when this is called.
    virtual void Select(Model* item);
    virtual void Unselect(Model* item);
    virtual void OnPairSelected() { SwapSelected(); }
    virtual void SwapSelected();
    // Both lie at their new homes.
    virtual void OnItemsSwapped() {}

    std::vector<Model*> m_items;
    // Where each item belongs now, in the frame of the game panel.
    std::vector<math::vector2> m_homes;
    PairSelection<Model*> m_selection;
    bool m_clickSwap = true;
    bool m_dragSwap = true;

private:
    void Swap(Model* first, Model* second);
};
