#pragma once

#include <benchmark/benchmark.h>

#include <cstdlib>

// True if BRIEF=1 is set in the environment. The benchmarks then only prove that they still do their work:
// they run few repetitions, and skip RequireLimit.
inline bool IsBrief()
{
    return std::getenv("BRIEF") != nullptr;
}

// Returns the number of repetitions. `brief` is for a brief run, and must be enough to prove that the work is
// done.
inline int GetRepetitions(int count, int brief = 1)
{
    return IsBrief() ? brief : count;
}

inline bool& HasFailed()
{
    static bool failed = false;
    return failed;
}

// Checks that the work was done. If not, its time means nothing, so this function reports the error and makes
// the program fail. Leave the measured loop if it returns false.
inline bool Require(benchmark::State& state, bool done, const char* error)
{
    if (!done) {
        state.SkipWithError(error);
        HasFailed() = true;
    }
    return done;
}

// Works like Require, but for limits that depend on how busy the machine is. A brief run doesn't check them.
inline bool RequireLimit(benchmark::State& state, bool kept, const char* error)
{
    return IsBrief() || Require(state, kept, error);
}

// Runs the benchmarks. Call this last in main, and return its result: 1 if nothing was measured or a
// requirement failed, otherwise 0.
inline int RunBenchmarks(int argc, char** argv)
{
    benchmark::Initialize(&argc, argv);
    return benchmark::RunSpecifiedBenchmarks() == 0 || HasFailed() ? 1 : 0;
}
