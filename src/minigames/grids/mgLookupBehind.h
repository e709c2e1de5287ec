#pragma once

#include "minigames/grids/mgMovingItemsOnGrid.h"

// A puzzle in which the player moves boxes on "grid_1" and "grid_2", until a spot ("zone_*") behind them is
// free and can be clicked. The profile stores the cells of the boxes. The derived class decides what a spot
// is for.
class mgLookupBehind : public mgMovingItemsOnGrid
{
public:
    // The saved place of an item. `grid` is 1 for "grid_1", 2 for "grid_2", and below 0 if the item is in
    // neither grid or nothing is saved. `cell` is the item's upper left cell in its grid.
    struct SavedPlace {
        int grid;
        Cell cell;
    };
    static SavedPlace GetSavedPlace(const std::string& item, const std::string& scope);

    bool CanSkip() const override { return true; }
    void UpdateDragInput(float time) override;
    bool OnZoneClick(Model* zone, int touch) override;
    void SaveState() override;

protected:
    void InitBoard() override;
    void RestoreState() override;
    void PlaceAllItems() override;
    // Called when the player has clicked a free spot. The zone is now hidden and no longer a click zone,
    // unless it is an exit ("zone_goto_*").
    virtual void OnZoneUncovered(Model* /*zone*/) {}

    std::vector<Model*> m_objectZones;

private:
    // Places the item in the cells that its attributes define. False if the attributes define no cells, or if
    // the cells aren't free.
    bool PlaceOnNamedCell(Model* item);
};
