#pragma once

#include "minigames/grids/mgSnapGrid.h"
#include "minigames/moving/mgMovingItemsBase.h"

// Items that snap into the free cells of grids ("grid*"), and may fall down their columns. An item keeps its
// cells until it is put down elsewhere.
class mgMovingItemsOnGrid : public mgMovingItemsBase
{
public:
    // The move rectangle doesn't hold an item in the hand.
    bool Update(float time) override { return mgBase::Update(time); }
    void OnDragLift(TransformNode* node) override;
    // The grid under the item decides, whatever the target. Always true.
    bool OnDrop(TransformNode* node, Model* target) override;

    // Null for none.
    mgSnapGrid* FindGridAt(Model* item);
    mgSnapGrid* FindGridHolding(const Model* item);

protected:
    // --- Opening ---

    // From now on, and at once in the grids that there are.
    void SetGravity(bool on);
    void Reset() override;
    // With their blockers in them.
    void CreateGrids();
    void DeleteGrids() { m_grids.clear(); }
    virtual void PlaceAllItems();
    // While the puzzle opens: into the cells under it, or else off the grids.
    void PlaceWhereItLies(Model* item);
    // Takes it out of its cells; then OnItemPlacedOffGrid.
    void PlaceOffGrid(Model* item, bool initial);

    // --- A move. Each of the last four ends the drag; initial: while the puzzle opens, without one. ---

    virtual void OnItemLifted(Model* /*item*/) {}
    virtual bool CanLeaveOffGrid() { return true; }
    virtual void OnItemPlaced(Model* item, bool initial);
    virtual void OnItemPlacedOffGrid(Model* item, bool initial);
    // The item goes back: to its cells, or to its place off the grids.
    virtual void OnItemRefused(Model* item);
    virtual void OnItemRefusedOffGrid(Model* item);

    std::vector<mgSnapGrid> m_grids;

private:
    void Settle(mgSnapGrid* grid) const;

    bool m_gravity = false;
};
