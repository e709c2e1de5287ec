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
    // As the level was told last.
    bool inside = false;
};

// The part of a level that drags: what may be taken, where it may be dropped, and the drags under way.
// GameLevel says what each operation means.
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
    // A mouse that carries something can do nothing else, and the next press of a finger is for the item that
    // it has tapped.
    bool IsPointerBusy() const;
    // For the input lock. False when nothing is being dragged.
    bool HideItems(bool hide);

private:
    // Visits the drags that run now; hooks may end them, and start others, meanwhile.
    template <class Visit>
    void ForEachRunning(Visit visit);

    // False when the level refuses.
    bool Take(DragRecord& drag, bool pickUp);
    static void Snap(DragRecord& drag, bool animate);
    void PickUp(TransformNode& node);

    // True while the press of a mouse may still be a click, which lets nothing go. Ends the drag when a zone
    // has taken that click.
    bool HoldUntilLift(float time);
    // The touch that lets the item go in this frame, -1 for none. Nobody else gets that.
    int TakeDroppingTouch(DragRecord& drag);
    void Drop(DragRecord& drag, int touch);
    std::vector<DropZone> FindTargets(const DragRecord& drag) const;
    void StartPressedItems();
    Model* FindItemAt(math::vector2 point);

    void Follow(DragRecord& drag, float time);
    void TrackDropZones(DragRecord& drag, math::vector2 point);

    void EndThoseWithoutItem();
    void ShowCursorUnlessLocked() const;

    GameLevel& m_level;
    LevelView& m_view;
    std::vector<ref<TransformNode>> m_items;
    std::vector<DropZone> m_dropZones;
    // Only UpdateItems erases: hooks end and start drags while a walk holds a record.
    std::list<DragRecord> m_records;
};
