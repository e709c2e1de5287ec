// Measures how long it takes to load a picture file into a texture, compared with the time that libpng alone
// needs to decode it.

#include "Require.h"
#include "platform/Window.h"
#include "render/device/GfxDevice.h"
#include "support/PaintedPicture.h"
#include "support/TempFolder.h"

#include <benchmark/benchmark.h>
#include <png.h>

#include <cstdlib>
#include <vector>

namespace {
// Both benchmarks decode a PNG of the same size, painted into a temporary folder. PngToTexture
// goes through GfxDevice with an invisible setup, and drops the texture after each load;
// LibpngAlone reads the rows into one reused buffer, which gives the cost of decoding without the
// engine.
constexpr int WIDTH = 1280;
constexpr int HEIGHT = 720;

std::string WritePicture(const TempFolder& folder)
{
    const std::string path = folder.Path("picture.png");
    WritePaintedPng(path, WIDTH, HEIGHT);
    return path;
}

void PngToTexture(benchmark::State& state)
{
    const TempFolder folder;
    const std::string path = WritePicture(folder);
    // The window must exist before the device is initialized. As it is declared first, it is also
    // destroyed after the device.
    Window window;
    window.Connect(true);
    window.Create("bench", 64, 64, true);
    Gfx::SetWindow(&window);
    GfxDevice gfx;
    gfx.Initialize(64, 64, true, 32, false, true);
    for (auto _ : state) {
        const int texture = gfx.GetTexture(path);
        if (!Require(state, texture != -1, "the picture can't be loaded into a texture"))
            break;
        // Don't measure the frame that is drawn after the loading.
        state.PauseTiming();
        // Without the release, the next round could find the picture still loaded and measure no
        // decoding.
        gfx.ReleaseTexture(texture);
        gfx.Render();
        state.ResumeTiming();
    }
}
BENCHMARK(PngToTexture)->Unit(benchmark::kMillisecond)->MinTime(2);

void LibpngAlone(benchmark::State& state)
{
    const TempFolder folder;
    const std::string path = WritePicture(folder);
    // Holds four bytes per pixel, 3,686,400 in all. No libpng conversions are set, so the file's
    // rows must fit 1,280 * 4 = 5,120 bytes; row 719 starts at 3,681,280.
    std::vector<std::uint8_t> pixels(WIDTH * HEIGHT * 4);
    for (auto _ : state) {
        std::FILE* file = std::fopen(path.c_str(), "rb");
        if (!Require(state, file, "the picture file can't be opened"))
            break;
        // A libpng reader serves a single image, so each round needs new structures and must read
        // the header before the rows.
        png_structp png = png_create_read_struct(PNG_LIBPNG_VER_STRING, nullptr, nullptr, nullptr);
        png_infop info = png_create_info_struct(png);
        png_init_io(png, file);
        png_read_info(png, info);
        for (int y = 0; y < HEIGHT; ++y)
            png_read_row(png, pixels.data() + y * WIDTH * 4, nullptr);
        png_read_end(png, nullptr);
        png_destroy_read_struct(&png, &info, nullptr);
        // libpng doesn't close a file passed to png_init_io.
        std::fclose(file);
    }
    // The buffer starts as zeros, so 255 in its last byte shows that the bottom row arrived.
    Require(state, pixels.back() == 255, "the last pixel was not read");
}
BENCHMARK(LibpngAlone)->Unit(benchmark::kMillisecond)->MinTime(2);
} // namespace

int main(int argc, char** argv)
{
    // Must come before a window connects, since SDL reads the variable when it starts video. The 1
    // replaces a value that is already set.
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    return RunBenchmarks(argc, argv);
}
