#pragma once

#include "minigames/turning/mgRotateBase.h"

// Posing: the parts start as the panel has them, and all must rest at their "TargetAngle" at once.
class mgRotateParts : public mgRotateBase
{
public:
    bool CanSkip() const override { return true; }

protected:
    void Reset() override;
    void OnRotationStarted(Model* piece) override;
    void OnRotationSettled(Model* piece) override;
};
