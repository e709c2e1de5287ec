#pragma once

#include <benchmark/benchmark.h>

#include <cstdlib>

// With BRIEF=1 in its environment, a benchmark only shows that it still does its work: it repeats little, and
// leaves out RequireLimit.
inline bool IsBrief()
{
    return std::getenv("BRIEF") != nullptr;
}

// Brief: as many as the work needs to show.
inline int Rounds(int count, int brief = 1)
{
    return IsBrief() ? brief : count;
}

inline bool& HasFailed()
{
    static bool failed = false;
    return failed;
}

// A figure counts only when its work was done: else the benchmark ends with this error. Inside the measured
// loop, leave it when this gives false.
inline bool Require(benchmark::State& state, bool done, const char* error)
{
    if (!done) {
        state.SkipWithError(error);
        HasFailed() = true;
    }
    return done;
}

// The same for a figure that depends on how busy the machine is.
inline bool RequireLimit(benchmark::State& state, bool kept, const char* error)
{
    return IsBrief() || Require(state, kept, error);
}

// The last step of main, and its result: 1 when nothing was measured, or not all that was required held.
inline int RunBenchmarks(int argc, char** argv)
{
    benchmark::Initialize(&argc, argv);
    return benchmark::RunSpecifiedBenchmarks() == 0 || HasFailed() ? 1 : 0;
}
