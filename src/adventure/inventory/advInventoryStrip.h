#pragma once

#include "adventure/inventory/advInventoryScroller.h"
#include "input/DelayRecognizer.h"

#include <memory>
#include <vector>

class advInventory;
class PaneObject;
class PanelControl;

// The bar on a touch screen: a strip with one slot for each item. A swipe scrolls it, a tap picks an item up,
// and a finger that rests on one or pulls it upwards drags it.
class advInventoryStrip
{
public:
    // It fills the inventory's list of slots with copies of the panel's "zone_item".
    advInventoryStrip(advInventory& inventory, PaneObject& panel, std::vector<ref<PanelControl>>& slots);

    // In two steps, between which the items move to their new slots: a slot takes along what hangs on it.
    void AddSlots(int count);
    void RemoveSlots(int count);

    void NextPage();
    void PrevPage();
    void ShowSlot(PanelControl* slot);

    void Update();

private:
    float GetSlotStep() const;
    bool IsInView(PanelControl& slot) const;
    void HideSlotsOutOfView();
    void UpdateSlotsInView();
    void SetPointed(PanelControl* slot);
    static void PutBackUnmoved();
    void Tap(int touch);
    void Take(PanelControl* slot, int touch, bool fromClick);

    advInventory& m_inventory;
    PaneObject& m_panel;
    std::vector<ref<PanelControl>>& m_slots;
    ref<PanelControl> m_template;
    // Null when the panel has no "scrolling_object".
    std::unique_ptr<advInventoryScroller> m_scroller;
    DelayRecognizer m_hold;
    ref<PanelControl> m_pointed;
    // As long as the finger is down.
    ref<PanelControl> m_pressed;
    // The slot of the last tap, if that has taken something or put it back.
    ref<PanelControl> m_tapped;
};
