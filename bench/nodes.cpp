// Checks the time that the scene tree takes in a frame, without the drawing itself. A panel of 10,000 nodes
// may take at most 1.5 times as long as ten panels of 1,000 nodes, which are drawn one after the other. While
// the panel is hidden, a hundred frames may take at most as long as one frame in which it is visible.

#include "Compare.h"
#include "core/App.h"
#include "render/Gfx.h"
#include "scene/Model.h"
#include "scene/Stage.h"

#include <benchmark/benchmark.h>

#include <algorithm>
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

// Draws one frame in which the panel is visible.
bool DrawPanel(TransformNode& panel, bool moves)
{
    panel.SetVisible(true);
    if (moves)
        panel.SetPosition({1 - panel.GetPosition().x, 0.0f});
    DrawFrame();
    panel.SetVisible(false);
    return true;
}

void LargePanel(benchmark::State& state, bool moves)
{
    TransformNode* large = MakePanel(10000);
    large->SetVisible(false);
    std::vector<TransformNode*> small(10);
    for (TransformNode*& panel : small) {
        panel = MakePanel(1000);
        panel->SetVisible(false);
    }
    const auto drawSmall = [&] {
        return std::ranges::all_of(small, [&](TransformNode* panel) { return DrawPanel(*panel, moves); });
    };
    Compare(
        state, 1.5, [&] { return DrawPanel(*large, moves); }, drawSmall);
    large->SetVisible(true);
    RequireSprites(state, 9999);
    large->Release();
    for (TransformNode* panel : small)
        panel->Release();
}

void HiddenPanel(benchmark::State& state)
{
    TransformNode* panel = MakePanel(10000);
    panel->SetVisible(false);
    const auto drawHidden = [] {
        for (int frame = 0; frame < 100; ++frame)
            DrawFrame();
        return true;
    };
    Compare(state, 1, drawHidden, [&] { return DrawPanel(*panel, false); });
    RequireSprites(state, 0);
    panel->Release();
}

BENCHMARK_CAPTURE(LargePanel, standing, false)
    ->Iterations(ROUNDS)
    ->UseManualTime()
    ->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(LargePanel, moving, true)
    ->Iterations(ROUNDS)
    ->UseManualTime()
    ->Unit(benchmark::kMicrosecond);
BENCHMARK(HiddenPanel)->Iterations(ROUNDS)->UseManualTime()->Unit(benchmark::kMicrosecond);
} // namespace

int main(int argc, char** argv)
{
    App::SetGraphics(false);
    Gfx::Instance().Initialize(1280, 720, true, 32, false, false);
    Stage::Instance();
    return RunBenchmarks(argc, argv);
}
