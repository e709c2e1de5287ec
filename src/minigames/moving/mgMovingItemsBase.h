#pragma once

#include "minigames/mgBase.h"

#include <optional>

// Things ("item_*") that the player drags about inside a rectangle. The one taken last lies on top, and the
// profile keeps where each lies.
class mgMovingItemsBase : public mgBase
{
public:
    mgMovingItemsBase() { SetSnapToCursor(false); }

    bool CanSkip() const override { return false; }
    bool Update(float time) override;
    void OnDragLift(TransformNode* node) override;
    // An item stays where it is let go, unless it would lie under the bar. All else goes back. Always true.
    bool OnDrop(TransformNode* node, Model* target) override;
    void SaveState() override;

    // The dragable items without one of the inventory, the lowest first.
    std::vector<Model*> GetItems();
    bool IsItem(const TransformNode* node) { return IsDragable(node) && IsOnBoard(node); }

protected:
    // The items' sort values end just below this one.
    static constexpr int ABOVE_ITEMS = 300;

    void InitBoard() override;
    // False where a board without items is no mistake.
    virtual bool NeedsItems() const { return true; }
    // RestoreState; then the items get their masks and their order.
    virtual void Reset();
    virtual void RestoreState();
    // A further item, on a level with the topmost one.
    void AddItemOnTop(Model* node); // nothing calls it

    // Null is ignored.
    virtual void ClampToMoveRect(TransformNode* node);
    // To any place of "RandomizeRect" at which the player can get at it.
    void Scatter(Model* item);

    // In its parent: for one in the hand its home, for one that glides the end of its way.
    virtual math::vector2 GetRestingPosition(Model* item);
    // Nothing: the stored one is forgotten.
    void SavePosition(const Model* item, std::optional<math::vector2> position) const;
    // False when none is stored, or one at which the item would be out of sight.
    bool RestorePosition(Model* item);

    // For boards with objects to be found: every "zone_*" becomes a click zone.
    std::vector<Model*> AddWantedZones();
    // False for one that isn't there to be found. Else it is gone now, unless it is an exit.
    bool TakeWantedZone(Model* zone);

    // In the frame of the game panel.
    math::rect m_moveRect;
    math::rect m_randomRect;

private:
    // The one given comes last.
    void Restack(const TransformNode* top);
};
