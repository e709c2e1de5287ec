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
    // Whether a dragged item was over the zone when this was last checked.
    bool inside = false;
};

// The part of a level that handles drags: the items that can be dragged, the drop zones, and the running
// drags. GameLevel describes the functions.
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
    // True if the pointer is needed for a drag, and can't click anything else. This is the case while a mouse
    // drags an item, and after an item was picked up, because the next click or tap will use it.
    bool IsPointerBusy() const;
    // Hides or shows the dragged items, for the input lock. False if nothing is being dragged.
    bool HideItems(bool hide);

private:
    // Calls `visit` for each running drag. The level's code may end these drags and start others during the
    // loop.
    template <class Visit>
    void ForEachRunning(Visit visit);

    // Prepares the drag. Returns false if the level refuses it.
    bool TryAttach(DragRecord& drag, bool pickUp);
    static void Snap(DragRecord& drag, bool animate);
    void PickUp(TransformNode& node);

    // True while a mouse press may still be a click, which doesn't drop the item. Ends the drag if a zone has
    // taken that click.
    bool HoldUntilLift(float time);
    // Returns the touch that drops the item in this frame, or -1. No other code gets that touch.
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
    // Only UpdateItems may erase records: while a loop holds a record, the level's code may end and start
    // drags.
    std::list<DragRecord> m_records;
};
