// The whole game as it plays itself. Without graphics that takes under 20 seconds, beside a bare start. With
// pictures, no frame outside a fade or "Loading" takes longer than three at rest on a screen of 60 Hz, and
// the memory stays below 500 MB from chapter to chapter.
#include "Require.h"
#include "Usage.h"
#include "platform/System.h"
#include "shell/menus/MainMenu.h"
#include "support/ShellTest.h"
#include "support/TempFolder.h"

#include <benchmark/benchmark.h>

#include <filesystem>

namespace {
constexpr double LONGEST_FRAME = 3.0 / 60;
constexpr double MOST_MEGABYTES = 500;

void RunProgram(benchmark::State& state, const std::vector<std::string>& switches)
{
    const std::filesystem::path folder = std::filesystem::canonical("/proc/self/exe").parent_path();
    std::vector<std::string> command = {folder / "game", "-Without", "Graphics"};
    command.insert(command.end(), switches.begin(), switches.end());
    for ([[maybe_unused]] auto _ : state) {
        const TempFolder home;
        setenv("XDG_DATA_HOME", home.Path("").c_str(), 1);
        std::filesystem::remove(folder / "TestReport.xml");
        System::Run(command);
        std::string report;
        std::getline(std::ifstream(folder / "TestReport.xml"), report, '\0');
        if (!Require(state, report.find("failures=\"0\"") != std::string::npos, "see TestReport.xml"))
            break;
    }
}

class Story : public ShellTest
{
public:
    // Small, since drawing without a graphics card would outweigh all else.
    Story()
    {
        StartShell({.pictures = true,
                    .width = 160,
                    .height = 90,
                    .commandLine = "-testAUTO SE -testAUTO CE",
                    .realChapters = true});
    }

    void Play(benchmark::State& state)
    {
        std::vector<double> frames;
        std::map<std::string, double> megabytes;
        int tooLong = 0;
        for ([[maybe_unused]] auto _ : state) {
            while (!App::IsQuitting() && !IsOver() && frames.size() < 200000) {
                const bool wasCovered = IsCovered();
                const std::string from = GetPlace();
                const double seconds = TimeThread([this] { RunFrames(1, 0.1f); });
                if (const GameLevel* level = CurrentLevel()) {
                    double& most = megabytes[level->GetChapter()];
                    most = std::max(most, GetMegabytes());
                }
                if (wasCovered || IsCovered())
                    continue;
                frames.push_back(seconds);
                if (seconds > LONGEST_FRAME)
                    std::fprintf(stderr, "%.0f ms from '%s' to '%s' %s\n", seconds * 1000, from.c_str(),
                                 GetPlace().c_str(), GetFilm().c_str());
                tooLong += seconds > LONGEST_FRAME;
            }
        }
        std::ranges::sort(frames);
        state.counters["frames"] = static_cast<double>(frames.size());
        state.counters["median, ms"] = frames[frames.size() / 2] * 1000;
        state.counters["longest, ms"] = frames.back() * 1000;
        for (const auto& [chapter, most] : megabytes) {
            state.counters[chapter + ", MB"] = most;
            Require(state, most < MOST_MEGABYTES, "too large");
        }
        Require(state, IsOver(), "it didn't get to the end");
        Require(state, tooLong == 0, "some frames are too long");
    }

private:
    void TestBody() override {}

    static bool IsOver() { return Profile::Instance().GetGlobalInt(GAME_OVER) == BONUS_FINISHED; }
    static bool IsCovered() { return Find("Fader") || Find("Loading"); }
};
} // namespace

int main(int argc, char** argv)
{
    benchmark::Initialize(&argc, argv);
    const auto add = [](const char* name, auto run) {
        benchmark::RegisterBenchmark(name, run)->Unit(benchmark::kSecond)->Iterations(1)->UseRealTime();
    };
    add("start and end alone", [](benchmark::State& state) { RunProgram(state, {}); });
    add("without graphics", [](benchmark::State& state) {
        RunProgram(state, {"-testAUTO", "SE", "-testAUTO", "CE"});
    });
    add("with pictures", [](benchmark::State& state) { Story().Play(state); });
    benchmark::RunSpecifiedBenchmarks();
    return 0;
}
