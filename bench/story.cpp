// Lets the whole game play itself. Without graphics, this may take at most 60 times the processor time that
// the program needs only to start and end. With pictures and sound, the game must use less than 500 MB. Its
// main thread may use at most 1/60 s of processor time for each frame, even for the frame in which a close-up
// or a letter opens. This limit doesn't apply while a fade or a loading screen covers the scene.
//
// The printed table lists the 20 longest frames. It also shows how long each of them takes until its picture
// is drawn, and how long a frame at rest takes in the same place. These times have no limit: without a
// graphics card, they mainly measure the software renderer.
#include "Compare.h"
#include "SelfPlay.h"
#include "platform/System.h"
#include "support/TempFolder.h"

#include <benchmark/benchmark.h>
#include <epoxy/gl.h>
#include <sys/resource.h>

#include <filesystem>
#include <map>
#include <span>

namespace {
// Returns the processor time of all child processes that have ended, in seconds.
double GetChildSeconds()
{
    rusage usage;
    getrusage(RUSAGE_CHILDREN, &usage);
    return static_cast<double>(usage.ru_utime.tv_sec + usage.ru_stime.tv_sec) +
           static_cast<double>(usage.ru_utime.tv_usec + usage.ru_stime.tv_usec) / 1e6;
}

// Runs the program without graphics, and returns its processor time in seconds. Below 0 if the program
// reports failures, or writes no report.
double TimeProgram(const std::vector<std::string>& switches)
{
    const std::filesystem::path folder = std::filesystem::canonical("/proc/self/exe").parent_path();
    std::vector<std::string> command = {folder / "game", "-Without", "Graphics"};
    command.insert(command.end(), switches.begin(), switches.end());
    const TempFolder home;
    setenv("XDG_DATA_HOME", home.Path("").c_str(), 1);
    std::filesystem::remove(folder / "TestReport.xml");
    const double before = GetChildSeconds();
    System::Run(command);
    std::string report;
    std::getline(std::ifstream(folder / "TestReport.xml"), report, '\0');
    return report.find("failures=\"0\"") != std::string::npos ? GetChildSeconds() - before : -1;
}

void WithoutGraphics(benchmark::State& state)
{
    // With sanitizers, the whole story would take too long.
    std::vector<std::string> switches;
    if (CHECKS_RATIOS)
        switches = {"-testAUTO", "SE", "-testAUTO", "CE"};
    const auto time = [&](const std::vector<std::string>& command) {
        const double seconds = TimeProgram(command);
        Require(state, seconds >= 0,
                "the game reports failures, or has written no report: see TestReport.xml");
        return seconds;
    };
    CompareSeconds(
        state, 60, [&] { return time(switches); }, [&] { return time({}); });
}

class Story : public SelfPlay
{
public:
    Story() : SelfPlay(1280, 720) {}

    void Measure(benchmark::State& state)
    {
        for ([[maybe_unused]] auto _ : state) {
            if (!Require(state, Play(), "the game didn't reach its end, or had no sound"))
                return;
        }
        if (!Require(state, !m_frames.empty(), "no frame was measured"))
            return;
        FindRestAndSort();
        std::printf("%8s %8s %8s\n", "own ms", "total ms", "rest ms");
        for (const Frame& frame : std::span(m_frames).first(std::min<std::size_t>(m_frames.size(), 20)))
            std::printf("%8.1f %8.1f %8.1f  %s%s\n", frame.ownSeconds * 1000, frame.seconds * 1000,
                        frame.restSeconds * 1000, frame.place.c_str(), frame.opens ? " opens" : "");
        std::printf("%8.0f MB at most\n", m_mostMegabytes);
        state.counters["longest own ms"] = m_frames.front().ownSeconds * 1000;
        RequireLimit(
            state, m_mostMegabytes < MOST_MEGABYTES,
            FormatString("the game used %.0f MB, but may use only %.0f MB", m_mostMegabytes, MOST_MEGABYTES));
        RequireLimit(state, m_frames.front().ownSeconds <= 1. / 60, "some frames take longer than 1/60 s");
    }

private:
    struct Frame {
        std::string place;
        // The time until the picture is drawn.
        double seconds;
        // The processor time of the game's main thread.
        double ownSeconds;
        // True if the place opened in this frame.
        bool opens;
        // How long a frame at rest takes in that place.
        double restSeconds = 0;
    };

    static bool IsCovered() { return Find("Fader") || Find("Loading"); }

    static std::string GetScreen()
    {
        return CurrentLevel() ? GetPlace() : FindPanel("MainMenu") ? "the menu" : "no level " + GetFilm();
    }

    // Waits a little in each of the first frames of a place, as a player does before acting. The thread that
    // decodes pictures in advance needs this time.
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
            // Wait until the picture is drawn. Without a screen, the game itself doesn't wait for it.
            glFinish();
        });
        const std::string place = GetScreen();
        if (place != before)
            m_framesToLook = 30;
        if (!wasCovered && !IsCovered())
            m_frames.push_back({place, seconds, ownSeconds, place != before});
        m_mostMegabytes = std::max(m_mostMegabytes, GetMegabytes());
    }

    // Sets `restSeconds` of each frame, and sorts the frames by `ownSeconds`, the longest first.
    void FindRestAndSort()
    {
        std::map<std::string, std::vector<double>> places;
        for (const Frame& frame : m_frames)
            places[frame.place].push_back(frame.seconds);
        for (auto& [place, seconds] : places)
            std::ranges::sort(seconds);
        // Nothing special happens in most frames of a place, so the median is the time of a frame at rest.
        for (Frame& frame : m_frames) {
            const std::vector<double>& seconds = places[frame.place];
            frame.restSeconds = seconds[(seconds.size() - 1) / 2];
        }
        std::ranges::sort(m_frames, std::greater(), &Frame::ownSeconds);
    }

    // All measured frames, except those of fades and loading screens.
    std::vector<Frame> m_frames;
    int m_framesToLook = 0;
    double m_mostMegabytes = 0;
};
} // namespace

int main(int argc, char** argv)
{
    const auto add = [](const char* name, auto run) {
        return benchmark::RegisterBenchmark(name, run)->Unit(benchmark::kSecond)->Iterations(1);
    };
    add("without graphics", WithoutGraphics)->UseManualTime();
    add("with pictures", [](benchmark::State& state) { Story().Measure(state); })->UseRealTime();
    return RunBenchmarks(argc, argv);
}
