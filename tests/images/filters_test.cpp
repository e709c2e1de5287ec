#include "render/Gfx.h"
#include "render/images/ImageDecoders.h"
#include "render/images/Pixel.h"
#include "render/images/PngWriter.h"
#include "render/images/SquareFilter.h"
#include "render/images/TexturePixels.h"
#include "render/images/gFilter.h"
#include "support/GameTest.h"

using testing::Each;
using testing::ElementsAre;

namespace {
TEST(Pixels, MixChannels)
{
    EXPECT_EQ(LerpChannel(200, 100, 0.25f), 125);
    EXPECT_EQ(LerpChannel(200, 100, 3), 255);
    EXPECT_EQ(PackPixel(0x112, 0x34, 0x56, 0x78), 0x12345678u);
}

TEST(Blur, SpreadsColorsEvenly)
{
    std::vector<std::uint32_t> pixels(64 * 32, 0x00406080);
    gFilter(0).Blur(pixels.data(), 64, 32);
    EXPECT_THAT(pixels, Each(0xFF406080)) << "strength 0 must only make the picture opaque";
    gFilter(3).Blur(pixels.data(), 64, 32);
    EXPECT_THAT(pixels, Each(0xFF406080)) << "a uniform colour must stay unchanged up to the edges";

    std::ranges::fill(pixels, 0xFF000000);
    pixels[16 * 64 + 32] = 0xFFFFFFFF;
    gFilter(2).Blur(pixels.data(), 64, 32);
    const auto red = [&](int x, int y) { return GetRed(pixels[static_cast<std::size_t>(y * 64 + x)]); };
    EXPECT_GT(red(32, 16), red(34, 16));
    EXPECT_GT(red(32, 16), red(32, 18));
    EXPECT_GT(red(31, 15), 0);
    EXPECT_EQ(red(2, 2), 0);
}

TEST(SquareFilter, TakesTheMeanOfTheSourcePixels)
{
    const std::uint32_t source[] = {0xFF000000, 0xFF640000, 0xFFC80000, 0x00000000};
    std::uint32_t half[2] = {};
    SquareFilter(source, half, {0, 0, 4, 1}, {0, 0, 2, 1}, {4, 1}, {2, 1});
    EXPECT_THAT(half, ElementsAre(0xFF320000, 0x7F640000));
    std::uint32_t doubled[8] = {};
    SquareFilter(source, doubled, {0, 0, 4, 1}, {0, 0, 8, 1}, {4, 1}, {8, 1});
    EXPECT_EQ(doubled[2], 0xFF640000);
    EXPECT_EQ(doubled[3], 0xFF640000);
    // Pixels outside the two pictures must be neither read nor written.
    SquareFilter(source, half, {-4, -4, 8, 8}, {-1, -1, 9, 9}, {4, 1}, {2, 1});
}

class Textures : public GameTest
{
protected:
    // Creates a texture in which pixel (x, y) has red x and green y.
    static int MakeTexture(int width, int height)
    {
        const int texture = Gfx::Instance().CreateTexture(width, height);
        TexturePixels view(texture);
        for (int y = 0; y < height; ++y) {
            for (int x = 0; x < width; ++x)
                view.SetPixel(PackPixel(200, x, y, 0), x, y);
        }
        return texture;
    }
};

TEST_F(Textures, CanBeReadAndPaintedWithinAFrame)
{
    StartWithPictures(64, 64);
    const int texture = MakeTexture(64, 32);
    TexturePixels view(texture);
    EXPECT_EQ(view.GetPixel(64, 0), 0u);
    EXPECT_EQ(view.GetPixel(0, -1), 0u);
    view.SetPixel(1, 64, 0);
    view.SetPixel(1, 0, 32);
    EXPECT_EQ(GetGreen(view.GetPixel(0, 1)), 1);

    view.SetOffset(20, 4);
    view.SetFrame(true, false, 10, 10);
    EXPECT_EQ(GetRed(view.GetPixel(0, 0)), 29);
    EXPECT_EQ(GetGreen(view.GetPixel(0, 0)), 4);
    EXPECT_EQ(view.GetPixel(10, 0), 0u);

    std::vector<std::uint32_t> pixels(64 * 32, 0xFF0000FF);
    TexturePixels target;
    target.Lock(texture, pixels.data());
    target.Blend(view, 2, 3);
    EXPECT_EQ(pixels[0], 0xFF0000FF);
    EXPECT_EQ(GetRed(pixels[3 * 64 + 2]), 29 * 200 / 255);
    EXPECT_NEAR(GetBlue(pixels[3 * 64 + 2]), 55, 1);
    EXPECT_EQ(GetAlpha(pixels[3 * 64 + 2]), 255);
}

TEST_F(Textures, AreWrittenAsPng)
{
    StartWithPictures(64, 64);
    const int texture = MakeTexture(5, 3);
    const std::string path = TempPath("texture.png");
    const auto read = [&] {
        const std::string bytes = ReadFile(path);
        DecodedImage image;
        EXPECT_TRUE(DecodePng({reinterpret_cast<const std::uint8_t*>(bytes.data()), bytes.size()}, image));
        return image;
    };
    for (const auto& [depth, pixel] : {std::pair(8, 0xFFC8C8C8), {24, 0xFF040200}, {32, 0xC8040200}}) {
        EXPECT_TRUE(SaveTexturePng(texture, path, depth));
        const DecodedImage image = read();
        ASSERT_EQ(image.width, 5);
        ASSERT_EQ(image.height, 3);
        EXPECT_EQ(image.pixels[2 * 5 + 4], pixel) << depth;
    }
    EXPECT_FALSE(SaveTexturePng(texture, path, 16));
    EXPECT_FALSE(SaveTexturePng(-1, path, 32));
    EXPECT_FALSE(SaveTexturePng(texture, TempPath("missing/texture.png"), 32));
    EXPECT_FALSE(SaveTexturePng(texture, "/dev/full", 32));

    // CreateTextureFromBackBuffer must copy the frame that the player sees.
    Gfx::Instance().SetClearColor(0xFF102030);
    RunFrames(2);
    int width = 0;
    int height = 0;
    const int frame = CreateTextureFromBackBuffer(width, height);
    EXPECT_EQ(width, 64);
    EXPECT_EQ(height, 64);
    EXPECT_EQ(TexturePixels(frame).GetPixel(10, 50), 0xFF102030);
}
} // namespace
