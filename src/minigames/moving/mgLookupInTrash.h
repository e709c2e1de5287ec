#pragma once

#include "minigames/moving/mgMovingItemsBase.h"

// A puzzle in which the player pushes junk aside, and clicks the objects ("zone_*") under it. The derived
// class decides what an object is for, and when the puzzle is won.
class mgLookupInTrash : public mgMovingItemsBase
{
public:
    bool CanSkip() const override { return true; }
    bool OnZoneClick(Model* zone, int touch) override;

protected:
    void InitBoard() override;
    // Called when the player has clicked an object. The object is now hidden and no longer a click zone,
    // unless it is an exit ("zone_goto_*").
    virtual void OnZoneFound(Model* /*zone*/) {}

    std::vector<Model*> m_objectZones;
};
