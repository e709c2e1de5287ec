#pragma once

#include <benchmark/benchmark.h>

#include <cstdlib>

// True if the environment variable BRIEF is set. Such a brief run only proves that the benchmarks still do
// their work: most of them run fewer repetitions, and skip the limits that only hold on an idle machine.
inline bool IsBrief()
{
    return std::getenv("BRIEF") != nullptr;
}

// Returns how many repetitions to run: `brief` in a brief run (see IsBrief), otherwise `count`. `brief` must
// be enough to prove that the work is done.
inline int GetRepetitions(int count, int brief = 1)
{
    return IsBrief() ? brief : count;
}

inline bool& HasFailed()
{
    static bool failed = false;
    return failed;
}

// Checks that the work was done. If not, its time means nothing, so this function reports the error, returns
// false, and makes the program fail. A caller inside the measured loop should then leave the loop.
inline bool Require(benchmark::State& state, bool done, const char* error)
{
    if (!done) {
        state.SkipWithError(error);
        HasFailed() = true;
    }
    return done;
}

// Works like Require, but for limits that a busy machine or another program can break. A brief run doesn't
// check them.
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
