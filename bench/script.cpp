// Measures how much time a script's command adds to its actual work. This should be less than a microsecond.
// Compare it with the same work in C++.

#include "Require.h"
#include "core/Log.h"
#include "game/profile/Profile.h"
#include "support/Scripts.h"
#include "support/TempFolder.h"

#include <benchmark/benchmark.h>

namespace {
constexpr int rounds = 50;
constexpr const char* key = "the_lamp_in_the_cellar_is_lit";

void CountCommands(benchmark::State& state, int commands)
{
    state.counters["command"] = benchmark::Counter(commands, benchmark::Counter::kIsIterationInvariantRate |
                                                                 benchmark::Counter::kInvert);
}

void RunScript(benchmark::State& state, const char* type, const std::string& line, int commandsInLine)
{
    std::string script = line;
    for (int i = 1; i < rounds; ++i)
        script += ";" + line;
    const auto function = ReadScript(type, script);
    PlainContext context;
    for (auto _ : state)
        if (!Require(state, function->Run(context), "the script didn't reach its end"))
            break;
    CountCommands(state, rounds * commandsInLine);
}

void ReadsInCode(benchmark::State& state)
{
    for (auto _ : state)
        for (int i = 0; i < rounds; ++i)
            Require(state, Profile::Instance().GetGlobalInt(key) == 1, "the profile lacks the value");
    CountCommands(state, rounds);
}

void ReadsInACondition(benchmark::State& state)
{
    RunScript(state, "condition", FormatString("gsGetGlobalVar(%s)", key), 1);
}

void NestedCommands(benchmark::State& state)
{
    RunScript(state, "condition", "gsAND(gsNot(gsEqual2(1, 2))) -> gsOR(true)", 4);
}

// Logs each write, because a script's logic block does so.
void LoggedWritesInCode(benchmark::State& state)
{
    for (auto _ : state)
        for (int i = 0; i < rounds; ++i) {
            Profile::Instance().SetGlobalInt(key, 1);
            Log("Script %s(%s) = %s", "test.xml:2: gsEqualsG", key, "true");
        }
    CountCommands(state, rounds);
}

void WritesInALogicBlock(benchmark::State& state)
{
    RunScript(state, "logic", FormatString("gsEqualsG(%s, 1)", key), 1);
}

BENCHMARK(ReadsInCode);
BENCHMARK(ReadsInACondition);
BENCHMARK(NestedCommands);
// Few iterations, because each one makes the log longer.
BENCHMARK(LoggedWritesInCode)->Iterations(GetRepetitions(2000));
BENCHMARK(WritesInALogicBlock)->Iterations(GetRepetitions(2000));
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
