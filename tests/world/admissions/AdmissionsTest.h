#pragma once

#include "world/admissions/WatchRoomSolvers.h"

// Describes the bonus chapter, and solves its locks. The base class solves the other puzzles.
class AdmissionsTest : public WatchRoomSolvers
{
protected:
    Chapter Describe() override;

    // Also sets the dial locks, with the codes from the diary and without a hint.
    bool TakeStep() override;

    // SlideSprings and TurnLockerClocks first insert the missing parts, if the player has them.
    void SlideSprings(int sliders);
    void TurnLockerClocks(int turns);
    void PressKeypad(int keys);

private:
    void TurnDials(std::string_view code);
};
