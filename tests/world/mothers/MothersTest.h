#pragma once

#include "world/mothers/MothersFrontTest.h"
#include "world/mothers/MothersOutdoorsTest.h"
#include "world/mothers/MothersServiceTest.h"
#include "world/mothers/MothersTempleTest.h"
#include "world/mothers/MothersUpstairsTest.h"

// The chapter Mothers with all its puzzles, from the hill path to the last candle.
class MothersTest : public MothersFrontTest,
                    public MothersServiceTest,
                    public MothersUpstairsTest,
                    public MothersOutdoorsTest,
                    public MothersTempleTest
{
protected:
    Chapter Describe() override;
    // After each step the player must have at most seven items.
    bool TakeStep() override;
};
