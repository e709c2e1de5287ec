// Checks every place of the game. Entering the place must take less than a quarter of a second, from the
// request to the first frame. The game must then use less than 500 MB. A frame at rest must take less than 1
// ms, and must not allocate memory. Compare the times with decoding and drawing one background.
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
// Seconds. The game's clock would shorten longer frames.
constexpr float LONGEST_FRAME = 0.08f;

class World : public ShellTest
{
public:
    // Uses a small window: without a graphics card, drawing would take longer than everything else.
    World()
    {
        StartShell({.pictures = true, .width = 160, .height = 90, .realChapters = true});
        m_book.emplace(GameRoot());
        SkipIntroduction();
        // Unlock these two achievements now. Otherwise, the player would earn them in the middle of a
        // measurement, because the measured frames add up to hours of play time.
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
            if (!Require(state, texture != -1, "the background can't be loaded"))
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
            if (!Require(state, GetPlace() == place, FormatString("%s doesn't open", place.c_str())))
                return;
        }
        state.counters["MB"] = GetMegabytes();
        if (IsBrief())
            return;
        Rest(state);
        // Only the fastest time counts, because the machine may have been busy during the others.
        RequireLimit(
            state, fastest < MOST_SECONDS && GetMegabytes() < MOST_MEGABYTES,
            FormatString("%s took %.2f s to open (limit: %.2f s), and the game used %.0f MB (limit: %.0f MB)",
                         place.c_str(), fastest, MOST_SECONDS, GetMegabytes(), MOST_MEGABYTES));
    }

private:
    void TestBody() override {}

    void Rest(benchmark::State& state)
    {
        // Wait until titles, remarks and notices have disappeared, and the buttons for a hint and for
        // skipping are ready.
        RunFrames(1600, LONGEST_FRAME);
        // One round without allocations is enough: in the others, a glint on a zone may have appeared for the
        // first time, which allocates memory only once. Each round is long enough for every glint and every
        // sound of the place, so allocations that keep repeating occur in all three rounds.
        long allocations = 1;
        for (int round = 0; round < 3 && allocations > 0; ++round) {
            const long before = CountAllocations();
            RunFrames(1000, LONGEST_FRAME);
            allocations = CountAllocations() - before;
        }

        // Only the fastest of three rounds counts, because the machine may have been busy during the others.
        constexpr int frames = 100;
        double seconds = 1;
        for (int round = 0; round < 3; ++round)
            seconds = std::min(seconds, TimeThread([this] { RunFrames(frames); }));
        state.counters["at rest, ms"] = seconds * 1000 / frames;
        RequireLimit(state, seconds / frames < 0.001,
                     FormatString("a frame at rest in %s takes more than 1 ms", GetPlace().c_str()));
        RequireLimit(state, allocations == 0,
                     FormatString("%li allocations at rest in %s", allocations, GetPlace().c_str()));
    }

    // Returns the scene that a close-up belongs to. Empty if the place isn't a close-up.
    std::string FindSceneBelow(const std::string& place) const
    {
        for (const Manuscript::Element* control : m_book->GetElements("PanelControl")) {
            if (GetChapterOf(control->panel) == GetChapterOf(place) &&
                (*control)["name"] == "zone_gomini_" + GetLocationOf(place))
                return control->panel;
        }
        return {};
    }

    // Returns another place of the same chapter, but no close-up. If there is none, returns `place` itself.
    // From another chapter, the player would get to a loading screen first, which would be measured too.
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
        ->Iterations(GetRepetitions(10));
    for (const auto& entry : world.GetPlaces()) {
        const std::string& place = entry.first;
        benchmark::RegisterBenchmark(place.c_str(),
                                     [&](benchmark::State& state) { world.Enter(state, place); })
            ->Unit(benchmark::kMillisecond)
            ->Iterations(GetRepetitions(3));
        if (IsBrief())
            break;
    }
    return RunBenchmarks(argc, argv);
}
