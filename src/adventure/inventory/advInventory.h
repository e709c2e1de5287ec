#pragma once

#include "adventure/inventory/advInventoryItem.h"
#include "core/Signal.h"
#include "core/Singleton.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

class advInventoryStrip;
class Animator;
class PaneObject;
class PanelControl;
class Saver;

// One item of the inventory. The records are in the same order as the items in the bar.
struct advInventoryRecord {
    bool IsComplete() const { return collected >= needed; }

    std::string name;
    // The number of parts that the player has. While parts are missing, the bar shows the item in grey.
    int collected = 0;
    int needed = 1;
    // The model that shows the item in the bar, in flight or in the player's hand. Null if there is no model,
    // for example because there is no bar.
    ref<advInventoryItem> object = {};
};

// The items that the player carries, and the bar in which the player sees and uses them.
//
// The records are always up to date, even while there is no bar. The bar exists only while its panel is open.
// Its models can lag behind the records, for example while an item flies into the bar.
class advInventory : public Singleton<advInventory>
{
public:
    // The result of parsing an id. "key" is an item of one part. "crank_index_3" is one part of the item
    // "crank", which has three parts.
    struct ItemId {
        std::string name;
        // The number of parts that the player has, or -1 if the inventory has no record of the item.
        int collected;
        int needed;
    };

    advInventory();
    virtual ~advInventory();

    // --- Adding parts (advInventoryArrivals.cpp) ---
    // The Add functions return false if they add nothing, for example because the item is already complete.
    // They also return false if there is no bar, although they update the record.

    // Most items are larger in a scene than in the bar, by this factor.
    static constexpr float SCALE_IN_SCENES = 2.5f;
    // If `animate` is true, the item flies in from the middle of the screen.
    bool AddItem(const std::string& id, bool animate);
    bool AddItemFrom(const std::string& id, math::vector2 worldPosition, float startScale);
    // Presents the item in the panel "InvInfo", then lets it fly into the bar.
    bool AddItemWithInfo(const std::string& id);
    // Adds an item of which the player has no part yet. The bar shows it in grey.
    bool AddItemPlaceholder(const std::string& id);
    // True while an item is still on its way into the bar. The player can act during the flight. But code
    // that takes the player to another place without a click should wait until the item has landed.
    bool IsReceiving() const;

    // --- Queries and removal ---

    ItemId ParseItemId(const std::string& id) const;
    bool IsItemComplete(std::string_view name) const;
    // Null if there is no bar, or if the item isn't complete.
    advInventoryItem* FindItemObject(std::string_view name) const;
    int GetItemCount() const { return static_cast<int>(m_records.size()); }
    const std::vector<advInventoryRecord>& GetRecords() const { return m_records; }

    // Removes the item, and destroys its model. RemoveItem copies the name, because the caller may pass the
    // name that is stored in this model.
    void RemoveItem(std::string name);
    void RemoveItemObject(advInventoryItem* object);

    // --- Saving and loading ---

    void Save(Saver& stream) const;
    // Adds the saved items to the current ones.
    void Load(Saver& stream);
    void Clear();

    // --- The bar (advInventoryBar.cpp) ---

    // Documents call these functions by the name "inventory". OnPanelCreated is called when the bar's panel
    // has been created, and OnAction when the player uses one of the panel's buttons.
    virtual void OnPanelCreated(PaneObject* panel);
    virtual void OnAction(PanelControl* control);
    // Detaches the inventory from the bar. Until the next bar is created, only the records change.
    void ReleaseBar();

    // Called once a frame by advGameManager, before the panels get input. Always returns true.
    bool Update(float time);

    void NextPage();
    void PrevPage();
    // Scrolls the bar until the item is visible.
    void ShowItem(advInventoryItem* object);

