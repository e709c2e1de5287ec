// Measures a frame in which the player rubs away a part of a large picture that covers another one. Compares
// it with the same stroke over a small cover, and with a frame without a stroke.
#include "Require.h"
#include "minigames/painting/mgHatching.h"
#include "render/Gfx.h"
#include "render/images/Pixel.h"
#include "scene/sprites/Sprite.h"
#include "support/LevelTest.h"
#include "ui/PanelManager.h"

namespace {
constexpr int BRUSH = 64;

// Uses a tiny window, and hides the covers. Otherwise, drawing would take much longer than the strokes and
// the uploads of the changed texture.
class Game : public LevelTest
{
public:
    Game()
    {
        StartWithPictures(160, 90);
        EndFirstPause();
        LoadData("data/puzzles/puzzles.xml");
    }

    void Rubbing(benchmark::State& state, int width, int height, bool strokes)
    {
        OpenCover(width, height);
        Grab("item_pencil");
        // Wait until the whole cover has been uploaded for the first time, and the copy in main memory is
        // freed.
        RunSeconds(1.5f);
        int frame = 0;
        for ([[maybe_unused]] auto _ : state) {
            // Move to and fro, row by row.
            const int x = 32 + 16 * std::abs(frame % 32 - 16);
            const int y = 48 + 16 * std::abs(frame / 32 % 12 - 6);
            MovePointer(static_cast<float>(x), strokes ? static_cast<float>(y) : 600);
            RunFrames();
            ++frame;
        }
        const int texture = FindModel("cover_dust")->GetSprite(0)->GetTexture();
        int pitch = 0;
        const bool worn = GetAlpha(Gfx::Instance().LockTexture(texture, pitch)[90 * width + 160]) < 255;
        Gfx::Instance().UnlockTexture(texture);
        Require(state, worn == strokes && !CurrentLevel()->IsWon(),
                strokes ? "the strokes haven't changed the texture, or the puzzle is solved"
                        : "the texture has changed without a stroke");
        Release();
    }

private:
    void TestBody() override {}

    // Creates a model of a single colour, with a texture of its own.
    std::string AddPicture(int width, int height, std::uint32_t color)
    {
        const std::string name = "picture" + std::to_string(++m_pictures);
        const std::vector<std::uint32_t> pixels(static_cast<std::size_t>(width * height), color);
        Gfx& gfx = Gfx::Instance();
        gfx.RegisterTextureName(gfx.CreateTextureFromPixels(pixels.data(), width, height), name);
        LoadXml(
            FormatString(R"(<Models><Model id="%s"><Sprite texture="%s" w="%i" h="%i"/></Model></Models>)",
                         name.c_str(), name.c_str(), width, height));
        return name;
    }

    void OpenCover(int width, int height)
    {
        PanelManager::Instance().CloseAllPanels(false);
        const std::string paper = AddPicture(width, height, 0xFF0000FF);
        const std::string cover = AddPicture(width, height, 0xFFFF0000);
        // Use a brush that is too soft to rub a hole into the cover: later strokes across a hole would take
        // less time.
        const std::string brush = AddPicture(BRUSH, BRUSH, 0x01FFFFFF);
        LoadXml(FormatString(R"(<Panels><Panel name="Toys_%s">
            <PanelControl name="background_note" mdl_idx="%s" hide="true"/>
            <PanelControl name="cover_dust" mdl_idx="%s" hide="true"/>
            <PanelControl name="zone_cover" mdl_idx="%s" hide="true"/>
            <PanelControl name="brush" mdl_idx="%s"/>
            <PanelControl name="item_pencil" mdl_idx="toy_tool" x="32" y="600"/></Panel></Panels>)",
                             cover.c_str(), paper.c_str(), cover.c_str(), paper.c_str(), brush.c_str()));
        OpenLevel<mgHatching>(cover, "Toys");
    }

    int m_pictures = 0;
};
} // namespace

int main(int argc, char** argv)
{
    Game game;
    const auto add = [&game](const char* name, int width, int height, bool strokes) {
        benchmark::RegisterBenchmark(
            name, [=, &game](benchmark::State& state) { game.Rubbing(state, width, height, strokes); })
            ->Unit(benchmark::kMicrosecond)
            ->Iterations(GetRepetitions(1000, 200));
    };
    add("a cover without a stroke", 320, 180, false);
    add("a stroke over 320 x 180", 320, 180, true);
    add("a stroke over 1280 x 720", 1280, 720, true);
    return RunBenchmarks(argc, argv);
}
