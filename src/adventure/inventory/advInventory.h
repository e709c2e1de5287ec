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

// One item that the player carries. Its place in the list is its position on the bar.
struct advInventoryRecord {
    bool IsComplete() const { return collected >= needed; }

    std::string name;
    // 0: the item is only announced.
    int collected = 0;
    int needed = 1;
    // Its picture, wherever that hangs; none without a bar.
    ref<advInventoryItem> object = {};
};

// The items that the player carries, and the bar through which he sees and uses them. The records change at
// once and last; the bar comes and goes with its panel, and its pictures follow the records in their own
// time.
class advInventory : public Singleton<advInventory>
{
public:
    // "key" is an item of one part, "key_index_3" one of the three parts of "key".
    struct ItemId {
        std::string name;
        // -1 when the player has nothing of it.
        int collected;
        int needed;
    };

    advInventory();
    virtual ~advInventory();

    // --- Giving a part (advInventoryArrivals.cpp) ---
    // False when the item is complete already; and without a bar, though the part is then recorded.

    // How much larger than in the bar most things are where they lie.
    static constexpr float SCALE_IN_SCENES = 2.5f;
    // From the middle of the screen.
    bool AddItem(const std::string& id, bool animate);
    bool AddItemFrom(const std::string& id, math::vector2 worldPosition, float startScale);
    // The panel "InvInfo" presents it first.
    bool AddItemWithInfo(const std::string& id);
    // An item of which the player has nothing yet, in grey.
    bool AddItemPlaceholder(const std::string& id);
    // Something is still on its way into the bar. That holds no player up, but whatever leaves a place by
    // itself waits until he has seen it land.
    bool IsReceiving() const;

    // --- Asking and removing ---

    ItemId ParseItemId(const std::string& id) const;
    bool IsItemComplete(std::string_view name) const;
    // Null without a bar, and while parts are missing.
    advInventoryItem* FindItemObject(std::string_view name) const;
    int GetItemCount() const { return static_cast<int>(m_records.size()); }
    const std::vector<advInventoryRecord>& GetRecords() const { return m_records; }

    // Both destroy the item's picture; the name may be that picture's own.
    void RemoveItem(std::string name);
    void RemoveItemObject(advInventoryItem* object);

    // --- The player's file ---

    void Save(Saver& stream) const;
    // Appends.
    void Load(Saver& stream);
    void Clear();

    // --- The bar (advInventoryBar.cpp) ---

    // The two callbacks "inventory".
    virtual void OnPanelCreated(PaneObject* panel);
    virtual void OnAction(PanelControl* control);
    // From here on only the records change.
    void ReleaseBar();

    // advGameManager calls it in every frame, before the panels see the input. Always true.
    bool Update(float time);

    void NextPage();
    void PrevPage();
    // Scrolls until it is seen.
    void ShowItem(advInventoryItem* object);

    // From a click the item waits above its slot; otherwise it follows the pointer.
    void StartDrag(int touch, PanelControl* slot, bool fromClick);
    void RaiseAboveSlot(advInventoryItem& object);
    // Without a bar the picture is destroyed.
    void ReturnToBar(advInventoryItem* object, bool animate);

    void ShowItemLabel(PanelControl* slot);
    void HideItemLabel();

protected:
    // A picture has landed in its slot, or its flight was cut short.
    virtual void OnFlyFinished(advInventoryItem& object);
    // The counters may show the new part; the picture that it replaces goes, if there is one.
    void OnCountersReady(TransformNode* replaced);
    virtual void ShowBar();

private:
    struct Counter {
        int slot;
        ref<Model> text;
    };

    // Of two records of one name, which older files hold, the later one has the parts.
    int FindRecord(std::string_view name) const;
    const advInventoryRecord& GetRecord(int index) const
    {
        return m_records[static_cast<std::size_t>(index)];
    }
    void EraseRecord(std::vector<advInventoryRecord>::iterator record);

    // The new picture, in its slot; null when there is no bar, or nothing to add.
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
    // Null for none.
    advInventoryItem* FindItemToName() const;
    void UpdateLabel();
    void WriteLabel(advInventoryItem& item);
    bool IsInHand(const advInventoryItem& object) const;
    int GetSlotCount() const { return static_cast<int>(m_slots.size()); }
    // Null for an item that is scrolled away, and for what is no slot or an empty one.
    PanelControl* GetSlot(int position) const;
    const advInventoryRecord* GetRecordInSlot(int slot) const;
    const advInventoryRecord* GetRecordIn(const PanelControl* slot) const;

    void OnSlotAction(PanelControl* control, bool fromClick);
    void OnButtonEntered(SignalArgument control);
    void OnButtonLeft(SignalArgument control);
    void OnPanelDestroyed(SignalArgument panel);

    std::vector<advInventoryRecord> m_records;
    // With a mouse, the item at position p shows in the slot p + offset.
    int m_offset = 0;

    ref<PaneObject> m_panel;
    std::vector<ref<PanelControl>> m_slots;
    ref<PanelControl> m_nextButton;
    ref<PanelControl> m_prevButton;
    std::vector<Counter> m_counters;
    ref<Model> m_label;
    // The slot whose item it names, the item that it names now, and its place beside that.
    ref<PanelControl> m_pointed;
    ref<advInventoryItem> m_labelled;
    math::vector2 m_labelOffset;
    // Follows the pointer. An item that is hung on it is handed to the level by the next click.
    ref<TransformNode> m_dragLayer;
    // Only on a touch screen.
    std::unique_ptr<advInventoryStrip> m_strip;

    SignalSlot m_destroyedSlot;
    SignalSlot m_enteredSlot;
    SignalSlot m_leftSlot;
};
