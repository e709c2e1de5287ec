/*
 * Checks how the renderer creates, shares, fills and releases textures, and how DDS files are
 * decoded. The tests write small pictures into a temporary folder, load them by name and read
 * single texels back through LockTexture, or draw them and read the window. A pattern that gives
 * each position its own colour shows whether a pixel came from the right place. Loading and
 * finding a texture both take a reference, so several tests count what ReleaseTexture returns.
 * Work that is spread over frames, such as reading ahead and preloading, moves on only while the
 * test calls Render.
 */
#include "PictureTest.h"

#include "core/LoaderLock.h"
#include "render/images/DdsFile.h"
#include "render/images/ImageDecoders.h"
#include "support/NoThreads.h"
#include "support/TempFolder.h"
#include "support/TestImages.h"

#include <thread>

namespace {
// Red and green hold the low bytes of x and y, and blue holds the rest of both. For 300, 200 this
// gives red 0x2C, green 0xC8 and blue 1 * 16 + 0 = 0x10. Colours are unique as long as x and y are
// below 4096, which is enough for the largest picture here.
std::uint32_t GetPattern(int x, int y)
{
    return BLACK |
           static_cast<std::uint32_t>((x & 0xFF) << 16 | (y & 0xFF) << 8 | ((x >> 8) * 16 + (y >> 8)));
}

// The string is built from a range, so zero bytes inside the file data are kept.
std::string ToText(const Bytes& bytes)
{
    return {bytes.begin(), bytes.end()};
}
} // namespace

class TextureTest : public PictureTest
{
protected:
    // Writes a picture file of this size.
    std::string WritePicture(const std::string& name, int width, int height)
    {
        std::vector<std::uint32_t> pixels;
        for (int y = 0; y < height; ++y)
            for (int x = 0; x < width; ++x)
                pixels.push_back(GetPattern(x, y));
        // The data is always DDS, whatever the extension of the name is. DDS keeps the pixels
        // exactly, so tests can compare colours without a tolerance.
        return m_folder.Write(name, ToText(EncodeDds(pixels.data(), width, height)));
    }
    // Reads one texel and leaves the reference count alone. If the texture can't be locked, it
    // returns 0xDEADBEEF, so that a comparison fails instead of reading through a null pointer.
    std::uint32_t GetTexel(int texture, int x, int y)
    {
        int pitch = 0;
        const std::uint32_t* pixels = m_gfx->LockTexture(texture, pitch);
        // The pitch is in bytes and a texel has 4 of them. With a pitch of 2048, row 2 starts at
        // index 2 * 2048 / 4 = 1024.
        const std::uint32_t texel = pixels ? pixels[y * pitch / 4 + x] : 0xDEADBEEF;
        m_gfx->UnlockTexture(texture);
        return texel;
    }

    TempFolder m_folder;
};

TEST_F(TextureTest, ANameRefersToTheSameTextureUntilItIsReleased)
{
    const std::string name = WritePicture("a.dds", 4, 4);
    const int texture = m_gfx->GetTexture(name);
    ASSERT_GT(texture, 0);
    EXPECT_EQ(m_gfx->FindTexture(name), texture);
    EXPECT_EQ(m_gfx->GetTexture(name), texture);
    // Three references exist by now, two from GetTexture and one from FindTexture. ReleaseTexture
    // returns how many are left, and only at 0 do the name and the size disappear.
    EXPECT_EQ(m_gfx->ReleaseTexture(texture), 2);
    EXPECT_EQ(m_gfx->ReleaseTexture(texture), 1);
    EXPECT_EQ(m_gfx->ReleaseTexture(texture), 0);
    EXPECT_EQ(m_gfx->FindTexture(name), -1);
    EXPECT_EQ(m_gfx->GetTextureSize(texture), math::vector2(-1, -1));

    const int second = MakeTexture(RED);
    m_gfx->RegisterTextureName(second, "a");
    m_gfx->RegisterTextureName(second, "b");
    const int third = MakeTexture(GREEN);
    // This moves the name "a" from the second texture to the third. Releasing the second one must
    // then remove only the names that still belong to it, which is just "b".
    m_gfx->RegisterTextureName(third, "a");
    m_gfx->ReleaseTexture(second);
    EXPECT_EQ(m_gfx->FindTexture("a"), third) << "the name must still refer to the third texture";
    EXPECT_EQ(m_gfx->FindTexture("b"), -1);
}

