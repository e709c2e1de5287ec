#pragma once

#include "minigames/grids/mgMovingItemsOnGrid.h"

// Scattered parts are laid on the cells where the panel has them. Those of one group may stand in for each
// other. "RightPlaced" tells that a part lies on a right cell; the profile keeps where all lie.
class mgPlaceItemOnGrid : public mgMovingItemsOnGrid
{
public:
    bool CanSkip() const override { return true; }
    void SaveState() override;

protected:
    void InitBoard() override;
    void Reset() override;
    void RestoreState() override;
    void PlaceAllItems() override;

    void OnItemPlaced(Model* item, bool initial) override;
    void OnItemPlacedOffGrid(Model* item, bool initial) override;
    virtual void OnItemRightPlaced(Model* /*item*/, bool /*initial*/) {}
    virtual void CheckWin();

private:
    bool IsOnRightCell(const Model* item) const;

    // Those for which the profile had a place.
    std::vector<Model*> m_restored;
};
