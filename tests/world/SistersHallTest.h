#pragma once

#include "world/ChapterTest.h"

// Solves the fuse box of Sisters with the pointer.
class SistersHallTest : public ChapterTest
{
protected:
    Chapter Describe() override;

    // Puts in the fuse first, if the player has it.
    void SetFuses(int switches);
    // As they are seen: "1000" while only the first is lit.
    static std::string ReadLamps();
};
