#pragma once

#include "world/sisters/SistersUpstairsTest.h"

// Describes the chapter Sisters, and solves its fuse box. The base classes solve the other puzzles.
class SistersTest : public SistersUpstairsTest
{
protected:
    Chapter Describe() override;
    // Also sets the clock and the lock of the twins' door, without a hint.
    bool TakeStep() override;

    // Turns the hands of the tall clock by clicks on its dial. Both functions count in minutes.
    void TurnHandsTo(int time);
    static int ReadHands();

    static bool HasFuse();
    // Returns the lamps of the fuse box as the player sees them: "1000" if only the first is lit.
    static std::string ReadLamps();
    // Puts in the fuse first, if the player has it.
    void SetFuses(int switches);
};
