#pragma once

#include "minigames/turning/mgRotateBase.h"

// Rings start at any angle and are turned upright. One that comes to rest nearly so locks there.
class mgSimpleRotation : public mgRotateBase
{
public:
    bool CanSkip() const override { return true; }

protected:
    void Reset() override;
    virtual void OnItemScrambled(Model* /*piece*/, bool /*silent*/) {}
    bool CanRotate(Model* piece) override { return !IsPlaced(piece); }
    void OnRotationSettled(Model* piece) override;
    // Only the picture, for the end of the game.
    virtual void ShowAllUpright();

    // Degrees.
    int m_tolerance = 10;
};
