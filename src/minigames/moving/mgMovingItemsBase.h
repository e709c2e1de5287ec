#pragma once

#include "minigames/mgBase.h"

#include <optional>

// Base class of boards with items ("item_*") that the player drags around inside a rectangle. The item that
// the player took last lies on top. The profile stores the items' positions.
class mgMovingItemsBase : public mgBase
{
public:
    mgMovingItemsBase() { SetSnapToCursor(false); }

    bool CanSkip() const override { return false; }
    bool Update(float time) override;
    void OnDragLift(TransformNode* node) override;
    // An item stays where the player drops it, unless it would lie under the bar. Any other node goes back.
    // Always returns true.
    bool OnDrop(TransformNode* node, Model* target) override;
    void SaveState() override;

    // Returns the items on the board that can be dragged, from the lowest to the topmost. Items from the
    // inventory aren't included.
    std::vector<Model*> GetItems();
    bool IsItem(const TransformNode* node) { return IsDragable(node) && IsOnBoard(node); }

protected:
    // The sort values of all items are below this value.
    static constexpr int ABOVE_ITEMS = 300;

    void InitBoard() override;
    // Override this to return false if a board without items isn't a mistake.
    virtual bool NeedsItems() const { return true; }
    // Calls RestoreState, loads the masks of the items and sorts them.
    virtual void Reset();
    virtual void RestoreState();
    // Adds another item, with the same sort value as the topmost item.
    void AddItemOnTop(Model* node); // nothing calls it

    // Moves the node so that it lies inside m_moveRect. Null is ignored.
    virtual void ClampToMoveRect(TransformNode* node);
    // Moves the item to a random place inside m_randomRect, but not under the bar.
    void Scatter(Model* item);

    // Returns the position to be saved, relative to the item's parent. If the item is being dragged, this is
    // the place from which it was taken. If it is moving, this is the end of the move.
    virtual math::vector2 GetRestingPosition(Model* item);
    // If `position` is empty, deletes the stored position.
    void SavePosition(const Model* item, std::optional<math::vector2> position) const;
    // Returns false if no position is stored, or if the item would be out of sight at the stored position.
    bool RestorePosition(Model* item);

    // Makes all nodes "zone_*" click zones, and returns them. For boards on which the player has to find
    // objects.
    std::vector<Model*> AddObjectZones();
    // Call this when the player clicks an object's zone. Hides the zone and removes it from the click zones,
    // unless the zone is an exit. Returns false if the object can't be found now, for example because it was
    // already found.
    bool HideFoundObject(Model* zone);

    // In the coordinates of the game panel.
    math::rect m_moveRect;
    math::rect m_randomRect;

private:
    // Updates the order and the sort values of the items, with `top` above all others.
    void Restack(const TransformNode* top);
};
