// Measures a film of the story. Compares the time to convert a frame and upload it to its texture with the
// time that libtheora needs to decode a frame. Also measures how much processor time it takes to play the
// film with music, in total and on the main thread.

#include "Require.h"
#include "Usage.h"
#include "audio/MusicManager.h"
#include "render/Gfx.h"
#include "support/GameTest.h"
#include "support/Paths.h"
#include "video/gfxVideo.h"

#include <benchmark/benchmark.h>

#include <chrono>
#include <ctime>
#include <thread>
#include <utility>

namespace {
const std::string FILM = GameRoot("/data/gate/made/films/Main_Gate_Start1.ogv");

// The engine with an invisible window.
class Engine : public GameTest
{
public:
    Engine() { StartWithPictures(1280, 720); }
    void TestBody() override {}
};
Engine& GetEngine()
{
    static Engine engine;
    return engine;
}

// Reads the next frame. After the last frame, starts again with the first.
bool ReadFrame(TheoraReader& film)
{
    bool rewound = false;
    for (;;) {
        const TheoraReader::Result result = film.ReadFrame();
        if (result == TheoraReader::Result::Frame)
            return true;
        // At the film's end, rewind, but only once. After any other result, the reader has skipped a packet,
        // such as a header at the start of the film, so read the next one.
        if (result == TheoraReader::Result::End && (std::exchange(rewound, true) || !film.Rewind()))
            return false;
    }
}

void DecodeFrame(benchmark::State& state)
{
    TheoraReader film;
    if (!Require(state, film.Open(FILM), "the film can't be opened"))
        return;
    for (auto _ : state)
        if (!Require(state, ReadFrame(film), "no frame can be decoded"))
            break;
}

void BringFrameToTexture(benchmark::State& state)
{
    GetEngine();
    Gfx& gfx = Gfx::Instance();
    TheoraReader film;
    if (!Require(state, film.Open(FILM), "the film can't be opened"))
        return;
    const int texture = gfx.CreateTexture(film.GetWidth(), film.GetHeight());
    for (auto _ : state) {
        state.PauseTiming();
        const bool hasFrame = ReadFrame(film);
        state.ResumeTiming();
        int pitch = 0;
        std::uint32_t* pixels = gfx.LockTexture(texture, pitch);
        if (!Require(state, hasFrame && pixels, "no frame can be decoded, or the texture can't be locked"))
            break;
        film.Convert(pixels, static_cast<std::size_t>(pitch), film.GetWidth(), film.GetHeight());
        gfx.UnlockTexture(texture);
    }
    gfx.ReleaseTexture(texture);
}

// Draws 60 frames a second, in real time. With the argument 1, also plays a film and music. With 0, only
// draws the frames, for comparison.
void PlayFilmWithMusic(benchmark::State& state)
{
    GetEngine();
    Gfx& gfx = Gfx::Instance();
    MusicManager& music = MusicManager::Instance();
    gfxVideo film;
    const bool plays = state.range(0) != 0;
    if (plays) {
        music.AddMusic("song", {TestData("/sound/tone.ogg"), 1, true});
        music.Start();
        music.Play("song", false);
        if (!Require(state, film.Open(FILM, 1280, 720, true), "the film can't be opened"))
            return;
    }
    constexpr double FRAME = 1.0 / 60;
    int texture = -1;
    int shown = 0;
    double mainThread = 0;
    const double processor = GetSeconds(CLOCK_PROCESS_CPUTIME_ID);
    const double start = GetSeconds(CLOCK_MONOTONIC);
    for (auto _ : state) {
        const double frameStart = GetSeconds(CLOCK_MONOTONIC);
        const double before = GetSeconds(CLOCK_THREAD_CPUTIME_ID);
        if (film.Update(static_cast<float>(FRAME)) && film.IsFrameDue()) {
            texture = film.SwapFrame(texture);
            ++shown;
        }
        gfx.Render();
        mainThread += GetSeconds(CLOCK_THREAD_CPUTIME_ID) - before;
        const double rest = FRAME - (GetSeconds(CLOCK_MONOTONIC) - frameStart);
        std::this_thread::sleep_for(std::chrono::duration<double>(rest));
    }
    Require(state, !plays || shown > state.iterations() / 10, "the film showed too few frames");
    state.counters["cores"] =
        (GetSeconds(CLOCK_PROCESS_CPUTIME_ID) - processor) / (GetSeconds(CLOCK_MONOTONIC) - start);
    state.counters["main_ms"] = benchmark::Counter(mainThread * 1000, benchmark::Counter::kAvgIterations);
    gfx.ReleaseTexture(texture);
}

BENCHMARK(DecodeFrame)->Unit(benchmark::kMillisecond);
BENCHMARK(BringFrameToTexture)->Unit(benchmark::kMillisecond);
BENCHMARK(PlayFilmWithMusic)->ArgName("film")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond)->Iterations(300);
} // namespace

int main(int argc, char** argv)
{
    return RunBenchmarks(argc, argv);
}
