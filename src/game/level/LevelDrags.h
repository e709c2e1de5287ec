#pragma once

#include "game/level/DragRecord.h"
#include "scene/Model.h"

#include <list>
#include <string>
#include <vector>

class GameLevel;
class LevelView;

struct DropZone {
    ref<Model> zone;
    // True if a dragged item was over the zone at the last check.
    bool inside = false;
};

// The part of a level that handles drags: the items that can be dragged, the drop zones, and the running
// drags. GameLevel.h explains the functions.
class LevelDrags
{
public:
    LevelDrags(GameLevel& level, LevelView& view) : m_level(level), m_view(view) {}
    ~LevelDrags();

    bool snapToCursor = true;
    bool multiDrag = true;
    bool deferredLift = false;

    // --- Items and drop zones ---

    void AddItem(TransformNode* node);
    bool RemoveItem(TransformNode* node);
    bool RemoveItemByName(const std::string& name);
    static bool IsDragable(const TransformNode* node);
    std::vector<ref<TransformNode>>& GetItems() { return m_items; }
    const std::vector<ref<TransformNode>>& GetItems() const { return m_items; }

    void AddDropZone(TransformNode* node);
    bool RemoveDropZone(const TransformNode* node);
    bool RemoveDropZoneByName(const std::string& name);
    const std::vector<DropZone>& GetDropZones() const { return m_dropZones; }

    // --- Start ---

    bool Start(TransformNode* node, int touch, bool animateSnap, bool pickUp);
    bool TryStart(TransformNode* node, int touch, bool pickUp);
    static void Raise(TransformNode* node);

    // --- A frame ---

    void UpdateInput(float time);
    void UpdateItems(float time);
    void KeepInView();

    // --- End ---

    bool End(TransformNode* node, bool goBack, bool noAnimation, bool remove);
    void EndAll(bool goBack, bool noAnimation);
    void CancelTouch(int touch);
    void PutBack(TransformNode* node, bool goBack, bool noAnimation);

    // --- The records ---

    DragRecord* Find(const TransformNode* node);
    const DragRecord* GetFirstRunning() const;
    const std::list<DragRecord>& GetRecords() const { return m_records; }
    // True if the pointer is needed for a drag, and can't click anything else. This is the case while the
    // mouse drags an item, and after a click or tap has picked up an item: the next click or tap then uses
    // this item on something.
    bool IsPointerBusy() const;
    // Hides or shows the dragged items. False if nothing is being dragged. Called when the input is locked or
    // unlocked.
    bool HideItems(bool hide);

private:
    // Calls `visit` for each running drag. The level's code may end these drags and start others during the
    // loop.
    template <class Visit>
    void ForEachRunning(Visit visit);

    // Prepares the drag. False if the level refuses it.
    bool TryAttach(DragRecord& drag, bool pickUp);
    static void Snap(DragRecord& drag, bool animate);
    void PickUp(TransformNode& node);

    // True while the mouse press that started the drag may still be a click. Releasing the button then
    // doesn't drop the item. Ends the drag if a zone has taken the click.
    bool HoldUntilLift(float time);
    // Returns the touch that drops the item in this frame, or -1. If the item was picked up, captures this
    // touch, so that no other code gets it.
    int CaptureDroppingTouch(DragRecord& drag);
    void Drop(DragRecord& drag, int touch);
    std::vector<DropZone> FindTargets(const DragRecord& drag) const;
    void StartPressedItems();
    Model* FindItemAt(math::vector2 point);

    void Follow(DragRecord& drag, float time);
    void TrackDropZones(DragRecord& drag, math::vector2 point);

    void EndDragsWithoutItem();
    void ShowCursorUnlessLocked() const;

    GameLevel& m_level;
    LevelView& m_view;
    std::vector<ref<TransformNode>> m_items;
    std::vector<DropZone> m_dropZones;
    // Only UpdateItems may erase records. Other loops call the level's code while they use a record, and this
    // code may end drags and start new ones.
    std::list<DragRecord> m_records;
};