TEST_F(TextureTest, AnUnreadablePictureGivesNoTexture)
{
    EXPECT_EQ(m_gfx->GetTexture(""), -1);
    EXPECT_EQ(m_gfx->GetTexture(m_folder.Path("missing.png")), -1);
    EXPECT_EQ(m_gfx->GetTexture(m_folder.Write("broken.png", "not a picture")), -1);
    // The content is a valid picture, so it is the extension that makes the renderer refuse this
    // file.
    EXPECT_EQ(m_gfx->GetTexture(WritePicture("no_picture.txt", 4, 4)), -1);
    EXPECT_EQ(m_gfx->CreateTexture(0, 5), -1);
    // These functions must accept -1.
    int pitch = 0;
    EXPECT_EQ(m_gfx->LockTexture(-1, pitch), nullptr);
    m_gfx->UnlockTexture(-1);
    EXPECT_EQ(m_gfx->ReleaseTexture(-1), 0);
    EXPECT_EQ(m_gfx->AddTextureRef(-1), 0);
}

TEST_F(TextureTest, PicturesArePaddedWithTheirEdge)
{
    const int texture = m_gfx->GetTexture(WritePicture("a.dds", 300, 200));
    // Each side grows to the next power of two, so 300 x 200 becomes 512 x 256.
    EXPECT_EQ(m_gfx->GetTextureSize(texture), math::vector2(512, 256));
    // The first column and row behind the picture repeat its edge, and after them the texture is
    // empty. The copy is needed because a filtered texture also samples the neighbouring texel,
    // which would otherwise darken the edge.
    const struct {
        int x, y;
        std::uint32_t expected;
    } texels[] = {
        {0, 0, GetPattern(0, 0)},
        {299, 199, GetPattern(299, 199)},
        {300, 50, GetPattern(299, 50)},
        {50, 200, GetPattern(50, 199)},
        {300, 200, GetPattern(299, 199)},
        {301, 50, 0},
        {50, 201, 0},
        {511, 255, 0},
    };
    for (const auto& t : texels)
        EXPECT_EQ(GetTexel(texture, t.x, t.y), t.expected) << t.x << " " << t.y;
    EXPECT_EQ(m_gfx->GetTextureSize(m_gfx->GetTexture(WritePicture("b.dds", 20, 20))), math::vector2(32, 32));
}

TEST_F(TextureTest, AReusedTextureContainsNothingOfItsEarlierPicture)
{
    const auto make = [this](int width, int height, std::uint32_t color) {
        const std::vector<std::uint32_t> pixels(static_cast<std::size_t>(width * height), color);
        return m_gfx->CreateTextureFromPixels(pixels.data(), width, height);
    };
    // Both pictures need a texture of 2048 x 1024, so the second one can take over the first
    // one's. The points 1101, 10 and 10, 601 were red in the first picture and lie just behind the
    // repeated edge of the second.
    m_gfx->ReleaseTexture(make(1280, 720, RED));
    m_gfx->Render();
    const int texture = make(1100, 600, GREEN);
    EXPECT_EQ(GetTexel(texture, 1099, 599), GREEN);
    EXPECT_EQ(GetTexel(texture, 1101, 10), 0u);
    EXPECT_EQ(GetTexel(texture, 10, 601), 0u);
}

