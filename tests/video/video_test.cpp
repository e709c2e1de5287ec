// The films in tests/data/video were made with ffmpeg. "steps" has 20 frames of 1/25 s, each 10 steps
// brighter than the one before (geq=lum='30+10*N'). "sides" is red at the upper left and blue at the lower
// right. Its three files store one colour for each pixel (444), for two pixels (422) or for four pixels
// (420).
#include "video/gfxVideo.h"

#include "render/Gfx.h"
#include "render/images/Pixel.h"
#include "support/GameTest.h"
#include "support/Paths.h"
#include "video/YuvConverter.h"

#include <chrono>
#include <cmath>
#include <fstream>
#include <thread>

namespace {
std::string Film(const std::string& name)
{
    return TestData("/video/" + name);
}

// Calculates a colour with the formula of the film format.
std::uint32_t GetExpected(int luma, int blue, int red)
{
    const auto cut = [](double value) { return static_cast<int>(value); };
    const double b = (blue - 128) / 224.0;
    const double r = (red - 128) / 224.0;
    const int light = cut((luma - 16) * 256.0 / 219);
    const auto clamp = [](int value) { return std::clamp(value, 0, 255); };
    return PackPixel(
        255, clamp(light + cut(512 * 0.701 * r)),
        clamp(light - cut(512 * 0.114 * 0.886 * b / 0.587) - cut(512 * 0.299 * 0.701 * r / 0.587)),
        clamp(light + cut(512 * 0.886 * b)));
}

TEST(YuvConverter, ConvertsEveryColor)
{
    // Convert a row of rising brightness, for many colour differences. The row's width of 254 isn't a
    // multiple of the converter's block size.
    std::vector<std::uint8_t> luma(256);
    for (std::size_t i = 0; i < luma.size(); ++i)
        luma[i] = static_cast<std::uint8_t>(i);
    std::vector<std::uint32_t> pixels(luma.size());
    for (int blue = 0; blue < 256; blue += 3) {
        for (int red = 0; red < 256; red += 5) {
            const std::vector<std::uint8_t> blues(128, static_cast<std::uint8_t>(blue));
            const std::vector<std::uint8_t> reds(128, static_cast<std::uint8_t>(red));
            const YuvFrame frame = {luma.data(), blues.data(), reds.data(), 0, 0, 1, 0, true, true};
            ConvertYuv(frame, pixels.data(), 0, 254, 1);
            for (int i = 0; i < 254; ++i)
                ASSERT_EQ(pixels[static_cast<std::size_t>(i)], GetExpected(i + 1, blue, red))
                    << i + 1 << " " << blue << " " << red;
        }
    }
}

TEST(TheoraReader, ShowsColoursAtTheRightPositions)
{
    for (const char* name : {"sides420.ogv", "sides422.ogv", "sides444.ogv"}) {
        TheoraReader reader;
        ASSERT_TRUE(reader.Open(Film(name)));
        ASSERT_EQ(reader.GetWidth(), 60);
        ASSERT_EQ(reader.GetHeight(), 40);
        ASSERT_EQ(reader.ReadFrame(), TheoraReader::Result::Frame);
        std::vector<std::uint32_t> pixels(64 * 40);
        reader.Convert(pixels.data(), 64 * 4, 60, 40);
        const auto at = [&](std::size_t x, std::size_t y) { return pixels[y * 64 + x]; };
        for (const std::size_t x : {2u, 25u}) {
            EXPECT_GT(GetRed(at(x, 5)), 240) << name;
            EXPECT_LT(GetBlue(at(x, 5)), 15) << name;
        }
        for (const std::size_t x : {35u, 58u}) {
            EXPECT_LT(GetRed(at(x, 35)), 15) << name;
            EXPECT_GT(GetBlue(at(x, 35)), 240) << name;
        }
    }
}

TEST(TheoraReader, RefusesFilesThatAreNotFilms)
{
    TheoraReader reader;
    EXPECT_FALSE(reader.Open(Film("missing.ogv")));
    // A sound is also an Ogg file, but has no pictures.
    EXPECT_TRUE(reader.Open(TestData("/sound/tone.ogg")));
    EXPECT_EQ(reader.GetWidth(), 0);
    EXPECT_EQ(reader.ReadFrame(), TheoraReader::Result::End);

    const std::string film = [] {
        std::ifstream file(Film("steps.ogv"), std::ios::binary);
        return std::string(std::istreambuf_iterator<char>(file), {});
    }();
    const std::string path = testing::TempDir() + "cut.ogv";
    for (const std::size_t size : {0u, 20u, 60u, 1000u}) {
        std::ofstream(path, std::ios::binary) << film.substr(0, size);
        EXPECT_FALSE(reader.Open(path)) << size;
    }
    // If the end of the film is missing, the frames before it can still be read.
    std::ofstream(path, std::ios::binary) << film.substr(0, film.size() - 300);
    ASSERT_TRUE(reader.Open(path));
    int frames = 0;
    while (reader.ReadFrame() != TheoraReader::Result::End)
        ++frames;
    EXPECT_LT(frames, 20);
}

class Films : public GameTest
{
protected:
    static constexpr float STEP = 0.004f;

