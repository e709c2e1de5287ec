// Entering any place of the real game, from the request to its first frame, takes under a quarter of a
// second; in no place does the game hold 500 MB; and a frame at rest there takes under 1 ms and asks nothing
// of the heap. The yardstick is one background, decoded and drawn.
#include "Require.h"
#include "Usage.h"
#include "adventure/scene/HOStage.h"
#include "game/achievements/AchievementManager.h"
#include "render/Gfx.h"
#include "support/Allocations.h"
#include "support/ShellTest.h"
#include "world/proof/Manuscript.h"

#include <benchmark/benchmark.h>

namespace {
constexpr double MOST_SECONDS = 0.25;
// The longest frame that the game's clock takes as it is.
constexpr float LONGEST_FRAME = 0.08f;

class World : public ShellTest
{
public:
    // Small, since drawing without a graphics card would outweigh all else.
    World()
    {
        StartShell({.pictures = true, .width = 160, .height = 90, .realChapters = true});
        m_book.emplace(GameRoot());
        BecomeKnown();
        // The hours of rest would earn these two in the middle of a measurement.
        for (const char* achievement : {"NonStop_Time1", "NonStop_Time2"})
            AchievementManager::Instance().Unlock(achievement, 0, false);
    }

    const std::map<std::string, std::string>& GetPlaces() const { return m_book->levels; }

    static void DrawOneBackground(benchmark::State& state)
    {
        Gfx& gfx = Gfx::Instance();
        for ([[maybe_unused]] auto _ : state) {
            const int texture = gfx.GetTexture("data/intro/made/room/Intro_room-background.jpg");
            gfx.Render();
            gfx.ReleaseTexture(texture);
            if (!Require(state, texture != -1, "no picture"))
                break;
        }
    }

    void Enter(benchmark::State& state, const std::string& place)
    {
        const std::string below = FindSceneBelow(place);
        double fastest = MOST_SECONDS;
        for ([[maybe_unused]] auto _ : state) {
            state.PauseTiming();
            Settle(below.empty() ? FindOtherScene(place) : below);
            state.ResumeTiming();
            const double seconds = TimeClock([&] {
                Request(place, !below.empty());
                RunFrames();
            });
            fastest = std::min(fastest, seconds);
            if (!Require(state, GetPlace() == place, "it doesn't open"))
                return;
        }
        state.counters["MB"] = GetMegabytes();
        if (IsBrief())
            return;
        Rest(state);
        // The others may have met a busy machine.
        RequireLimit(state, fastest < MOST_SECONDS && GetMegabytes() < MOST_MEGABYTES,
                     "too slow, or too large");
    }

private:
    void TestBody() override {}

    void Rest(benchmark::State& state)
    {
        // Until titles, remarks and notices have gone, and hint and skip are ready.
        RunFrames(1600, LONGEST_FRAME);
        // So long that every glint and every sound of the place has its turn. Chance may still leave a glint
        // out, which then looks for its spot later: what allocates again and again does so in each of the
        // rounds.
        long allocations = 1;
        for (int round = 0; round < 3 && allocations > 0; ++round) {
            const long before = CountAllocations();
            RunFrames(1000, LONGEST_FRAME);
            allocations = CountAllocations() - before;
        }

        // The fastest of three rounds: the others may have met a busy machine.
        constexpr int frames = 100;
        double seconds = 1;
        for (int round = 0; round < 3; ++round)
            seconds = std::min(seconds, TimeThread([this] { RunFrames(frames); }));
        state.counters["at rest, ms"] = seconds * 1000 / frames;
        RequireLimit(state, seconds / frames < 0.001, "a frame at rest is too slow");
        RequireLimit(state, allocations == 0, FormatString("%li allocations at rest", allocations));
    }

    // Empty for all but a close-up.
    std::string FindSceneBelow(const std::string& place) const
    {
        for (const Manuscript::Element* control : m_book->GetElements("PanelControl")) {
            if (GetChapterOf(control->panel) == GetChapterOf(place) &&
                (*control)["name"] == "zone_gomini_" + GetLocationOf(place))
                return control->panel;
        }
        return {};
    }

    // Of the same chapter, whose loading screen doesn't count.
    std::string FindOtherScene(const std::string& place) const
    {
        for (const auto& [other, document] : GetPlaces()) {
            if (other != place && GetChapterOf(other) == GetChapterOf(place) && FindSceneBelow(other).empty())
                return other;
        }
        return place;
    }

    static void Request(const std::string& place, bool closeUp)
    {
        const std::string chapter = GetChapterOf(place);
        const std::string location = GetLocationOf(place);
        Game().UnblockInput();
        if (location.ends_with("_HO"))
            SetHOStage(location, chapter, 1);
        if (IsPuzzle(location, chapter))
            Game().StartMinigame(location, chapter, false, false, false);
        else if (closeUp)
            Game().StartMiniAdventure(location, chapter, false);
        else
            Game().StartAdventure(location, chapter, false, false);
    }

    void Settle(const std::string& place)
    {
        Request(place, false);
        SetWaitingFrame(0.25f);
        RunUntil([&] { return GetPlace() == place && IsFree(); }, 60);
    }

    std::optional<Manuscript> m_book;
};
} // namespace

int main(int argc, char** argv)
{
    UseSilentSoundCard();
    World world;
    benchmark::RegisterBenchmark("one background alone", World::DrawOneBackground)
        ->Unit(benchmark::kMillisecond)
        ->Iterations(Rounds(10));
    for (const auto& entry : world.GetPlaces()) {
        const std::string& place = entry.first;
        benchmark::RegisterBenchmark(place.c_str(),
                                     [&](benchmark::State& state) { world.Enter(state, place); })
            ->Unit(benchmark::kMillisecond)
            ->Iterations(Rounds(3));
        if (IsBrief())
            break;
    }
    return RunBenchmarks(argc, argv);
}
