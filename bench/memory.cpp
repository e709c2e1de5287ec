// Checks that the game's memory doesn't grow from chapter to chapter. The memory is measured at each
// chapter's loading screen, which always shows the same things, and compared with that of the first chapter.
#include "Require.h"
#include "SelfPlay.h"

#include <benchmark/benchmark.h>

#include <optional>
#include <utility>

namespace {
// The limit for the growth during the whole game, in megabytes. Some memory may remain in use: the
// descriptions of the chapters, shaders compiled by the driver, and gaps in the heap that are too small to be
// returned to the system.
constexpr double MOST_GROWTH = 40;

class Chapters : public SelfPlay
{
public:
    // Uses a small window: without a graphics card, drawing would take longer than everything else.
    Chapters() : SelfPlay(160, 90) {}

    void Measure(benchmark::State& state)
    {
        for ([[maybe_unused]] auto _ : state) {
            if (!Require(state, Play() && std::ssize(m_chapters) >= GetRepetitions(5),
                         "the game didn't play all chapters, or had no sound"))
                return;
        }
        for (const auto& [chapter, megabytes] : m_chapters) {
            std::printf("%6.0f MB at the loading screen of %s\n", megabytes, chapter.c_str());
            RequireLimit(state, megabytes < m_chapters.front().second + MOST_GROWTH,
                         "the game uses more memory from chapter to chapter");
        }
    }

private:
    void Step() override
    {
        SelfPlay::Step();
        // Keep the lowest value, because the previous scene is only freed after some frames.
        if (Find("Loading"))
            m_atLoading = std::min(m_atLoading.value_or(GetMegabytes()), GetMegabytes());
        else if (m_atLoading && CurrentLevel())
            m_chapters.emplace_back(CurrentLevel()->GetChapter(), *std::exchange(m_atLoading, std::nullopt));
    }

    std::optional<double> m_atLoading;
    std::vector<std::pair<std::string, double>> m_chapters;
};

void FromChapterToChapter(benchmark::State& state)
{
    // Use no threads for drawing. Without a graphics card, such threads would keep a random number of freed
    // textures in memory.
    setenv("LP_NUM_THREADS", "0", 1);
    Chapters().Measure(state);
}
BENCHMARK(FromChapterToChapter)->Unit(benchmark::kSecond)->Iterations(1);
} // namespace

int main(int argc, char** argv)
{
    return RunBenchmarks(argc, argv);
}
