// Measures the time that a frame needs to move 10,000 particles and turn them into quads. Compares it with
// writing 10,000 quads without any particles.

#include "Require.h"
#include "core/Singleton.h"
#include "render/Gfx.h"
#include "scene/particles/ParticleEmitter.h"
#include "scene/particles/ParticleManager.h"
#include "scene/particles/ParticleSprite.h"
#include "support/GameTest.h"

#include <benchmark/benchmark.h>

#include <chrono>

namespace {
// Both benchmarks run their work through MeasureFrames, which times the work by hand and then
// flushes the renderer's queue, so that quads don't pile up from frame to frame. Particles first
// brings an emitter close to its limit and then updates and draws it; QuadsAlone queues the same
// number of quads directly, as the baseline.
constexpr int PARTICLES = 10000;

class Engine : public GameTest
{
public:
    Engine() { StartWithPictures(); }

private:
    // Needed to create an object of the class, because TestBody is pure virtual in googletest. The
    // fixture is used here just for its set-up.
    void TestBody() override {}
};

// Measures only the time of `work` in each frame, and not the drawing after it.
template <class Work>
void MeasureFrames(benchmark::State& state, Work work)
{
    for (auto _ : state) {
        const auto start = std::chrono::steady_clock::now();
        work();
        // The reported time comes from here because both benchmarks are registered with
        // UseManualTime.
        state.SetIterationTime(
            std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
        Gfx::Instance().FlushQueue();
    }
}

void Particles(benchmark::State& state)
{
    PARTICLE_DESCRIPTOR_PD settings;
    settings.limit = PARTICLES;
    // Asks for 15,000 particles against a limit of 10,000, so that the limit and not the emission
    // decides how many are alive.
    settings.intensity = 1.5f * PARTICLES;
    settings.lifetime = 1.0f;
    settings.mode = PARTICLE_VELOCITY_NORMAL;
    // Argument 0 leaves just the velocity; argument 1 adds the influence to the mode and sets its
    // values.
    if (state.range(0) != 0) {
        settings.mode |= PARTICLE_INFLUENCE_SQRT;
        settings.influence = 10.0f;
        settings.timeScale = 1.0f;
        settings.timeFrequency = 3.0f;
        settings.spring = 0.5f;
    }
    ParticleManager::Instance().AddDescription("all", settings);
    ParticleEmitter* emitter = ParticleManager::Instance().CreateEmitter(nullptr, "all", 640, 360);
    // Runs ahead by three lifetimes, so that the first measured frame already has its full load.
    emitter->PreRun(3);
    MeasureFrames(state, [emitter] {
        ParticleManager::Instance().Update(1.0f / 60);
        emitter->GetSystem()->Draw();
    });
    state.counters["particles"] = emitter->GetSystem()->GetCount();
    // The count must be above 9,000, or the comparison with 10,000 plain quads would mean little.
    Require(state, emitter->GetSystem()->GetCount() > PARTICLES * 9 / 10, "there were too few particles");
    // The emitter is released while its manager still exists. The run with the next argument then
    // adds "all" to a new manager.
    emitter->Release();
    ParticleManager::Destroy();
}
BENCHMARK(Particles)->ArgName("all forces")->Arg(0)->Arg(1)->UseManualTime()->Unit(benchmark::kMillisecond);

void QuadsAlone(benchmark::State& state)
{
    SpriteQuad quad;
    quad.SetRectPositions({0, 0, 2, 2});
    const SpriteVertex* last = nullptr;
    MeasureFrames(state, [&] {
        for (int i = 0; i < PARTICLES; ++i)
            last = Gfx::Instance().DrawQuad(quad);
    });
    Require(state, last, "not all quads were drawn");
}
BENCHMARK(QuadsAlone)->UseManualTime()->Unit(benchmark::kMillisecond);
} // namespace

int main(int argc, char** argv)
{
    const Engine engine;
    return RunBenchmarks(argc, argv);
}
