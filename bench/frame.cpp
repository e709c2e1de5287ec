// Measures how long a frame of the main menu takes, including its input events and its drawing. Compares it
// with a frame without any panel. Neither frame may allocate memory.
#include "Require.h"
#include "core/Singleton.h"
#include "render/device/GfxDevice.h"
#include "support/Allocations.h"
#include "support/GameTest.h"
#include "ui/PanelManager.h"

#include <benchmark/benchmark.h>

namespace {
class Game : public GameTest
{
public:
    Game()
    {
        StartGame(true);
        // Wait until the logos and the loading screen have disappeared, and the menu is open.
        m_hasMenu = RunUntil([] { return Find("MainMenu") != nullptr; }, 60);
        RunSeconds(3);
    }
    bool HasMenu() const { return m_hasMenu; }
    void RunFrame() { RunFrames(1); }

private:
    void TestBody() override {}
    bool m_hasMenu = false;
};

void Measure(benchmark::State& state, Game& game)
{
    const auto& gfx = static_cast<const GfxDevice&>(Gfx::Instance());
    const std::size_t calls = gfx.GetDrawCalls();
    const long before = CountAllocations();
    for ([[maybe_unused]] auto _ : state)
        game.RunFrame();
    const long allocations = CountAllocations() - before;
    state.counters["allocations"] = static_cast<double>(allocations);
#ifndef SANITIZED_BUILD // the sanitizer also counts the graphics driver's allocations
    Require(state, allocations == 0, "frames allocate memory");
#endif
    // Each frame draws at least the cursor, even without a panel.
    Require(state, static_cast<std::int64_t>(gfx.GetDrawCalls() - calls) >= state.iterations(),
            "frames were not drawn");
}
} // namespace

int main(int argc, char** argv)
{
    Game game;
    if (!game.HasMenu()) {
        std::fputs("The main menu did not open.\n", stderr);
        return 1;
    }
    const auto add = [](const char* name, const auto& run) {
        benchmark::RegisterBenchmark(name, run)
            ->Unit(benchmark::kMillisecond)
            ->Iterations(GetRepetitions(300, 5));
    };
    add("main menu", [&game](benchmark::State& state) { Measure(state, game); });
    add("no panel", [&game](benchmark::State& state) {
        PanelManager::Instance().CloseAllPanels(false);
        Measure(state, game);
    });
    return RunBenchmarks(argc, argv);
}
