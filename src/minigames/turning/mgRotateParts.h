#pragma once

#include "minigames/turning/mgRotateBase.h"

// A puzzle in which the player turns the parts of a figure into a pose. The parts start at the angles that
// they have in the panel's document. The player wins when all parts rest at their "TargetAngle" at the same
// time.
class mgRotateParts : public mgRotateBase
{
public:
    bool CanSkip() const override { return true; }

protected:
    void Reset() override;
    void OnRotationStarted(Model* piece) override;
    void OnRotationSettled(Model* piece) override;
};
