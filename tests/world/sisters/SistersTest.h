#pragma once

#include "world/sisters/SistersUpstairsTest.h"

// The chapter Sisters with all its puzzles, of which the fuse box is solved here.
class SistersTest : public SistersUpstairsTest
{
protected:
    Chapter Describe() override;
    // The two locks that the player sets himself, without a hint.
    bool TakeStep() override;

    // The tall clock's, by clicks on its dial; both in minutes.
    void TurnHandsTo(int time);
    static int ReadHands();

    static bool HasFuse();
    // As they are seen: "1000" while only the first is lit.
    static std::string ReadLamps();
    // Puts in the fuse first, if the player has it.
    void SetFuses(int switches);
};
