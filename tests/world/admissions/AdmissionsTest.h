#pragma once

#include "world/admissions/WatchRoomSolvers.h"

// The bonus chapter with all its puzzles, of which the locks are solved here.
class AdmissionsTest : public WatchRoomSolvers
{
protected:
    Chapter Describe() override;

    // The hint points at a dial lock as a whole, so the player turns its dials by what the diary says.
    bool TakeStep() override;

    // Each puts in first what the player has for it.
    void SlideSprings(int sliders);
    void TurnLockerClocks(int turns);
    void PressKeypad(int keys);

private:
    void TurnDials(std::string_view code);
};
