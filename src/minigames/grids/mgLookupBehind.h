#pragma once

#include "minigames/grids/mgMovingItemsOnGrid.h"

// Boxes on "grid_1" and "grid_2" are restacked until a spot ("zone_*") behind them lies free and can be
// clicked. The profile keeps their cells; what a spot is worth is up to the derived puzzle.
class mgLookupBehind : public mgMovingItemsOnGrid
{
public:
    // Where the profile has an item: on "grid_1" or "grid_2", or below 0 on none; and its first cell there.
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
    // The zone is hidden and no click zone any more; only a "zone_goto_*" stays as it is.
    virtual void OnZoneUncovered(Model* /*zone*/) {}

    std::vector<Model*> m_wanted;

private:
    // Puts the item where its attributes say; false when they name no cells that are free.
    bool PlaceOnNamedCell(Model* item);
};
