// Measures the time that the scene tree takes in a frame, without the drawing itself. Ten times as many nodes
// should take at most twelve times as long, and a hidden panel no time at all.

#include "Require.h"
#include "core/App.h"
#include "render/Gfx.h"
#include "scene/Model.h"
#include "scene/Stage.h"

#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <vector>

namespace {
std::shared_ptr<const MODEL_DESCRIPTOR> MakePicture()
{
    auto model = std::make_shared<MODEL_DESCRIPTOR>();
    SPRITE_DESCRIPTOR& sprite = model->sprites.emplace_back();
    sprite.texture = "picture.png";
    sprite.w = sprite.h = 20;
    return model;
}

// Returns a panel with groups of ten models, all of them on the screen.
TransformNode* MakePanel(int nodes)
{
    static const std::shared_ptr<const MODEL_DESCRIPTOR> picture = MakePicture();
    Model* panel = Model::Create(nullptr);
    Model* group = panel;
    for (int i = 1; i < nodes; ++i) {
        Model* model = Model::Create(i % 10 == 1 ? panel : group);
        if (i % 10 == 1)
            group = model;
        model->SetModel(picture);
        model->SetPosition({static_cast<float>(i % 100), static_cast<float>(i / 100)});
    }
    return panel;
}

void DrawFrame()
{
    Gfx::Instance().DrawScene();
    Gfx::Instance().FlushQueue();
}

// Draws one more frame, and checks that the scene tree passes `count` sprites to the renderer.
void RequireSprites(benchmark::State& state, std::int64_t count)
{
    struct Last : IDrawable {
        void Draw() override {}
    } last;
    Gfx::Instance().DrawScene();
    Require(state, Gfx::Instance().QueueDraw(&last) == count, "the wrong number of sprites was drawn");
    Gfx::Instance().FlushQueue();
}

void StandingNodes(benchmark::State& state)
{
    TransformNode* panel = MakePanel(static_cast<int>(state.range(0)));
    for (auto _ : state)
        DrawFrame();
    RequireSprites(state, state.range(0) - 1);
    panel->Release();
}

void MovingNodes(benchmark::State& state)
{
    TransformNode* panel = MakePanel(static_cast<int>(state.range(0)));
    float x = 0;
    for (auto _ : state) {
        panel->SetPosition({x = 1 - x, 0.0f});
        DrawFrame();
    }
    RequireSprites(state, state.range(0) - 1);
    panel->Release();
}

// Returns the seconds that a frame takes while the panel is visible and moves. Doesn't count the first
// frames, because they fill the caches.
double TimeMovingFrame(TransformNode& panel, int frames)
{
    constexpr int WARMING = 3;
    std::chrono::steady_clock::time_point start;
    panel.SetVisible(true);
    for (int frame = -WARMING; frame < frames; ++frame) {
        if (frame == 0)
            start = std::chrono::steady_clock::now();
        panel.SetPosition({1 - panel.GetPosition().x, 0.0f});
        DrawFrame();
    }
    panel.SetVisible(false);
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count() / frames;
}

// Compares a moving panel of 10,000 nodes with one of 1,000. Measures the two panels in turn, within
// milliseconds, because the speed of a shared machine can change by half from one second to the next. The
// counter "factor" is the median of the ratios.
void TenTimesTheMovingNodes(benchmark::State& state)
{
    TransformNode* few = MakePanel(1000);
    TransformNode* many = MakePanel(10000);
    many->SetVisible(false);
    std::vector<double> factors;
    for (auto _ : state) {
        const double yardstick = TimeMovingFrame(*few, 100);
        factors.push_back(TimeMovingFrame(*many, 10) / yardstick);
    }
    std::ranges::sort(factors);
    state.counters["factor"] = factors[factors.size() / 2];
    many->SetVisible(true);
    RequireSprites(state, 9999);
    few->Release();
    many->Release();
}

// For comparison with HiddenPanel.
void EmptyScene(benchmark::State& state)
{
    for (auto _ : state)
        DrawFrame();
}

void HiddenPanel(benchmark::State& state)
{
    TransformNode* panel = MakePanel(10000);
    panel->SetVisible(false);
    for (auto _ : state)
        DrawFrame();
    RequireSprites(state, 0);
    panel->Release();
}

BENCHMARK(StandingNodes)->Arg(1000)->Arg(10000)->Unit(benchmark::kMicrosecond);
BENCHMARK(MovingNodes)->Arg(1000)->Arg(10000)->Unit(benchmark::kMicrosecond);
BENCHMARK(TenTimesTheMovingNodes)->Iterations(GetRepetitions(101))->Unit(benchmark::kMillisecond);
BENCHMARK(EmptyScene);
BENCHMARK(HiddenPanel);
} // namespace

int main(int argc, char** argv)
{
    App::SetGraphics(false);
    Gfx::Instance().Initialize(1280, 720, true, 32, false, false);
    Stage::Instance();
    return RunBenchmarks(argc, argv);
}
