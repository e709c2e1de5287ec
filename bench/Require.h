#pragma once

#include <benchmark/benchmark.h>

// A figure counts only when its work was done: else the benchmark ends with this error. Inside the measured
// loop, leave it when this gives false.
inline bool Require(benchmark::State& state, bool done, const char* error)
{
    if (!done)
        state.SkipWithError(error);
    return done;
}
