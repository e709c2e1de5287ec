#pragma once

#include "minigames/grids/mgMovingItemsOnGrid.h"

// A puzzle in which the player lays scattered parts on cells. In the panel's document, each part lies on its
// correct cell. Parts with a common parent other than the panel are interchangeable. The attribute
// "RightPlaced" is 1 while a part lies on a correct cell. The profile stores the positions of all parts.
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

    // The items whose positions were found in the profile.
    std::vector<Model*> m_restored;
};
