/*
 * Sets up the shared dial lock with nine positions per dial, and adds only how a dial's position
 * is drawn and what runs on opening.
 */
#include "game/GameCreator.h"
#include "levels/krDialLock.h"
#include "puzzles/mothers/MothersShared.h"

namespace {
// Grandmother's safe. Its dials are wheels, and an action in the data opens its door.
class krMothers_Safe : public krDialLock
{
public:
    krMothers_Safe()
        : krDialLock({.panel = "Mothers_Safe",
                      .codeFound = SAFE_CODE_FOUND.key,
                      .unlocked = "safe_lock_unlocked",
                      .firstPosition = 1,
                      .lastPosition = 9,
                      .sound = "Sisters_Bed_Lock_Turn",
                      .hintZone = "zone_safe_door"})
    {
    }

protected:
    void ShowDialPosition(Model* dial, int position) override
    {
        // Nine positions, 40 degrees apart, fill the circle: 1 gives 280 degrees and 9 gives -40,
        // one step before 280 again. Position 0 is outside the range and leaves the dial's
        // rotation unchanged.
        if (position != 0)
            dial->SetRotation(static_cast<float>(280 - (position - 1) * 40) * 3.14f / 180);
    }

    void OnOpened() override { RunActionByName("lockAction", advActionParams(this)); }
};

const RegisterLevel<krMothers_Safe> registration("Safe", "Mothers");
} // namespace