TEST_F(TextureTest, WrittenPixelsShowAndStay)
{
    const int texture = MakeTexture(RED);
    Picture picture(*m_gfx, texture, {0, 0, 64, 32});
    Draw({&picture});
    EXPECT_EQ(GetPixel(5, 5), RED);
    // After these frames, main memory no longer holds a copy of the texture.
    for (int i = 0; i < 100; ++i)
        m_gfx->Render();
    int pitch = 0;
    // The lock must bring back the present pixels, since a caller may change only some of them.
    std::uint32_t* pixels = m_gfx->LockTexture(texture, pitch);
    EXPECT_EQ(pixels[5], RED);
    std::fill_n(pixels, 16, GREEN);
    Draw({&picture});
    EXPECT_EQ(GetPixel(5, 5), RED) << "new pixels must not be drawn while the texture is locked";
    m_gfx->UnlockTexture(texture);
    Draw({&picture});
    EXPECT_EQ(GetPixel(5, 5), GREEN);

    // Write the next frame before the previous one has been drawn, as a film may do.
    m_gfx->LockTexture(texture, pitch);
    m_gfx->UnlockTexture(texture);
    // The first lock and unlock finish a frame that is still green, and this lock begins the next
    // one. The red pixels are written before anything has been drawn, so the renderer must keep
    // the finished green frame apart from them.
    std::fill_n(m_gfx->LockTexture(texture, pitch), 16, RED);
    Draw({&picture});
    EXPECT_EQ(GetPixel(5, 5), GREEN) << "an unfinished frame must not be shown";
    m_gfx->UnlockTexture(texture);
    Draw({&picture});
    EXPECT_EQ(GetPixel(5, 5), RED);
}

// Loader threads must be able to create textures, because they also load the pictures of their documents.
TEST_F(TextureTest, LoadersMakeTexturesToo)
{
    const std::string file = WritePicture("a.dds", 33, 5);
    int texture = -1;
    // The thread is joined at once, so the test needs no lock for the variable. What matters is
    // only that the texture is made outside of the main thread.
    std::thread([&] { texture = m_gfx->GetTexture(file); }).join();
    EXPECT_EQ(m_gfx->GetTextureSize(texture), math::vector2(64, 32));
    // The picture is drawn at the size of the texture, 64 x 32, so each pixel of the window shows
    // one texel. At 34, 4 the texture is empty and the black background shows through.
    Picture picture(*m_gfx, texture, {0, 0, 64, 32});
    Draw({&picture});
    EXPECT_EQ(GetPixel(32, 4), GetPattern(32, 4));
    EXPECT_EQ(GetPixel(33, 5), GetPattern(32, 4)) << "the edge of the picture must be repeated once";
    EXPECT_EQ(GetPixel(34, 4), BLACK);
}

TEST_F(TextureTest, AThreadReadsPicturesAheadOfTheirUse)
{
    const std::string first = WritePicture("first.dds", 33, 5);
    const std::string last = WritePicture("last.dds", 300, 200);
    // The list contains a missing file and a name that occurs twice. Neither may keep the last
    // picture from being read.
    const auto ahead = m_gfx->ReadAhead({first, "no such file.dds", first, last});
    EXPECT_EQ(m_gfx->FindTexture(first), -1) << "ReadAhead must not block its caller";
    int texture = -1;
    // The textures appear while frames are rendered, so the test renders until the last one is
    // there. The limit of 5000 frames with a pause of 1 ms each stops it if that never happens.
    // The texture is then still -1, and GetTexel below fails.
    for (int frame = 0; frame < 5000 && texture == -1; ++frame) {
        m_gfx->Render();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        texture = m_gfx->FindTexture(last);
    }
    EXPECT_EQ(GetTexel(texture, 299, 199), GetPattern(299, 199));
    EXPECT_NE(m_gfx->FindTexture(first), -1);

    // If a picture is needed while ReadAhead is still reading it, GetTexture must return it at once, and must
    // not create a second texture.
    const std::string wanted = WritePicture("wanted.dds", 300, 200);
    const auto next = m_gfx->ReadAhead({wanted});
    m_gfx->Render();
    texture = m_gfx->GetTexture(wanted);
    EXPECT_EQ(GetTexel(texture, 299, 199), GetPattern(299, 199));
    m_gfx->Render();
    // GetTexture took one reference, which is given back here, so 1 is left.
    EXPECT_EQ(m_gfx->ReleaseTexture(texture), 1) << "ReadAhead must hold the other reference";
}

