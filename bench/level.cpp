// Measures a frame of a level at rest, and of a level in which the player drags an item, compared with a
// frame of the same panel without a level. None of these frames may allocate memory.
#include "Require.h"
#include "support/Allocations.h"
#include "support/LevelTest.h"
#include "support/ProbeLevel.h"
#include "ui/PanelManager.h"

#include <benchmark/benchmark.h>

namespace {
constexpr int ZONES = 100;

class Game : public LevelTest
{
public:
    Game()
    {
        SetUp();
        LoadData("data/levels/desk.xml");
        std::string panel = R"(<Panels><Panel name="Study_shelf">)";
        for (int i = 0; i < ZONES; ++i)
            panel += FormatString(R"(<PanelControl name="zone_%i" mdl_idx="desk_coin" x="%i" y="%i"/>)", i,
                                  50 + i % 20 * 50, 50 + i / 20 * 50);
        LoadXml(panel + R"(<PanelControl name="item_key" mdl_idx="desk_key" x="200" y="500"/>
                           <PanelControl name="drop_lock" mdl_idx="desk_lock" x="1100" y="400"/></Panel></Panels>)");
    }

    void PanelAlone(benchmark::State& state)
    {
        PanelManager::Instance().CloseAllPanels(false);
        PanelManager::Instance().AddPanel("Study_shelf");
        Measure(state, [](int) {});
    }

    void AtRest(benchmark::State& state)
    {
        const GameLevel& level = OpenShelf();
        // Point at the last zone. It takes the longest to find, because the zones are tested in order.
        PointAt(level.GetZones()[ZONES - 1].Get());
        Measure(state, [](int) {});
        Require(state, level.GetHoverZone(), "the pointer wasn't over a zone");
    }

    void Carrying(benchmark::State& state)
    {
        const GameLevel& level = OpenShelf();
        Grab("item_key");
        Measure(state, [this](int frame) { MovePointer(static_cast<float>(200 + frame % 500), 500); });
        Require(state, level.GetRunningDrag(), "no item was dragged");
        Release();
    }

private:
    void TestBody() override {}

    GameLevel& OpenShelf()
    {
        PanelManager::Instance().CloseAllPanels(false);
        auto* level = OpenLevel<ProbeLevel>("shelf", "Study");
        level->skippable = true;
        level->LoadHintTimer();
        level->LoadSkipTimer();
        level->SetTimer("never in this run", 1e6f);
        return *level;
    }

    template <class Step>
    void Measure(benchmark::State& state, Step step)
    {
        // Wait: in the first second of play, new values are added to the profile, which allocates memory.
        RunSeconds(1.5f);
        int frame = 0;
        long allocations = 0;
        for ([[maybe_unused]] auto _ : state) {
            step(frame++);
            allocations += CountAllocationsOfFrames(1);
        }
        state.counters["allocations"] = static_cast<double>(allocations);
        Require(state, allocations == 0, "frames allocate memory");
    }
};
} // namespace

int main(int argc, char** argv)
{
    Game game;
    const auto add = [&game](const char* name, void (Game::*run)(benchmark::State&)) {
        benchmark::RegisterBenchmark(name, [&game, run](benchmark::State& state) { (game.*run)(state); })
            ->Unit(benchmark::kMicrosecond)
            ->Iterations(GetRepetitions(20000));
    };
    add("the panel alone", &Game::PanelAlone);
    add("a level at rest", &Game::AtRest);
    add("an item is carried", &Game::Carrying);
    return RunBenchmarks(argc, argv);
}
