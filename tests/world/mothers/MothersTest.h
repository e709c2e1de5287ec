#pragma once

#include "world/mothers/MothersFrontTest.h"
#include "world/mothers/MothersOutdoorsTest.h"
#include "world/mothers/MothersServiceTest.h"
#include "world/mothers/MothersTempleTest.h"
#include "world/mothers/MothersUpstairsTest.h"

// Describes the chapter Mothers, from the path on the hill to the last candle. The base classes solve its
// puzzles.
class MothersTest : public MothersFrontTest,
                    public MothersServiceTest,
                    public MothersUpstairsTest,
                    public MothersOutdoorsTest,
                    public MothersTempleTest
{
protected:
    Chapter Describe() override;
    // Also checks that the player never has more than seven items.
    bool TakeStep() override;
};
