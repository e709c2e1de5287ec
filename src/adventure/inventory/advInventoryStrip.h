#pragma once

#include "adventure/inventory/advInventoryScroller.h"
#include "input/DelayRecognizer.h"

#include <memory>
#include <vector>

class advInventory;
class PaneObject;
class PanelControl;

// The bar on a touch screen: a strip with one slot for each item. A swipe scrolls the strip, and a tap picks
// up an item. To drag an item, the player holds it or pulls it upwards.
class advInventoryStrip
{
public:
    // `slots` is the inventory's list of slots. The strip fills it with copies of the panel's control
    // "zone_item".
    advInventoryStrip(advInventory& inventory, PaneObject& panel, std::vector<ref<PanelControl>>& slots);

    // To change the number of slots to `count`, call AddSlots, move the items to their new slots, then call
    // RemoveSlots. RemoveSlots also destroys the items that are still attached to a removed slot.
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
    void TakeItem(PanelControl* slot, int touch, bool fromClick);

    advInventory& m_inventory;
    PaneObject& m_panel;
    std::vector<ref<PanelControl>>& m_slots;
    ref<PanelControl> m_template;
    // Null if the panel has no "scrolling_object".
    std::unique_ptr<advInventoryScroller> m_scroller;
    DelayRecognizer m_hold;
    ref<PanelControl> m_pointed;
    // The slot that the finger has pressed. Null once the finger is lifted.
    ref<PanelControl> m_pressed;
    // The slot of the last tap, if that tap picked up an item or put one back.
    ref<PanelControl> m_tapped;
};
