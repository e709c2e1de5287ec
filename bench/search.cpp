// Measures a frame of a search among 60 objects while the pointer moves over them. Compares it with a frame
// in which only the search's panel is open. Neither frame may allocate memory.
#include "Require.h"
#include "adventure/scene/HOStage.h"
#include "game/GameCreator.h"
#include "support/AdventureTest.h"
#include "ui/PanelManager.h"

#include <benchmark/benchmark.h>

namespace {
constexpr int OBJECTS = 60;
constexpr int LABELS = 12;

class ListsAll : public MillSearch
{
    void SelectHOItems(int, int) override { MillSearch::SelectHOItems(OBJECTS, 0); }
};

class Game : public AdventureTest
{
public:
    Game()
    {
        SetUp();
        RegisterLevel<ListsAll>("Heap_HO", "Mill");
        std::string panel = R"(<Root><Panels><Panel name="Main_Mill_Heap_HO"/><Panel name="Mill_Heap_HO">)";
        // Two objects for each word, so that the 12 labels ask for 24 objects at a time.
        for (int i = 0; i < OBJECTS; ++i)
            panel +=
                FormatString(R"(<PanelControl name="thing number %i_%i" mdl_idx="mill_red" x="%i" y="%i"/>)",
                             i / 2, i % 2, 50 + i % 15 * 80, 100 + i / 15 * 100);
        for (int i = 0; i < LABELS; ++i)
            panel += FormatString(R"(<PanelControl name="label_%i" mdl_idx="mill_line" x="%i" y="%i"/>)", i,
                                  i % 4 * 250, 620 + i / 4 * 30);
        LoadXml(panel +
                R"(<PanelControl name="zone_drawer" mdl_idx="mill_zone" x="500" y="250"/></Panel></Panels>
            <AdventureAction PanelName="Mill_Heap_HO" name="OpenTheDrawer" ZoneName="zone_drawer" cursor="3" bOnce="true">
              <ScriptFunction type="condition">
                <gsCmd type="advIsHOActive"><gsVal value="Heap_HO"/><gsResult><gsVal value="true"/></gsResult></gsCmd>
              </ScriptFunction>
            </AdventureAction></Root>)");
        SetHOStage("Heap_HO", "Mill", 1);
    }

    void PanelAlone(benchmark::State& state)
    {
        PanelManager::Instance().CloseAllPanels(false);
        PanelManager::Instance().AddPanel("Mill_Heap_HO");
        Measure(state);
    }

    void Search(benchmark::State& state)
    {
        GoTo("Heap_HO");
        const bool hovered = Measure(state);
        Require(state, Scene() && Scene()->GetSearch().list.CountLeft() == OBJECTS && hovered,
                "no search was running, or the pointer was never over a zone");
    }

private:
    void TestBody() override {}

    // Measures frames while the pointer moves. Returns whether the pointer has been over a zone.
    bool Measure(benchmark::State& state)
    {
        // Wait: at first, new values are added to the profile, and the bar fades in.
        RunSeconds(3);
        int frame = 0;
        long allocations = 0;
        bool hovered = false;
        for ([[maybe_unused]] auto _ : state) {
            ++frame;
            MovePointer(static_cast<float>(frame * 7 % 1280), static_cast<float>(frame * 3 % 720));
            allocations += CountAllocationsOfFrames(1);
            hovered = hovered || (Scene() && Scene()->GetHoverZone());
        }
        state.counters["allocations"] = static_cast<double>(allocations);
        Require(state, allocations == 0, "frames allocate memory");
        return hovered;
    }
};
} // namespace

int main(int argc, char** argv)
{
    Game game;
    const auto add = [](const char* name, const auto& run) {
        benchmark::RegisterBenchmark(name, run)
            ->Unit(benchmark::kMicrosecond)
            ->Iterations(GetRepetitions(20000, 400));
    };
    add("the panel alone", [&game](benchmark::State& state) { game.PanelAlone(state); });
    add("a search at rest", [&game](benchmark::State& state) { game.Search(state); });
    return RunBenchmarks(argc, argv);
}
