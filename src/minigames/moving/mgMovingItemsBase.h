#pragma once

#include "minigames/mgBase.h"

#include <optional>

// Base class of boards with items ("item_*") that the player drags around inside a rectangle. The item taken
// last lies on top. The profile stores the items' positions.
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
    // Return false if a board may have no items.
    virtual bool NeedsItems() const { return true; }
    // Calls RestoreState, loads the masks of the items and sorts them.
    virtual void Reset();
    virtual void RestoreState();
    // Adds another item, with the same sort value as the topmost one.
    void AddItemOnTop(Model* node); // nothing calls it

    // Moves the node so that it lies inside m_moveRect. Null is ignored.
    virtual void ClampToMoveRect(TransformNode* node);
    // Moves the item to a random place inside m_randomRect, where the player can reach it.
    void Scatter(Model* item);

    // Returns the position to be saved, relative to the item's parent. If the item is being dragged, this is
    // the place from which it was taken. If it is moving, this is the end of the move.
    virtual math::vector2 GetRestingPosition(Model* item);
    // If `position` is empty, deletes the stored position.
    void SavePosition(const Model* item, std::optional<math::vector2> position) const;
    // False if no position is stored, or if the item would be out of sight there.
    bool RestorePosition(Model* item);

    // For boards with objects to be found. Makes all "zone_*" click zones, and returns them.
    std::vector<Model*> AddObjectZones();
    // Call this when one of these zones is clicked. Hides the zone and removes it from the click zones,
    // except if it is an exit. False if the object can't be found, for example because it already was.
    bool HideFoundObject(Model* zone);

    // In the coordinates of the game panel.
    math::rect m_moveRect;
    math::rect m_randomRect;

private:
    // Updates the order and the sort values of the items, with `top` above all others.
    void Restack(const TransformNode* top);
};
