#pragma once

#include "minigames/grids/mgSnapGrid.h"
#include "minigames/moving/mgMovingItemsBase.h"

// Base class of boards with items that snap into the free cells of grids ("grid*"). With gravity, the items
// also fall down their columns. An item holds its cells until it is put down elsewhere.
class mgMovingItemsOnGrid : public mgMovingItemsBase
{
public:
    // Skips mgMovingItemsBase::Update, because the move rectangle doesn't limit dragged items on this board.
    bool Update(float time) override { return mgBase::Update(time); }
    void OnDragLift(TransformNode* node) override;
    // The grid under the item decides what happens, not the drop target. Always returns true.
    bool OnDrop(TransformNode* node, Model* target) override;

    // Return null if there is no such grid.
    mgSnapGrid* FindGridAt(Model* item);
    mgSnapGrid* FindGridHolding(const Model* item);

protected:
    // --- Opening ---

    // Switches gravity on or off. If it is on, the items in existing grids fall at once.
    void SetGravity(bool on);
    void Reset() override;
    // Creates a grid for each node "grid*", and places the blockers.
    void CreateGrids();
    void DeleteGrids() { m_grids.clear(); }
    virtual void PlaceAllItems();
    // Places the item in the cells under it, or off the grids if the cells aren't free. Only call this while
    // the puzzle opens.
    void PlaceWhereItLies(Model* item);
    // Frees the item's cells, and then calls OnItemPlacedOffGrid.
    void PlaceOffGrid(Model* item, bool initial);

    // --- A move ---

    virtual void OnItemLifted(Model* /*item*/) {}
    virtual bool CanLeaveOffGrid() { return true; }
    // These four functions end the drag. `initial` is true while the puzzle opens: then there is no drag.
    virtual void OnItemPlaced(Model* item, bool initial);
    virtual void OnItemPlacedOffGrid(Model* item, bool initial);
    // Called if the item can't stay where it was dropped. The item goes back to its cells, or to its place
    // off the grids.
    virtual void OnItemRefused(Model* item);
    virtual void OnItemRefusedOffGrid(Model* item);

    std::vector<mgSnapGrid> m_grids;

private:
    void Settle(mgSnapGrid* grid) const;

    bool m_gravity = false;
};
