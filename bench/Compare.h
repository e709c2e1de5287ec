#pragma once

#include "Require.h"
#include "Usage.h"
#include "core/Log.h"

#include <algorithm>
#include <limits>

// Sanitizers slow some code down more than other code, so a build with sanitizers only proves that the work
// is done.
#ifdef SANITIZED_BUILD
constexpr bool CHECKS_RATIOS = false;
#else
constexpr bool CHECKS_RATIOS = true;
#endif

// The number of iterations for a benchmark that calls Compare.
constexpr int ROUNDS = CHECKS_RATIOS ? 30 : 1;

// Returns the processor time that this thread spends on the work, in seconds. Below 0 if the work returns
// false.
template <class Work>
double TimeIfDone(Work work)
{
    bool done = false;
    const double seconds = TimeThread([&] { done = work(); });
    return done ? seconds : -1;
}

// Fails if `work` takes more than `limit` times as long as `baseline`. Both functions return the seconds of
// processor time that they have taken, or a number below 0 if they have failed.
//
// Runs both in turn, and compares the fastest run of each. So the ratio hardly changes if other programs keep
// the machine busy. The benchmark needs UseManualTime and a fixed number of Iterations.
template <class Work, class Baseline>
void CompareSeconds(benchmark::State& state, double limit, Work work, Baseline baseline)
{
    double fastest = std::numeric_limits<double>::max();
    double fastestBaseline = fastest;
    for ([[maybe_unused]] auto _ : state) {
        const double baselineSeconds = baseline();
        const double seconds = work();
        if (!Require(state, seconds >= 0 && baselineSeconds >= 0, "the work was not done"))
            return;
        state.SetIterationTime(seconds);
        fastest = std::min(fastest, seconds);
        fastestBaseline = std::min(fastestBaseline, baselineSeconds);
    }
    const double ratio = fastest / fastestBaseline;
    state.counters["baseline"] = fastestBaseline;
    state.counters["ratio"] = ratio;
    Require(state, !CHECKS_RATIOS || ratio <= limit,
            FormatString("takes %.3g times as long as its baseline (limit: %.3g)", ratio, limit));
}

// Works like CompareSeconds, but measures the time itself. Both functions return whether they have done their
// work.
template <class Work, class Baseline>
void Compare(benchmark::State& state, double limit, Work work, Baseline baseline)
{
    CompareSeconds(
        state, limit, [&] { return TimeIfDone(work); }, [&] { return TimeIfDone(baseline); });
}
