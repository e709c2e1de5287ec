#pragma once

#include "world/MothersFrontTest.h"
#include "world/MothersOutdoorsTest.h"
#include "world/MothersServiceTest.h"
#include "world/MothersTempleTest.h"
#include "world/MothersUpstairsTest.h"

// The chapter Mothers with all its puzzles, from the hill path to the last candle.
class MothersTest : public MothersFrontTest,
                    public MothersServiceTest,
                    public MothersUpstairsTest,
                    public MothersOutdoorsTest,
                    public MothersTempleTest
{
protected:
    Chapter Describe() override;
    // After each he has at most seven items.
    bool TakeStep() override;
};
