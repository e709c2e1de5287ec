#pragma once

#include "world/sisters/SistersUpstairsTest.h"

// Describes the chapter Sisters, and solves its fuse box. The base classes solve the other puzzles.
class SistersTest : public SistersUpstairsTest
{
protected:
    Chapter Describe() override;
    // Also sets the clock and the lock of the twins' door, without a hint.
    bool TakeStep() override;

    // Clicks the dial of the tall clock until the hands show this time. TurnHandsTo and ReadHands count times
    // in minutes after twelve.
    void TurnHandsTo(int time);
    static int ReadHands();

    static bool HasFuse();
    // Returns which lamps of the fuse box are lit: "1000" if only the first is lit.
    static std::string ReadLamps();
    // Finds a combination of switches that lights all lamps, and presses up to `switches` of them. First puts
    // in the fuse, if the player has it.
    void SetFuses(int switches);
};
