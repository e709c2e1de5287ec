// Measures frames in which nothing happens while the bar or the diary is open. These frames must not allocate
// memory. Also measures the longest frame while a close-up opens, compared with a frame in which nothing
// happens.
#include "Require.h"
#include "shell/bar/krGamePlayMenu.h"
#include "shell/diary/krDiary.h"
#include "shell/effects/krZoomEffect.h"
#include "support/ShellTest.h"

#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>

namespace {
class Game : public ShellTest
{
public:
    Game()
    {
        StartShell({.pictures = true});
        SkipIntroduction();
        Profile::Instance().SetLocalInt("HintTimer_time", -2, "Lodge");
        GoTo("Hall");
        // Remove the scene's glints, which draw the player's attention to zones: they allocate memory when
        // they first appear.
        Scene()->ClearHighlights();
    }

    void Bar(benchmark::State& state)
    {
        OpenBar();
        Rest(state);
        Require(state, krGamePlayMenu::Current()->GetState() == advGamePlayMenu::OPEN,
                "the bar was not open");
        MovePointer(640, 20);
    }

    void Diary(benchmark::State& state)
    {
        krDiary& diary = krDiary::Instance();
        diary.AddFact("Sisters", 1, FindModel("item_key"));
        Rest(state);
        Require(state, FindPanel("Diary_Sisters_1_1"), "the diary showed no page");
        diary.Close();
    }

    // Opens a close-up once in each iteration, and reports the time of the longest frame.
    void CloseUp(benchmark::State& state)
    {
        std::vector<double> ratios;
        std::vector<double> atRest;
        for ([[maybe_unused]] auto _ : state) {
            RunFrames(8, 0.1f);
            const double before = TimeMedianFrame();
            double longest =
                Time([] { krGameManager::Instance().StartMiniAdventure("chest_zoom", "Lodge", false); });
            longest += TimeFrame();
            for (int frame = 0; frame < 1000 && (frame < 3 || krZoomEffect::Instance().IsBusy()); ++frame)
                longest = std::max(longest, TimeFrame());
            state.SetIterationTime(longest);
            atRest.push_back(before);
            ratios.push_back(longest / before);
            Require(state, Find("BlurModel"), "the scene was not blurred");
            RunFrames(6, 0.1f);
            CurrentLevel()->Close(false);
        }
        state.counters["at rest, ms"] = GetMedian(atRest) * 1000;
        state.counters["ratio to a frame at rest"] = GetMedian(ratios);
    }

private:
    void TestBody() override {}

    void Rest(benchmark::State& state)
    {
        // Wait until everything has faded in, the diary's texts are written, and any notice of an achievement
        // has disappeared.
        RunFrames(150, 0.1f);
        long allocations = 0;
        for ([[maybe_unused]] auto _ : state)
            allocations += CountAllocationsOfFrames(1);
        state.counters["allocations"] = static_cast<double>(allocations);
#ifndef SANITIZED_BUILD // the sanitizer also counts the graphics driver's allocations
        Require(state, allocations == 0, "frames allocate memory");
#endif
    }

    template <class Work>
    static double Time(Work work)
    {
        const auto start = std::chrono::steady_clock::now();
        work();
        return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
    }
    double TimeFrame()
    {
        return Time([this] { RunFrames(); });
    }
    double TimeMedianFrame()
    {
        std::vector<double> frames(9);
        std::ranges::generate(frames, [this] { return TimeFrame(); });
        return GetMedian(frames);
    }
    static double GetMedian(std::vector<double> values)
    {
        std::ranges::sort(values);
        return values[values.size() / 2];
    }
};
} // namespace

int main(int argc, char** argv)
{
    Game game;
    const auto add = [&game](const char* name, void (Game::*run)(benchmark::State&)) {
        return benchmark::RegisterBenchmark(name,
                                            [&game, run](benchmark::State& state) { (game.*run)(state); })
            ->Unit(benchmark::kMillisecond);
    };
    // The doll changes her pose at least once in 1,200 frames.
    add("the bar at rest", &Game::Bar)->Iterations(GetRepetitions(1200));
    add("the diary at rest", &Game::Diary)->Iterations(GetRepetitions(300));
    add("the longest frame of a close-up's opening", &Game::CloseUp)
        ->Iterations(GetRepetitions(15))
        ->UseManualTime();
    return RunBenchmarks(argc, argv);
}
