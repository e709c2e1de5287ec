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
    // Places an item in the grid under it, leaves it outside the grids, or returns it to its old place.
    // Ignores the drop target, and returns true. For other nodes, calls mgMovingItemsBase::OnDrop.
    bool OnDrop(TransformNode* node, Model* target) override;

    // Both functions return null if there is no such grid.
    mgSnapGrid* FindGridAt(Model* item);
    mgSnapGrid* FindGridHolding(const Model* item);

protected:
    // --- Opening ---

    // Switches gravity on or off. If it is on, the items in existing grids fall at once.
    void SetGravity(bool on);
    void Reset() override;
    // Creates the grids from the nodes "grid*", and places the blockers: nodes "blocker_*" that keep their
    // cells occupied.
    void CreateGrids();
    void DeleteGrids() { m_grids.clear(); }
    virtual void PlaceAllItems();
    // Places the item in the cells under it. If this isn't possible, the item stays where it is, but doesn't
    // hold any cells. Only call this while the puzzle opens.
    void PlaceWhereItLies(Model* item);
    // Frees the item's cells, and then calls OnItemPlacedOffGrid.
    void PlaceOffGrid(Model* item, bool initial);

    // --- A move ---

    virtual void OnItemLifted(Model* /*item*/) {}
    virtual bool CanLeaveOffGrid() { return true; }
    // OnItemPlaced is called after the item was placed in a grid, OnItemPlacedOffGrid after it was placed
    // outside all grids. `initial` is true while the puzzle opens. Otherwise, these functions end the drag.
    virtual void OnItemPlaced(Model* item, bool initial);
    virtual void OnItemPlacedOffGrid(Model* item, bool initial);
    // Called if the item can't stay where it was dropped: OnItemRefused if the item comes from a grid,
    // otherwise OnItemRefusedOffGrid. These functions end the drag, and the item returns to its old place.
    virtual void OnItemRefused(Model* item);
    virtual void OnItemRefusedOffGrid(Model* item);

    std::vector<mgSnapGrid> m_grids;

private:
    void Settle(mgSnapGrid* grid) const;

    bool m_gravity = false;
};
