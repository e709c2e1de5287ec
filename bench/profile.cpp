// Checks how long it takes to save and to load a profile with 5,000 values. Each may take at most four times
// as long as filling plain maps with the same values, which takes much less than a frame. Also measures how
// long it takes to read a single value, compared with a plain map.

#include "game/profile/Profile.h"
#include "Compare.h"
#include "platform/System.h"
#include "support/TempFolder.h"

#include <benchmark/benchmark.h>

namespace {
constexpr int SCOPES = 100;
constexpr int VALUES_IN_SCOPE = 50;
const TempFolder folder;

std::string GetScope(int number)
{
    return "Sisters_Location" + std::to_string(number);
}

std::string GetKey(int number)
{
    return "open_the_door" + std::to_string(number) + "_executed";
}

Profile& GetPlayer()
{
    Profile& profile = Profile::Instance();
    if (profile.GetUnique())
        return profile;
    profile.SetCommonFactory([] { return std::make_unique<ProfileCommon>(); });
    profile.Initialize("", folder.Path("Profiles"));
    profile.CreateProfile(u"abc");
    for (int scope = 0; scope < SCOPES; ++scope)
        for (int key = 0; key < VALUES_IN_SCOPE; ++key)
            profile.SetLocalInt(GetKey(key), key, GetScope(scope));
    profile.SetLocalScope(GetScope(SCOPES / 2));
    profile.Save();
    return profile;
}

// Builds the same values without a profile.
bool FillPlainMaps()
{
    std::map<std::string, std::map<std::string, int>> scopes;
    for (int scope = 0; scope < SCOPES; ++scope)
        for (int key = 0; key < VALUES_IN_SCOPE; ++key)
            scopes[GetScope(scope)][GetKey(key)] = key;
    return scopes.size() == SCOPES;
}

void Save(benchmark::State& state)
{
    Profile& profile = GetPlayer();
    Compare(
        state, 4, [&] { return profile.Save(); }, FillPlainMaps);
}

void Load(benchmark::State& state)
{
    Profile& profile = GetPlayer();
    const std::string name = Profile::MakeFileName(u"abc");
    Compare(
        state, 4, [&] { return profile.LoadUnique(name) && profile.GetLocalInt(GetKey(7)) == 7; },
        FillPlainMaps);
}

template <class Work>
void Measure(benchmark::State& state, Work work)
{
    for (auto _ : state) {
        if (!Require(state, work(), "the value can't be read"))
            break;
    }
}

void ReadValue(benchmark::State& state)
{
    const Profile& profile = GetPlayer();
    const std::string key = GetKey(7);
    Measure(state, [&] { return profile.GetLocalInt(key) == 7; });
}

void ReadFromPlainMap(benchmark::State& state)
{
    std::map<std::string, int> values;
    for (int i = 0; i < SCOPES * VALUES_IN_SCOPE; ++i)
        values[GetKey(i)] = i;
    std::string key = GetKey(7);
    Measure(state, [&] {
        benchmark::DoNotOptimize(key);
        return values.at(key) == 7;
    });
}

BENCHMARK(Save)->Iterations(ROUNDS)->UseManualTime()->Unit(benchmark::kMicrosecond);
BENCHMARK(Load)->Iterations(ROUNDS)->UseManualTime()->Unit(benchmark::kMicrosecond);
BENCHMARK(ReadValue);
BENCHMARK(ReadFromPlainMap);
} // namespace

int main(int argc, char** argv)
{
    return RunBenchmarks(argc, argv);
}
