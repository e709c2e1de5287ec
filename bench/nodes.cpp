// What the tree of nodes costs in a frame, without the drawing itself: ten times as many nodes should cost at
// most twelve times as much, and a hidden panel nothing.

#include "Require.h"
#include "core/App.h"
#include "render/Gfx.h"
#include "scene/Model.h"
#include "scene/Stage.h"

#include <benchmark/benchmark.h>

namespace {
std::shared_ptr<const MODEL_DESCRIPTOR> MakePicture()
{
    auto model = std::make_shared<MODEL_DESCRIPTOR>();
    SPRITE_DESCRIPTOR& sprite = model->sprites.emplace_back();
    sprite.texture = "picture.png";
    sprite.w = sprite.h = 20;
    return model;
}

// A panel of models, ten in a group, all of them on the screen.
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

// One more frame, to see that it brings so many sprites to the renderer.
void RequireSprites(benchmark::State& state, std::int64_t count)
{
    struct Last : IDrawable {
        void Draw() override {}
    } last;
    Gfx::Instance().DrawScene();
    Require(state, Gfx::Instance().QueueDraw(&last) == count, "another number of sprites was drawn");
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

// The yardstick of the hidden panel is a scene without any.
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
BENCHMARK(EmptyScene);
BENCHMARK(HiddenPanel);
} // namespace

int main(int argc, char** argv)
{
    App::SetGraphics(false);
    Gfx::Instance().Initialize(1280, 720, true, 32, false, false);
    Stage::Instance();
    benchmark::Initialize(&argc, argv);
    benchmark::RunSpecifiedBenchmarks();
    benchmark::Shutdown();
}
