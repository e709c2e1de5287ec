// Measures a frame in which the player drags a piece of a jigsaw, compared with a frame at rest. Neither
// frame may allocate memory. Nothing is drawn, because drawing takes the same time in both and would hide the
// difference.
#include "Require.h"
#include "minigames/moving/mgPuzzle.h"
#include "support/LevelTest.h"
#include "ui/PanelManager.h"

namespace {
constexpr int PIECES = 100;

class Game : public LevelTest
{
public:
    Game()
    {
        SetUp();
        LoadData("data/puzzles/shapes.xml");
        std::string panel = R"(<Panels><Panel name="Toys_hundred">)";
        for (int i = 0; i < PIECES; ++i)
            panel += FormatString(R"(<PanelControl name="item_%i" mdl_idx="toy_knob" x="%i" y="%i"/>)", i,
                                  40 + i % 10 * 4, 20 + i / 10 * 4);
        LoadXml(panel + "</Panel></Panels>");
    }

    void Jigsaw(benchmark::State& state, bool drags)
    {
        PanelManager::Instance().CloseAllPanels(false);
        mgPuzzle& jigsaw = *OpenLevel<mgPuzzle>("hundred", "Toys");
        if (drags)
            Grab(jigsaw.GetLoosePieces().back());
        // Wait: in the first second of play, new values are added to the profile, which allocates memory.
        RunSeconds(1.5f);
        int frame = 0;
        long allocations = 0;
        for ([[maybe_unused]] auto _ : state) {
            // Drag the piece across the whole screen, again and again.
            MovePointer(static_cast<float>(frame++ * 8 % 1280), 360);
            allocations += CountAllocationsOfFrames(1);
        }
        state.counters["allocations"] = static_cast<double>(allocations);
        Require(state, allocations == 0, "frames allocate memory");
        Require(state, (jigsaw.GetRunningDrag() != nullptr) == drags,
                drags ? "no piece was dragged" : "a piece was dragged in the measurement at rest");
        Release();
    }

private:
    void TestBody() override {}
};
} // namespace

int main(int argc, char** argv)
{
    Game game;
    for (const bool drags : {false, true}) {
        benchmark::RegisterBenchmark(drags ? "a piece of the jigsaw is dragged" : "a jigsaw of 100 at rest",
                                     [&game, drags](benchmark::State& state) { game.Jigsaw(state, drags); })
            ->Unit(benchmark::kMicrosecond)
            ->Iterations(GetRepetitions(20000));
    }
    return RunBenchmarks(argc, argv);
}