    // Plays the film in real time, because a thread decodes it in the background. Returns the number of each
    // new frame, calculated from its brightness.
    std::vector<int> Play(gfxVideo& video, float seconds)
    {
        std::vector<int> shown;
        for (float time = 0; time < seconds; time += STEP) {
            EXPECT_TRUE(video.Update(STEP));
            if (video.IsFrameDue()) {
                m_texture = video.SwapFrame(m_texture);
                int pitch = 0;
                const std::uint32_t pixel = *Gfx::Instance().LockTexture(m_texture, pitch);
                Gfx::Instance().UnlockTexture(m_texture);
                shown.push_back(
                    static_cast<int>(std::lround((GetGreen(pixel) * 219.0 / 256 + 16 - 30) / 10)));
            }
            std::this_thread::sleep_for(std::chrono::duration<float>(STEP));
        }
        return shown;
    }

    int m_texture = -1;
};

TEST_F(Films, PlayInTimeOnAThreadOfTheirOwn)
{
    StartWithPictures(320, 240);
    gfxVideo video;
    ASSERT_TRUE(video.Open(Film("steps.ogv"), 50, 100, false));
    EXPECT_EQ(video.GetWidth(), 50);
    EXPECT_EQ(video.GetHeight(), 40);

    // The first frames appear as soon as they are decoded, and the others at their time.
    const std::vector<int> start = Play(video, 0.3f);
    EXPECT_FALSE(video.IsFastStart());
    ASSERT_GE(start.size(), 3u);
    EXPECT_EQ(start[0], 0);
    EXPECT_TRUE(std::ranges::is_sorted(start));
    EXPECT_LE(start.back(), 9);

    video.Pause();
    EXPECT_TRUE(Play(video, 0.2f).empty());
    video.Unpause();
    const std::vector<int> rest = Play(video, 1);
    EXPECT_TRUE(std::ranges::is_sorted(rest));
    EXPECT_EQ(rest.back(), 19);
    // The last frame stays visible.
    EXPECT_TRUE(Play(video, 0.1f).empty());
    EXPECT_EQ(video.GetProgress(), 1);

    Gfx::Instance().ReleaseTexture(m_texture);
}

TEST_F(Films, ShowSomethingEvenWhenTheirThreadCantKeepUp)
{
    StartWithPictures(320, 240);
    gfxVideo video;
    ASSERT_TRUE(video.Open(Film("steps.ogv"), 100, 100, true));
    ASSERT_FALSE(Play(video, 0.1f).empty());
    // Move the film's clock so far ahead that every frame is late.
    video.Advance(1000);
    const std::vector<int> late = Play(video, 0.5f);
    EXPECT_GT(late.size(), 5u);
    Gfx::Instance().ReleaseTexture(m_texture);
}

TEST_F(Films, LoopWhenTheirThreadReadsThemAgain)
{
    StartWithPictures(320, 240);
    gfxVideo video;
    ASSERT_TRUE(video.Open(Film("steps.ogv"), 100, 100, true));
    const std::vector<int> shown = Play(video, 2.5f);
    int starts = 0;
    for (std::size_t i = 1; i < shown.size(); ++i)
        starts += shown[i] < shown[i - 1];
    EXPECT_EQ(starts, 3);
    EXPECT_GT(shown.size(), 20u);
    Gfx::Instance().ReleaseTexture(m_texture);
}

TEST_F(Films, MayBeClosedAtAnyMomentWhateverTheirThreadDoes)
{
    Start();
    for (int i = 0; i < 20; ++i) {
        gfxVideo video;
        EXPECT_TRUE(video.Open(Film("steps.ogv"), 100, 100, i % 2 == 0));
        std::this_thread::sleep_for(std::chrono::milliseconds(i));
        EXPECT_TRUE(video.Update(0.02f));
        video.SwapFrame(-1);
    }
    gfxVideo missing;
    EXPECT_FALSE(missing.Open(Film("missing.ogv"), 100, 100, false));
    EXPECT_FALSE(missing.Update(1));
    gfxVideo noFilm;
    EXPECT_TRUE(noFilm.Open(TestData("/sound/tone.ogg"), 100, 100, true));
    EXPECT_FALSE(noFilm.Update(1));
}
} // namespace