    // Puts the slot's item into the player's hand. If `fromClick` is true, the item waits above its slot for
    // the next click. Otherwise, it follows the pointer. If the item still lacks parts, shows a help text
    // instead.
    void StartDrag(int touch, PanelControl* slot, bool fromClick);
    void RaiseAboveSlot(advInventoryItem& object);
    // Moves an item from the player's hand back to its slot. If there is no bar, destroys the item's model.
    void ReturnToBar(advInventoryItem* object, bool animate);

    void ShowItemLabel(PanelControl* slot);
    void HideItemLabel();

protected:
    // Called when an item has arrived in its slot, even if it didn't fly there or its flight was cut short.
    virtual void OnFlyFinished(advInventoryItem& object);
    // Updates the counters, and destroys `replaced`, the item's old model. `replaced` is null if there is no
    // old model.
    void OnCountersReady(TransformNode* replaced);
    virtual void ShowBar();

private:
    struct Counter {
        int slot;
        ref<Model> text;
    };

    // Returns the index of the item's record, or -1. Older saved games can contain two records of the same
    // name. In that case, returns the index of the later record, which has the parts.
    int FindRecord(std::string_view name) const;
    const advInventoryRecord& GetRecord(int index) const
    {
        return m_records[static_cast<std::size_t>(index)];
    }
    void EraseRecord(std::vector<advInventoryRecord>::iterator record);

    // Adds one part to the item's record. Returns the item's new model, which is already in its slot. Null if
    // there is no bar, or nothing to add.
    advInventoryItem* AddPart(const std::string& id);
    advInventoryItem* InsertItem(const std::string& name, int collected, int needed);
    void FlyIn(advInventoryItem& object, Animator* move, const char* animation);
    void EndShow(TransformNode& panel, advInventoryItem* object);

    void BuildBar(PaneObject& panel);
    advInventoryItem* CreateObject(advInventoryRecord& record);
    void Layout();
    void ScrollToPosition(int position);
    void PlaceObject(advInventoryItem& object, PanelControl* slot);
    void UpdateCounters();
    void UpdateObjects();
    void UpdateDragLayer();
    // Returns the item that the label should name, or null.
    advInventoryItem* FindItemForLabel() const;
    void UpdateLabel();
    void WriteLabel(advInventoryItem& item);
    bool IsInHand(const advInventoryItem& object) const;
    int GetSlotCount() const { return static_cast<int>(m_slots.size()); }
    // GetSlot returns null if no slot shows the item at this position. GetRecordInSlot and GetRecordIn return
    // null for an empty slot, and for an argument that isn't a slot.
    PanelControl* GetSlot(int position) const;
    const advInventoryRecord* GetRecordInSlot(int slot) const;
    const advInventoryRecord* GetRecordIn(const PanelControl* slot) const;

    void OnSlotAction(PanelControl* control, bool fromClick);
    void OnButtonEntered(SignalArgument control);
    void OnButtonLeft(SignalArgument control);
    void OnPanelDestroyed(SignalArgument panel);

    std::vector<advInventoryRecord> m_records;
    // How far the bar is scrolled: the item at position p is in slot p + m_offset. Always 0 on a touch
    // screen.
    int m_offset = 0;

    ref<PaneObject> m_panel;
    std::vector<ref<PanelControl>> m_slots;
    ref<PanelControl> m_nextButton;
    ref<PanelControl> m_prevButton;
    std::vector<Counter> m_counters;
    ref<Model> m_label;
    // For the label: the slot under the pointer, the item that the label names, and the label's offset from
    // this item.
    ref<PanelControl> m_pointed;
    ref<advInventoryItem> m_labelled;
    math::vector2 m_labelOffset;
    // This node follows the pointer, and can carry an item. Currently, no code attaches an item to it.
    ref<TransformNode> m_dragLayer;
    // Null unless the game runs on a touch screen.
    std::unique_ptr<advInventoryStrip> m_strip;

    SignalSlot m_destroyedSlot;
    SignalSlot m_enteredSlot;
    SignalSlot m_leftSlot;
};
