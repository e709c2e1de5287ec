// Checks how much time a script's commands add to their actual work. They may take at most three times as
// long as the same work in C++.

#include "Compare.h"
#include "core/Log.h"
#include "game/profile/Profile.h"
#include "support/Scripts.h"
#include "support/TempFolder.h"

#include <benchmark/benchmark.h>

namespace {
constexpr int LINES = 50;
constexpr int RUNS = 20;
constexpr const char* key = "the_lamp_in_the_cellar_is_lit";

std::unique_ptr<gsCommandFunction> RepeatLine(const char* type, const std::string& line)
{
    std::string script = line;
    for (int i = 1; i < LINES; ++i)
        script += ";" + line;
    return ReadScript(type, script);
}

// Compares a script that consists of this line with a function that does the same work in C++.
template <class Work>
void CompareWithCode(benchmark::State& state, const char* type, const std::string& line, Work work)
{
    const auto function = RepeatLine(type, line);
    PlainContext context;
    const auto runScript = [&] {
        bool done = true;
        for (int i = 0; i < RUNS; ++i)
            done = function->Run(context) && done;
        return Require(state, done, "the script didn't reach its end");
    };
    const auto runCode = [&] {
        for (int i = 0; i < RUNS * LINES; ++i)
            work();
        return true;
    };
    Compare(state, 3, runScript, runCode);
}

void ReadsInACondition(benchmark::State& state)
{
    CompareWithCode(state, "condition", FormatString("gsGetGlobalVar(%s)", key), [&state] {
        Require(state, Profile::Instance().GetGlobalInt(key) == 1, "the profile lacks the value");
    });
}

void WritesInALogicBlock(benchmark::State& state)
{
    CompareWithCode(state, "logic", FormatString("gsEqualsG(%s, 1)", key), [] {
        Profile::Instance().SetGlobalInt(key, 1);
        // Log each write, because a script's logic block does so.
        Log("Script %s(%s) = %s", "test.xml:2: gsEqualsG", key, "true");
    });
}

void NestedCommands(benchmark::State& state)
{
    const auto function = RepeatLine("condition", "gsAND(gsNot(gsEqual2(1, 2))) -> gsOR(true)");
    PlainContext context;
    for (auto _ : state)
        if (!Require(state, function->Run(context), "the script didn't reach its end"))
            break;
    state.counters["command"] = benchmark::Counter(LINES * 4, benchmark::Counter::kIsIterationInvariantRate |
                                                                  benchmark::Counter::kInvert);
}

BENCHMARK(ReadsInACondition)->Iterations(ROUNDS)->UseManualTime();
BENCHMARK(WritesInALogicBlock)->Iterations(ROUNDS)->UseManualTime();
BENCHMARK(NestedCommands);
} // namespace

int main(int argc, char** argv)
{
    const TempFolder folder;
    OpenLog(folder.Path("log.txt"));
    Profile& profile = Profile::Instance();
    profile.SetCommonFactory(std::make_unique<ProfileCommon>);
    profile.SetUniqueFactory(std::make_unique<ProfileUnique>);
    profile.Initialize("bench", folder.Path(""));
    profile.CreateProfile(u"Player");
    profile.SetGlobalInt(key, 1);

    return RunBenchmarks(argc, argv);
}
