// The memory doesn't grow from chapter to chapter. It is read at each loading screen, which is the same place
// for all; the yardstick is the first.
#include "Require.h"
#include "SelfPlay.h"

#include <benchmark/benchmark.h>

#include <optional>
#include <utility>

namespace {
// Megabytes, in the whole game. What stays is the chapters' descriptions, the code that the driver compiles,
// and gaps between small things that are too small to go back.
constexpr double MOST_GROWTH = 40;

class Chapters : public SelfPlay
{
public:
    // Small, since drawing without a graphics card would outweigh all else.
    Chapters() : SelfPlay(160, 90) {}

    void Measure(benchmark::State& state)
    {
        for ([[maybe_unused]] auto _ : state) {
            if (!Require(state, Play() && std::ssize(m_chapters) >= Rounds(5), "it didn't get to the end"))
                return;
        }
        for (const auto& [chapter, megabytes] : m_chapters) {
            std::printf("%6.0f MB before %s\n", megabytes, chapter.c_str());
            RequireLimit(state, megabytes < m_chapters.front().second + MOST_GROWTH, "it grows");
        }
    }

private:
    void Step() override
    {
        SelfPlay::Step();
        // The least, since what was shown before takes some frames to go.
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
    // Threads that draw in place of a graphics card keep some freed textures, as chance has it.
    setenv("LP_NUM_THREADS", "0", 1);
    Chapters().Measure(state);
}
BENCHMARK(FromChapterToChapter)->Unit(benchmark::kSecond)->Iterations(1);
} // namespace

int main(int argc, char** argv)
{
    return RunBenchmarks(argc, argv);
}
