// Checks that ./play reaches the first logo in under a second if the game is already built. This time
// includes the checks of the installed packages and of the build. Compare it with the time of the program
// alone. If there is no display, the game's window is invisible.
#include "Require.h"
#include "Usage.h"
#include "platform/System.h"
#include "support/Paths.h"
#include "support/TempFolder.h"

#include <benchmark/benchmark.h>
#include <spawn.h>
#include <sys/wait.h>

#include <csignal>

namespace {
constexpr double MOST_SECONDS = 1;

// Returns the seconds from the program's start until the log mentions the logo's picture, which is about when
// the logo appears. Below 0 if the log never mentions it.
double TimeToLogo(std::string program)
{
    const TempFolder home;
    setenv("XDG_DATA_HOME", home.Path("").c_str(), 1);
    const std::string log = "Quorlin/Dusk Hollow - Silent Wards/Dusk Hollow - Silent Wards_log.txt";
    char* const arguments[] = {program.data(), nullptr};

    const double start = GetSeconds(CLOCK_MONOTONIC);
    pid_t child = 0;
    if (posix_spawn(&child, arguments[0], nullptr, nullptr, arguments, environ) != 0)
        return -1;
    double seconds = -1;
    for (int look = 0; look < 5000 && seconds < 0; ++look) {
        System::Sleep(2);
        if (home.Read(log).find("data/img/logo/") != std::string::npos)
            seconds = GetSeconds(CLOCK_MONOTONIC) - start;
    }
    kill(child, SIGTERM);
    waitpid(child, nullptr, 0);
    return seconds;
}

void Start(benchmark::State& state, const char* program)
{
    double sum = 0;
    for ([[maybe_unused]] auto _ : state) {
        const double seconds = TimeToLogo(GameRoot(program));
        if (!Require(state, seconds >= 0, "the log never mentions the logo"))
            return;
        state.SetIterationTime(seconds);
        sum += seconds;
    }
    const double mean = sum / static_cast<double>(state.iterations());
    RequireLimit(state, mean < MOST_SECONDS,
                 ("the logo appears too late: after " + std::to_string(mean) + " s").c_str());
}
} // namespace

int main(int argc, char** argv)
{
    UseSilentSoundCard();
    if (!std::getenv("DISPLAY") && !std::getenv("WAYLAND_DISPLAY"))
        setenv("SDL_VIDEODRIVER", "offscreen", 0);

    // The first start builds the game, so don't measure it.
    const TempFolder home;
    setenv("XDG_DATA_HOME", home.Path("").c_str(), 1);
    if (System::Run({GameRoot("/play"), "-Without", "Graphics"}) != 0)
        return 1;

    for (const auto& [name, program] :
         {std::pair("the program alone", "/build/play/game"), {"./play", "/play"}})
        benchmark::RegisterBenchmark(name, Start, program)
            ->UseManualTime()
            ->Unit(benchmark::kMillisecond)
            ->Iterations(GetRepetitions(10));
    return RunBenchmarks(argc, argv);
}
