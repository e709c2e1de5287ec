/*
 * Names the temple's four puzzles and ties each to an inherited solver; two of them share the same
 * code solver, and only the mosaic also reports its state.
 */
#pragma once

#include "puzzles/CemeterySolvers.h"
#include "world/ChapterTest.h"

// Solves the puzzles of the temple and its crypt.
class MothersTempleTest : public CemeterySolvers<ChapterTest>
{
protected:
    std::vector<Puzzle> GetTemplePuzzles()
    {
        const auto enterCode = [this](int moves) { SolveCode(moves); };
        return {{"Sculls", enterCode},
                {"CrossMG", enterCode},
                {"4Demons", [this](int moves) { SolveRings(moves); }},
                {"Mosaic", [this](int moves) { SolveMosaic(moves); }, CountLoosePieces, 2, {}, false}};
    }
};
