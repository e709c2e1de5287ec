#pragma once

#include "minigames/turning/mgRotateBase.h"

// A puzzle in which the player turns rings upright. The rings start at random angles. If a ring comes to rest
// nearly upright, it snaps upright and locks there.
class mgSimpleRotation : public mgRotateBase
{
public:
    bool CanSkip() const override { return true; }

protected:
    void Reset() override;
    virtual void OnItemScrambled(Model* /*piece*/, bool /*silent*/) {}
    bool CanRotate(Model* piece) override { return !IsPlaced(piece); }
    void OnRotationSettled(Model* piece) override;
    // Shows all rings upright. Call this when the puzzle is won.
    virtual void ShowAllUpright();

    // A ring snaps upright if it comes to rest less than this many degrees from upright.
    int m_tolerance = 10;
};
