// The whole game as it plays itself. Without graphics that takes under 20 seconds, beside a bare start. With
// pictures and sound it stays under 500 MB, and outside a fade or "Loading" the game's own work fits into each
// frame of a screen that shows 60 a second, even where a close-up or the letter begins to fade in. What a frame
// takes until its picture is drawn, and one at rest in the same place, only stand beside it: where the
// processor draws, that says more about its renderer.
#include "Require.h"
#include "SelfPlay.h"
#include "platform/System.h"
#include "support/TempFolder.h"

#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

#include <filesystem>
#include <map>
#include <span>

namespace {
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

class Story : public SelfPlay
{
public:
    Story() : SelfPlay(1280, 720) {}

    void Measure(benchmark::State& state)
    {
        for ([[maybe_unused]] auto _ : state) {
            if (!Require(state, Play(), "it didn't get to the end"))
                return;
        }
        if (!Require(state, !m_frames.empty(), "no frame was measured"))
            return;
        FindRestAndSort();
        std::printf("%8s %8s %8s\n", "own ms", "ms", "at rest");
        for (const Frame& frame : std::span(m_frames).first(std::min<std::size_t>(m_frames.size(), 20)))
            std::printf("%8.1f %8.1f %8.1f  %s%s\n", frame.ownSeconds * 1000, frame.seconds * 1000,
                        frame.restSeconds * 1000, frame.place.c_str(), frame.opens ? " opens" : "");
        std::printf("%8.0f MB at most\n", m_mostMegabytes);
        state.counters["longest own ms"] = m_frames.front().ownSeconds * 1000;
        RequireLimit(state, m_mostMegabytes < MOST_MEGABYTES, "too large");
        RequireLimit(state, m_frames.front().ownSeconds <= 1. / 60, "some frames are too long");
    }

private:
    struct Frame {
        std::string place;
        // Until its picture is drawn.
        double seconds;
        // Of the game's thread alone.
        double ownSeconds;
        // The first one in that place.
        bool opens;
        // What a frame takes in that place while nothing begins.
        double restSeconds = 0;
    };

    static bool IsCovered() { return Find("Fader") || Find("Loading"); }

    static std::string GetScreen()
    {
        return CurrentLevel() ? GetPlace() : FindPanel("MainMenu") ? "the menu" : "no level " + GetFilm();
    }

    // No player acts in the moment in which a place opens, and the thread that reads ahead has that time.
    void LookAround()
    {
        if (m_framesToLook == 0)
            return;
        --m_framesToLook;
        System::Sleep(16);
    }

    void Step() override
    {
        const bool wasCovered = IsCovered();
        const std::string before = GetScreen();
        LookAround();
        double ownSeconds = 0;
        const double seconds = TimeClock([&] {
            ownSeconds = TimeThread([this] { SelfPlay::Step(); });
            // No screen waits for the picture here.
            glFinish();
        });
        const std::string place = GetScreen();
        if (place != before)
            m_framesToLook = 30;
        if (!wasCovered && !IsCovered())
            m_frames.push_back({place, seconds, ownSeconds, place != before});
        m_mostMegabytes = std::max(m_mostMegabytes, GetMegabytes());
    }

    // The longest come first afterwards.
    void FindRestAndSort()
    {
        std::map<std::string, std::vector<double>> places;
        for (const Frame& frame : m_frames)
            places[frame.place].push_back(frame.seconds);
        for (auto& [place, seconds] : places)
            std::ranges::sort(seconds);
        // In most frames of a place nothing begins: the median is one at rest.
        for (Frame& frame : m_frames) {
            const std::vector<double>& seconds = places[frame.place];
            frame.restSeconds = seconds[(seconds.size() - 1) / 2];
        }
        std::ranges::sort(m_frames, std::greater(), &Frame::ownSeconds);
    }

    // Those outside fades and loading screens.
    std::vector<Frame> m_frames;
    int m_framesToLook = 0;
    double m_mostMegabytes = 0;
};
} // namespace

int main(int argc, char** argv)
{
    const auto add = [](const char* name, auto run) {
        benchmark::RegisterBenchmark(name, run)->Unit(benchmark::kSecond)->Iterations(1)->UseRealTime();
    };
    add("start and end alone", [](benchmark::State& state) { RunProgram(state, {}); });
    if (!IsBrief())
        add("without graphics", [](benchmark::State& state) {
            RunProgram(state, {"-testAUTO", "SE", "-testAUTO", "CE"});
        });
    add("with pictures", [](benchmark::State& state) { Story().Measure(state); });
    return RunBenchmarks(argc, argv);
}