TEST_F(TextureTest, ReadingAheadContinuesOnceTheSystemHasRecovered)
{
    const std::string name = WritePicture("a.dds", 33, 5);
    const auto ahead = m_gfx->ReadAhead({name});
    {
        // NoThreads exists only inside this block, so both frames run under it. The request must
        // outlast them, because ReadAhead is not called again afterwards.
        const NoThreads none;
        m_gfx->Render();
        m_gfx->Render();
    }
    for (int frame = 0; frame < 5000 && m_gfx->FindTexture(name) == -1; ++frame) {
        m_gfx->Render();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_NE(m_gfx->FindTexture(name), -1);
}

TEST_F(TextureTest, TilesOverlapByOnePixel)
{
    const std::string file = WritePicture("large.dds", 4000, 1500);
    EXPECT_EQ(m_gfx->GetImageSize(file), math::vector2(4000, 1500));
    // A tile has at most 2048 x 1024 pixels and shares one column or row with its neighbour, so
    // tile n starts at n * 2047 and n * 1023. The last tile would reach 2047 + 2048 = 4095, but
    // the picture ends at 4000.
    const math::rect expected[] = {
        {0, 0, 2048, 1024}, {2047, 0, 4000, 1024}, {0, 1023, 2048, 1500}, {2047, 1023, 4000, 1500}};
    for (int i = 0; i < 4; ++i) {
        // The rectangle goes in as that of the whole picture and comes back as the part that the
        // tile covers. It must therefore be set again before each call.
        math::rect rect(0, 0, 4000, 1500);
        const int tile = m_gfx->LoadTextureTile(file, i % 2, i / 2, rect);
        EXPECT_EQ(rect.GetMin(), expected[i].GetMin());
        EXPECT_EQ(rect.GetMax(), expected[i].GetMax());
        // A texel of the tile is the pixel of the picture at the tile's corner plus the same
        // offset.
        EXPECT_EQ(GetTexel(tile, 3, 2),
                  GetPattern(static_cast<int>(rect.left) + 3, static_cast<int>(rect.top) + 2));
        // Asking for the same tile again must return the same texture and not read the file into a
        // second one.
        math::rect again(0, 0, 4000, 1500);
        EXPECT_EQ(m_gfx->LoadTextureTile(file, i % 2, i / 2, again), tile);
        if (i == 3) {
            // The tile starts at 2047, 1023, so its column 1953 is 4000, one past the last pixel.
            // It must repeat column 3999, in row 1023 + 9 = 1032.
            EXPECT_EQ(GetTexel(tile, 1953, 9), GetPattern(3999, 1032))
                << "the edge of the picture must be unchanged";
        }
    }
    math::rect rect(0, 0, 4000, 1500);
    // Column 2 would start at 2 * 2047 = 4094, which is outside of the picture.
    EXPECT_EQ(m_gfx->LoadTextureTile(file, 2, 0, rect), -1);
}

TEST_F(TextureTest, TilesMayHaveFilesOfTheirOwn)
{
    // The suffix of the name is the column and the row of the tile. The file large.dds itself is
    // not written, so the tile must come from its own file. The full width of 2087 is 2047 + 40.
    const std::string tile = WritePicture("large.dds_1_0", 40, 10);
    math::rect rect(0, 0, 2087, 10);
    const int texture = m_gfx->LoadTextureTile(m_folder.Path("large.dds"), 1, 0, rect);
    EXPECT_EQ(texture, m_gfx->FindTexture(tile));
    EXPECT_EQ(GetTexel(texture, 39, 9), GetPattern(39, 9));
    EXPECT_EQ(rect.GetMin(), math::vector2(2047, 0));
}

// A JPEG takes its alpha from the GIF with the same name. If there is none, it takes its alpha from the PNG.
TEST_F(TextureTest, JpegsAreTransparentWhereTheirMaskIsDark)
{
    const std::string jpeg = ToText(MakeJpeg(2, 1, 0xFF808080, false));
    const std::string gif = ToText(MakeGif({2, 1, {0, 3}}));
    const std::string png = ToText(MakePng({0, 8, {0, 0x55}}));
    m_folder.Write("both.gif", gif);
    m_folder.Write("both.png", png);
    m_folder.Write("png.png", png);
    // This mask has one pixel and the JPEG has two. A mask of another size must be ignored, so
    // other.jpg stays opaque.
    m_folder.Write("other.gif", ToText(MakeGif({1, 1, {0}})));
    // The test reads the right pixel, whose mask is 0x70 in the GIF and 0x55 in the PNG. If both
    // exist, the GIF wins. The extension of the JPEG may be in capitals or written as jpeg.
    const std::pair<const char*, std::uint32_t> cases[] = {{"both.jpg", 0x70}, {"png.jpg", 0x55},
                                                           {"none.jpg", 0xFF}, {"both.JPG", 0x70},
                                                           {"png.jpeg", 0x55}, {"other.jpg", 0xFF}};
    // The masks were written above, because GetTexture looks for them while it loads the JPEG.
    for (const auto& [name, alpha] : cases)
        EXPECT_EQ(GetTexel(m_gfx->GetTexture(m_folder.Write(name, jpeg)), 1, 0) >> 24, alpha) << name;
    EXPECT_NE(m_gfx->GetTexture(m_folder.Write("HALL.PNG", png)), -1);
}

TEST_F(TextureTest, GreyAndTintedCopies)
{
    const std::string jpeg = m_folder.Write("a.jpg", ToText(MakeJpeg(2, 1, 0xFF808080, false)));
    // The factor scales the brightness: 0x80 * 0.5 = 0x40. The function returns the name of the
    // new texture, so FindTexture has to turn it into a number.
    EXPECT_EQ(GetTexel(m_gfx->FindTexture(m_gfx->CreateGreyTexture(jpeg, 0.5f)), 0, 0), 0xFF404040);
    EXPECT_EQ(m_gfx->CreateGreyTexture(m_folder.Path("missing.jpg"), 1), "");

    // Only the right pixel of the overlay is visible.
    const std::vector<std::uint32_t> overlay = {0x00FFFFFF, 0x80404040};
    const std::string tint = m_folder.Write("tint.dds", ToText(EncodeDds(overlay.data(), 2, 1)));
    math::rect rect;
    // The rectangle receives the visible part of the overlay, from 1, 0 to 2, 1. The new texture
    // contains only that part, so its texel 0, 0 belongs to the right pixel.
    const int tinted = m_gfx->FindTexture(m_gfx->CreateTintedTexture(jpeg, tint, rect));
    EXPECT_EQ(rect.GetMin(), math::vector2(1, 0));
    EXPECT_EQ(rect.GetMax(), math::vector2(2, 1));
    EXPECT_EQ(GetTexel(tinted, 0, 0), 0x80404040);

    const std::string both =
        m_gfx->CreateCompositeTexture(MakeTexture(0xFF0000FF), MakeTexture(0x33FF0000), {0, 0, 2, 2});
    // The alpha 0x33 is 51 / 255 = 0.2. Red becomes 255 * 0.2 = 0x33, and 255 * 0.8 = 0xCC remains
    // of the blue below.
    EXPECT_EQ(GetTexel(m_gfx->FindTexture(both), 1, 1), 0xFF3300CC)
        << "the second texture must be drawn over the first";

    // The lower edge of 900 lies far outside of the texture and must be cut off. Pure red counts
    // for three tenths, so 255 * 0.3 * 2 = 153 = 0x99, and the alpha stays 0x80. The part is two
    // pixels wide, so column 2 repeats the edge and column 3 is empty.
    const int cut = m_gfx->CreateGreyTextureFromRect(MakeTexture(0x80FF0000), {1, 1, 3, 900}, 2);
    EXPECT_EQ(m_gfx->GetTextureSize(cut), math::vector2(32, 32));
    EXPECT_EQ(GetTexel(cut, 1, 2), 0x80999999);
    EXPECT_EQ(GetTexel(cut, 2, 2), 0x80999999) << "the edge of the picture must be repeated once";
    EXPECT_EQ(GetTexel(cut, 3, 2), 0u);
}

// --- DDS ---

TEST_F(TextureTest, SavedTexturesReadBack)
{
    const int texture = MakeTexture(8, 4, GetPattern);
    const std::string path = m_folder.Path("saved.dds");
    ASSERT_TRUE(m_gfx->SaveTexture(texture, path));
    const int again = m_gfx->GetTexture(path);
    // The last pixel is compared, because a wrong size or row length would show there.
    EXPECT_EQ(GetTexel(again, 7, 3), GetPattern(7, 3));
    EXPECT_FALSE(m_gfx->SaveTexture(texture, m_folder.Path("no/such/folder.dds")));
    EXPECT_FALSE(m_gfx->SaveTexture(-1, path));
}

namespace {
// Returns a file with 4 x 4 pixels, either as one compressed block or uncompressed.
Bytes MakeDds(const char* code, int bits, const std::array<std::uint32_t, 4>& masks, const Bytes& data)
{
    const std::vector<std::uint32_t> pixels(16);
    // EncodeDds provides a valid header, and the lines below change only the fields that describe
    // the pixel format.
    Bytes file = EncodeDds(pixels.data(), 4, 4);
    // Writes a number with its lowest byte first, as DDS files store them.
    const auto write = [&](std::size_t at, std::uint32_t value) {
        for (int i = 0; i < 4; ++i)
            file[at++] = static_cast<std::uint8_t>(value >> (8 * i));
    };
    // These are the flags of the pixel format. The value 4 says that a four-character code follows
    // at 84, and 0x41 says that the pixels are uncompressed and have colour and alpha masks. The
    // masks follow at 92 in the order red, green, blue, alpha.
    write(80, *code ? 4 : 0x41);
    std::copy_n(code, std::char_traits<char>::length(code), file.begin() + 84);
    write(88, static_cast<std::uint32_t>(bits));
    for (std::size_t i = 0; i < 4; ++i)
        write(92 + 4 * i, masks[i]);
    // The header takes 128 bytes with its magic number. Cutting the file there removes the pixels
    // of EncodeDds before the test's own data is added.
    file.resize(128);
    Append(file, data);
    return file;
}
} // namespace

TEST(DdsFile, ReadsCompressedAndPlainPixels)
{
    // A block with the colours red and blue. Its first row contains both, and the two colours between them.
    const Bytes colors = {0x00, 0xF8, 0x1F, 0x00, 0xE4, 0, 0, 0};
    // With the smaller colour first, a DXT1 block has only three colours. Index 2 is then the
    // average, 0x7F007F, and index 3 is transparent. In the block above, the larger colour comes
    // first, so index 2 is two thirds red and one third blue, 0xAA0055.
    const Bytes withTransparency = {0x1F, 0x00, 0x00, 0xF8, 0xE4, 0, 0, 0};
    // DXT3 stores 4 bits of alpha for each pixel, the low half of a byte first. The bytes 0x10 and
    // 0xF8 therefore give 0, 1, 8 and F, which become 0x00, 0x11, 0x88 and 0xFF.
    Bytes plainAlpha = {0x10, 0xF8, 0, 0, 0, 0, 0, 0};
    Append(plainAlpha, colors);
    // The two alpha values are 255 and 0, and the other indices lie between them. Index 2 gives
    // 255 * 6 / 7 = 218 = 0xDA, and index 7 gives 255 / 7 = 36 = 0x24.
    Bytes mixedAlpha = {0xFF, 0x00, 0x88, 0x0E, 0, 0, 0, 0}; // the first row has the indices 0, 1, 2 and 7
    Append(mixedAlpha, colors);
    // Each pixel is 0x1F1F. With the masks below, red is 3 of 31, green 56 of 63 and blue 31 of
    // 31, which scales to 0x19, 0xE3 and 0xFF. There is no alpha mask, so the pixels are opaque.
    const Bytes sixteen(32, 0x1F);
    const struct {
        const char* code;
        int bits;
        std::array<std::uint32_t, 4> masks;
        Bytes data;
        std::array<std::uint32_t, 4> firstRow;
    } cases[] = {
        {"DXT1", 0, {}, colors, {0xFFFF0000, 0xFF0000FF, 0xFFAA0055, 0xFF5500AA}},
        {"DXT1", 0, {}, withTransparency, {0xFF0000FF, 0xFFFF0000, 0xFF7F007F, 0}},
        {"DXT3", 0, {}, plainAlpha, {0x00FF0000, 0x110000FF, 0x88AA0055, 0xFF5500AA}},
        {"DXT5", 0, {}, mixedAlpha, {0xFFFF0000, 0x000000FF, 0xDAAA0055, 0x245500AA}},
        {"", 16, {0xF800, 0x7E0, 0x1F, 0}, sixteen, {0xFF19E3FF, 0xFF19E3FF, 0xFF19E3FF, 0xFF19E3FF}},
    };
    for (const auto& c : cases) {
        DecodedImage image;
        ASSERT_TRUE(DecodeDds(MakeDds(c.code, c.bits, c.masks, c.data), image)) << c.code << c.bits;
        for (std::size_t i = 0; i < 4; ++i)
            EXPECT_EQ(image.pixels[i], c.firstRow[i])
                << c.code << c.bits << " pixel " << i << std::hex << " " << image.pixels[i];
        // A file that is a single byte too short must be refused, because the decoder would
        // otherwise read past its end.
        Bytes shorter = MakeDds(c.code, c.bits, c.masks, c.data);
        shorter.pop_back();
        EXPECT_FALSE(DecodeDds(shorter, image));
    }
    DecodedImage image;
    Bytes cube = MakeDds("DXT1", 0, {}, colors);
    // This sets the flag 0x200 in the second field of capabilities, which marks a cube map.
    cube[113] = 0x2;
    EXPECT_FALSE(DecodeDds(cube, image));
    // DXT2 has blocks of the same size as DXT3, but its colours are already multiplied by alpha.
    // It must be refused and not read as DXT3.
    EXPECT_FALSE(DecodeDds(MakeDds("DXT2", 0, {}, plainAlpha), image));
}

// --- Groups ---

class PreloadTest : public TextureTest
{
protected:
    // Preloads these groups. Returns the progress values that were reported.
    std::vector<float> Preload(std::uint32_t groups)
    {
        std::vector<float> shown;
        bool finished = false;
        m_gfx->SetPreloadCallbacks([&](float progress) { shown.push_back(progress); },
                                   [&] { finished = true; });
        m_gfx->PreloadTextures(groups);
        // The work is spread over frames. The limit keeps a preload that doesn't end from blocking
        // the test, and the check below then reports it.
        for (int i = 0; i < 20 && !finished; ++i)
            m_gfx->Render();
        EXPECT_TRUE(finished);
        EXPECT_FALSE(m_gfx->IsPreloading());
        return shown;
    }
    bool IsLoaded(const std::string& name)
    {
        const int texture = m_gfx->FindTexture(name);
        // FindTexture takes a reference, so it is given back here. Otherwise the question itself
        // would keep the texture loaded and change later answers. For -1, the call does nothing.
        m_gfx->ReleaseTexture(texture);
        return texture != -1;
    }
};

TEST_F(PreloadTest, LoadsAGroupAndReleasesTheOthers)
{
    const std::string a = WritePicture("a.dds", 4, 4);
    const std::string b = WritePicture("b.dds", 4, 4);
    const std::string both = WritePicture("both.dds", 4, 4);
    const std::string foreign = WritePicture("foreign.dds", 4, 4);
    m_gfx->RegisterTexture(a, 1);
    m_gfx->RegisterTexture(b, 2);
    m_gfx->RegisterTexture(both, 1);
    m_gfx->RegisterTexture(both, 2);
    m_gfx->RegisterTexture(foreign, 1);
    m_gfx->SetTextureLocale(foreign, "xx");
    // A registered file that doesn't exist must not stop the preload or keep its progress from
    // reaching 1.
    m_gfx->RegisterTexture(m_folder.Path("missing.dds"), 1);

    const std::vector<float> shown = Preload(1);
    EXPECT_TRUE(std::is_sorted(shown.begin(), shown.end()));
    EXPECT_EQ(shown.back(), 1);
    EXPECT_TRUE(IsLoaded(a) && IsLoaded(both));
    EXPECT_FALSE(IsLoaded(b) || IsLoaded(foreign));

    // Use one of the textures elsewhere, as a panel would. Preloading another group must only release the
    // references of the first preloading.
    const int held = m_gfx->GetTexture(a);
    Preload(2);
    EXPECT_TRUE(IsLoaded(a) && IsLoaded(b) && IsLoaded(both));
    m_gfx->ReleaseTexture(held);
    // The second preload has already given up its reference to the first texture, so the one held
    // here was the last.
    EXPECT_FALSE(IsLoaded(a));

    // The texture named by both belongs to group 1 as well, which is the second argument, so it
    // stays while the other one of group 2 is released.
    EXPECT_EQ(m_gfx->UnloadTextureGroups(2, 1), 3);
    EXPECT_FALSE(IsLoaded(b));
    EXPECT_TRUE(IsLoaded(both));
}

TEST_F(PreloadTest, EndsWhenTheDocumentsAreReadToo)
{
    bool finished = false;
    m_gfx->SetPreloadCallbacks(nullptr, [&] { finished = true; });
    // This stands for a loader thread that is still reading documents. No textures are registered,
    // so only this count keeps the preload from ending. It must be back at 0 before the test ends,
    // because it is not part of the renderer.
    LoaderLock::SetThreadCount(1);
    m_gfx->PreloadTextures(1);
    for (int i = 0; i < 10; ++i)
        m_gfx->Render();
    EXPECT_FALSE(finished);
    LoaderLock::SetThreadCount(0);
    m_gfx->Render();
    EXPECT_TRUE(finished);
}

TEST_F(PreloadTest, TheCallbackOfAPreloadMayStartTheNextOne)
{
    const std::string a = WritePicture("a.dds", 4, 4);
    m_gfx->RegisterTexture(a, 1);
    bool finished = false;
    // The callback replaces itself and starts a new preload while the renderer is still calling
    // it. The renderer must not lose the new preload when it finishes the old one.
    m_gfx->SetPreloadCallbacks(nullptr, [&] {
        m_gfx->SetPreloadCallbacks(nullptr, [&] { finished = true; });
        m_gfx->PreloadTextures(1);
    });
    // No texture is registered for group 0, so this preload has nothing to load and soon calls the
    // callback. The ten frames must be enough for both preloads.
    m_gfx->PreloadTextures(0);
    for (int i = 0; i < 10; ++i)
        m_gfx->Render();
    EXPECT_TRUE(finished);
    EXPECT_TRUE(IsLoaded(a));
}
