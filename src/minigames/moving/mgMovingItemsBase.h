#pragma once

#include "minigames/mgBase.h"

#include <optional>

// Base class of boards with items ("item_*") that the player can drag around. By default, the items can't
// leave a rectangle. The item that the player took last lies on top. The profile stores the items' positions.
class mgMovingItemsBase : public mgBase
{
public:
    mgMovingItemsBase() { SetSnapToCursor(false); }

    bool CanSkip() const override { return false; }
    bool Update(float time) override;
    void OnDragLift(TransformNode* node) override;
    // Ends the drag. An item stays where the player has dropped it, unless the bar would cover its middle.
    // Everything else goes back to its old place. Always returns true.
    bool OnDrop(TransformNode* node, Model* target) override;
    void SaveState() override;

    // Returns the items on the board that can be dragged. Items from the inventory aren't included.
    std::vector<Model*> GetItems();
    bool IsItem(const TransformNode* node) { return IsDragable(node) && IsOnBoard(node); }

protected:
    // An item's sort value is below this value, unless the item is being dragged.
    static constexpr int ABOVE_ITEMS = 300;

    void InitBoard() override;
    // Override this to return false if a board without items isn't a mistake.
    virtual bool NeedsItems() const { return true; }
    // Calls RestoreState, loads the masks of the items, and updates the items' order.
    virtual void Reset();
    virtual void RestoreState();
    // Adds another item, with the same sort value as the topmost item.
    void AddItemOnTop(Model* node); // nothing calls it

    // Moves the node so that it lies inside m_moveRect. Null is ignored.
    virtual void ClampToMoveRect(TransformNode* node);
    // Moves the item to a random place inside m_randomRect, if possible to one that the bar doesn't cover.
    void Scatter(Model* item);

    // Returns the position to be saved, relative to the item's parent. If the item is being dragged, this is
    // the place from which it was taken. If it is moving, this is the end of the move.
    virtual math::vector2 GetRestingPosition(Model* item);
    // If `position` is empty, deletes the stored position.
    void SavePosition(const Model* item, std::optional<math::vector2> position) const;
    // Moves the item to its stored position. False if no position is stored, or if the item would be out of
    // sight there.
    bool RestorePosition(Model* item);

    // Adds all nodes "zone_*" to the click zones, and returns them. For boards on which the player has to
    // find objects.
    std::vector<Model*> AddObjectZones();
    // Hides the zone of an object that the player has clicked, removes it from the click zones, and returns
    // true. For an exit, only returns true, because the player may still need the exit. Returns false if the
    // zone is already hidden, or if the puzzle is over.
    bool HideFoundObject(Model* zone);

    // In the coordinates of the game panel.
    math::rect m_moveRect;
    math::rect m_randomRect;

private:
    // Updates the order and the sort values of the items, with `top` above all others.
    void Restack(const TransformNode* top);
};
