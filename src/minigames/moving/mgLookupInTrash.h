#pragma once

#include "minigames/moving/mgMovingItemsBase.h"

// Rummaging: junk is pushed aside, and the objects ("zone_*") that lay under it are clicked. What they are
// worth, and when the game is won, is up to the derived puzzle.
class mgLookupInTrash : public mgMovingItemsBase
{
public:
    bool CanSkip() const override { return true; }
    bool OnZoneClick(Model* zone, int touch) override;

protected:
    void InitBoard() override;
    // It is hidden and no click zone any more; only a "zone_goto_*" stays as it is.
    virtual void OnZoneFound(Model* /*zone*/) {}

    std::vector<Model*> m_wanted;
};
