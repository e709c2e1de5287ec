/*
 * Builds small TGA, GIF, JPEG, PNG and PSD files in memory and compares the decoded pixels with
 * known colours. Decode turns a refused file into an empty list, so a table of cases can hold good
 * and bad files side by side. GIF and PNG are also decoded into an existing image, where they act
 * as a mask and set its alpha. Cut files go through one shared helper, except for GIF, which keeps
 * what it could read.
 */
#include "render/images/ImageDecoders.h"
#include "render/images/Pixel.h"
#include "support/TestImages.h"

#include <gmock/gmock.h>

#include <fstream>
#include <jpeglib.h>
#include <png.h>
#include <unistd.h>

using testing::Each;
using testing::ElementsAre;

namespace {
// Pixels are 0xAARRGGBB, so the top byte is the alpha and 0xFF there means opaque.
constexpr std::uint32_t RED = 0xFFFF0000;
constexpr std::uint32_t GREEN = 0xFF00FF00;
constexpr std::uint32_t BLUE = 0xFF0000FF;
constexpr std::uint32_t WHITE = 0xFFFFFFFF;

std::vector<std::uint32_t> Pixels(const DecodedImage& image)
{
    return {image.pixels.get(), image.pixels.get() + image.width * image.height};
}

template <class Decoder>
std::vector<std::uint32_t> Decode(Decoder decoder, const Bytes& file)
{
    DecodedImage image;
    // An empty list stands for a refusal; a decoded picture has at least one pixel, so the two
    // can't be confused.
    return decoder(file, image) ? Pixels(image) : std::vector<std::uint32_t>{};
}

DecodedImage MakeImage(int width, int height, std::uint32_t pixel)
{
    const auto count = static_cast<std::size_t>(width * height);
    DecodedImage image{std::make_unique<std::uint32_t[]>(count), width, height, 24};
    std::fill_n(image.pixels.get(), count, pixel);
    return image;
}

// If a file is cut off, the decoder must return no picture, and must not read beyond the end.
template <class Decoder>
void ExpectNothingFromCutFiles(Decoder decoder, const Bytes& file)
{
    // The whole file must decode first. Otherwise a file that is wrong from the start would pass
    // all the checks below.
    ASSERT_FALSE(Decode(decoder, file).empty());
    // Tries each length up to 32 bytes, where the headers are, and then grows by a sixteenth: 32,
    // 34, 36 and so on. This keeps the number of attempts small for long files.
    for (std::size_t size = 0; size < file.size(); size += std::max<std::size_t>(1, size / 16)) {
        // Use a separate allocation, so that the address sanitizer notices a read beyond its end.
        const Bytes cut(file.begin(), file.begin() + static_cast<std::ptrdiff_t>(size));
        DecodedImage image;
        EXPECT_FALSE(decoder(cut, image)) << "cut after " << size << " of " << file.size() << " bytes";
        EXPECT_FALSE(image.pixels);
    }
}

// DecodeGif has a further parameter with a default, and a default is lost when a function is
// passed as an argument. The lambda keeps the call down to two arguments.
const auto decodeGif = [](std::span<const std::uint8_t> file, DecodedImage& image) {
    return DecodeGif(file, image);
};
const auto decodeJpeg = [](std::span<const std::uint8_t> file, DecodedImage& image) {
    return DecodeJpeg(file, image);
};

// --- TGA ---

Bytes MakeTga(int type, int depth, int flags, const Bytes& data, int width = 1, int height = 2)
{
    // Types 1 and 9 use a palette, 9 being the packed form of 1, so the remainder by 8 recognises
    // both. The five bytes are the comment's length, the palette flag, the type and the palette's
    // first index.
    Bytes file = {0, static_cast<std::uint8_t>(type % 8 == 1), static_cast<std::uint8_t>(type), 0, 0};
    const int colors = type % 8 == 1 ? 256 : 0;
    AppendLittle(file, colors, 2);
    // The size of a palette entry in bits; the loop below therefore writes three bytes for each
    // colour, blue first.
    file.push_back(24);
    AppendLittle(file, 0, 4);
    AppendLittle(file, width, 2);
    AppendLittle(file, height, 2);
    file.push_back(static_cast<std::uint8_t>(depth));
    // The flag 0x20 says that the top row is stored first; with 0 the file starts with the bottom
    // row.
    file.push_back(static_cast<std::uint8_t>(flags));
    // The tests only use two colours of the palette: 1 is red, and 2 is blue.
    for (int i = 0; i < colors; ++i)
        Append(file, {std::uint8_t(i == 2 ? 255 : 0), 0, std::uint8_t(i == 1 ? 255 : 0)});
    Append(file, data);
    return file;
}

TEST(Tga, PutsTheTopRowFirst)
{
    // TGA stores blue, green, red, so 0, 0, 255 is red.
    const Bytes redThenBlue24 = {0, 0, 255, 255, 0, 0};
    // The leading 0x01 announces 1 + 1 = 2 single pixels. In the packed palette cases the first 1
    // of {1, 1, 2} has this meaning too, and the indexes are 1 and 2.
    const Bytes redThenBlue24Packed = {0x01, 0, 0, 255, 255, 0, 0};
    struct {
        const char* what;
        Bytes file;
        // From the bottom, the first stored pixel (red) lands in the second row, hence blue before
        // red. With 32 bits the fourth byte is the alpha, so 1, 2, 3, 4 becomes 0x04030201. Grey
        // and 16 bits are not supported and give an empty list.
        std::vector<std::uint32_t> expected;
    } cases[] = {
        {"plain, from the bottom", MakeTga(2, 24, 0, redThenBlue24), {BLUE, RED}},
        {"plain, from the top", MakeTga(2, 24, 0x20, redThenBlue24), {RED, BLUE}},
        {"packed, from the bottom", MakeTga(10, 24, 0, redThenBlue24Packed), {BLUE, RED}},
        {"packed, from the top", MakeTga(10, 24, 0x20, redThenBlue24Packed), {RED, BLUE}},
        {"map, plain, from the bottom", MakeTga(1, 8, 0, {1, 2}), {BLUE, RED}},
        {"map, plain, from the top", MakeTga(1, 8, 0x20, {1, 2}), {RED, BLUE}},
        {"map, packed, from the bottom", MakeTga(9, 8, 0, {1, 1, 2}), {BLUE, RED}},
        {"map, packed, from the top", MakeTga(9, 8, 0x20, {1, 1, 2}), {RED, BLUE}},
        {"with alpha", MakeTga(2, 32, 0x20, {1, 2, 3, 4, 5, 6, 7, 8}), {0x04030201, 0x08070605}},
        {"grey", MakeTga(3, 8, 0, {1, 2}), {}},
        {"16 bits", MakeTga(2, 16, 0, {1, 2, 3, 4}), {}},
    };
    for (const auto& test : cases)
        EXPECT_EQ(Decode(DecodeTga, test.file), test.expected) << test.what;
}

TEST(Tga, SkipsTheCommentAndReadsThePalette)
{
    // The header announces a comment of 3 bytes and a palette of 2 colours that starts at index 5,
    // with 32 bits for each.
    Bytes file = {3, 1, 1, 5, 0, 2, 0, 32, 0, 0, 0, 0, 2, 0, 1, 0, 8, 0, 'a', 'b', 'c'};
    Append(file, {0, 0, 255, 7, 255, 0, 0, 7}); // colours 5 and 6, four bytes each
    Append(file, {6, 5});
    // Index 6 is entry 6 - 5 = 1, which is blue, and index 5 is entry 0, red. The fourth byte of
    // the palette, 7, must not become the alpha: both pixels are opaque.
    EXPECT_THAT(Decode(DecodeTga, file), ElementsAre(BLUE, RED));
}

TEST(Tga, ReadsRunsOfUpTo128Pixels)
{
    // The top bit of a packet marks a run and the other seven hold the count less one. So 0xFF
    // repeats one red pixel 128 times, and 0x7F is followed by 128 single pixels.
    Bytes data = {0xFF, 0, 0, 255, 0x7F};
    for (int i = 0; i < 128; ++i)
        Append(data, {255, 0, 0});
    const auto pixels = Decode(DecodeTga, MakeTga(10, 24, 0x20, data, 128, 2));
    ASSERT_EQ(pixels.size(), 256u);
    EXPECT_THAT(std::span(pixels).first(128), Each(RED));
    EXPECT_THAT(std::span(pixels).last(128), Each(BLUE));
}

TEST(Tga, RefusesCutFilesAndImpossibleSizes)
{
    ExpectNothingFromCutFiles(DecodeTga, MakeTga(10, 24, 0, {0x01, 0, 0, 255, 255, 0, 0}));
    // The header asks for 65535 * 65535 pixels, about 17 GB at four bytes each, but only one run
    // of 128 follows. The product doesn't fit into a 32-bit int either.
    EXPECT_THAT(Decode(DecodeTga, MakeTga(10, 24, 0, {0xFF, 1, 2, 3}, 65535, 65535)), ElementsAre());
}

// --- GIF ---

TEST(Gif, UnpacksALongPicture)
{
    // The data is long enough to fill the table of codes. MakeGif doesn't clear the table after that.
    std::vector<std::uint8_t> indexes(300 * 200);
    std::uint32_t noise = 1;
    for (std::size_t i = 0; i < indexes.size(); ++i) {
        // A fixed generator gives the same picture in each run; the unsigned overflow is wanted.
        noise = noise * 1664525 + 1013904223;
        // Three pixels of seven get one of four colours from the top two bits, and the rest are 0.
        // The mixture has both repeated and changing stretches.
        indexes[i] = static_cast<std::uint8_t>(i % 7 < 3 ? noise >> 30 : 0);
    }
    DecodedImage image;
    ASSERT_TRUE(DecodeGif(MakeGif({.width = 300, .height = 200, .indexes = indexes}), image));
    EXPECT_EQ(image.width, 300);
    EXPECT_EQ(image.height, 200);
    for (std::size_t i = 0; i < indexes.size(); ++i)
        ASSERT_EQ(image.pixels[i], GIF_COLORS[indexes[i]]) << i;
}

TEST(Gif, MakesOneColorTransparent)
{
    EXPECT_THAT(Decode(decodeGif, MakeGif({.width = 3, .height = 1, .indexes = {0, 1, 2}})),
                ElementsAre(GIF_COLORS[0], GIF_COLORS[1], GIF_COLORS[2]));
    // The transparent pixel becomes 0 as a whole, so its colour is dropped along with its alpha.
    EXPECT_THAT(Decode(decodeGif, MakeGif({.width = 3, .height = 1, .indexes = {0, 1, 2}, .transparent = 1})),
                ElementsAre(GIF_COLORS[0], 0u, GIF_COLORS[2]));
}

TEST(Gif, SortsInterlacedRows)
{
    // The rows are stored in the order 0, 8, 4, 2, 6, 1, 3, 5, 7, 9.
    const auto pixels = Decode(
        decodeGif,
        MakeGif({.width = 1, .height = 10, .indexes = {1, 0, 0, 2, 0, 3, 0, 0, 0, 1}, .interlaced = true}));
    const auto color = [](int index) { return GIF_COLORS[index]; };
    // The fourth stored index, 2, belongs to row 2, and the sixth, 3, to row 1, so the rows begin
    // with 1, 3, 2.
    EXPECT_THAT(pixels, ElementsAre(color(1), color(3), color(2), color(0), color(0), color(0), color(0),
                                    color(0), color(0), color(1)));
}

TEST(Gif, PlacesASmallerPictureOnItsCanvas)
{
    const GifPicture picture = {
        .width = 2, .height = 1, .indexes = {1, 2}, .left = 1, .top = 1, .screenWidth = 4, .screenHeight = 3};
    const std::uint32_t a = GIF_COLORS[1];
    const std::uint32_t b = GIF_COLORS[2];
    // The canvas is 4 pixels wide, so column 1 of row 1 is pixel 1 * 4 + 1 = 5. What the picture
    // doesn't cover stays transparent.
    EXPECT_THAT(Decode(decodeGif, MakeGif(picture)), ElementsAre(0, 0, 0, 0, 0, a, b, 0, 0, 0, 0, 0));

    GifPicture beyond = picture;
    // Now the right edge is at 3 + 2 = 5, beyond the canvas of 4, and the file is refused rather
    // than clipped.
    beyond.left = 3;
    EXPECT_THAT(Decode(decodeGif, MakeGif(beyond)), ElementsAre());
}

TEST(Gif, CanBeTheMaskOfAPicture)
{
    // Colour 1 has red 0x10, green 0x20 and blue 0x30.
    const Bytes mask = MakeGif({.width = 2, .height = 1, .indexes = {1, 2}, .transparent = 2});
    // The channel selects which part of the mask's colour becomes the alpha: 0 is red, 1 green and
    // 2 blue. With 3, the opaque colour 1 gives 0.
    for (const auto& [channel, alpha] : {std::pair(0, 0x10u), {1, 0x20u}, {2, 0x30u}, {3, 0u}}) {
        DecodedImage image = MakeImage(2, 1, WHITE);
        ASSERT_TRUE(DecodeGif(mask, image, channel));
        // The first pixel keeps its white and gets a new alpha, while the transparent pixel of the
        // mask clears the second one completely.
        EXPECT_THAT(Pixels(image), ElementsAre(alpha << 24 | 0xFFFFFF, 0u)) << channel;
    }
    DecodedImage larger = MakeImage(3, 1, WHITE);
    EXPECT_FALSE(DecodeGif(mask, larger));
    // A mask of another size is refused before it has changed a pixel.
    EXPECT_THAT(Pixels(larger), Each(WHITE));
}

TEST(Gif, KeepsThePixelsThatATruncatedFileContains)
{
    const std::vector<std::uint8_t> indexes(64 * 64, 1);
    Bytes file = MakeGif({.width = 64, .height = 64, .indexes = indexes});
    // The loss of 20 bytes takes the end of the packed data with it, not just the file's last
    // marker.
    file.erase(file.end() - 20, file.end());
    const auto pixels = Decode(decodeGif, file);
    ASSERT_EQ(pixels.size(), indexes.size());
    EXPECT_EQ(pixels.front(), GIF_COLORS[1]);
    // Unlike the other formats, a GIF that is cut off still succeeds. Pixels that were not reached
    // are 0, so they are transparent.
    EXPECT_EQ(pixels.back(), 0u);
}

// --- JPEG ---

TEST(Jpeg, ReadsBaselineAndProgressiveFiles)
{
    for (const bool progressive : {false, true}) {
        DecodedImage image;
        ASSERT_TRUE(DecodeJpeg(MakeJpeg(40, 24, 0x4080C0, progressive), image));
        ASSERT_EQ(image.width, 40);
        ASSERT_EQ(image.height, 24);
        for (const std::uint32_t pixel : Pixels(image)) {
            ASSERT_EQ(GetAlpha(pixel), 255);
            // JPEG is lossy, so even a picture of a single colour comes back only approximately.
            ASSERT_NEAR(GetRed(pixel), 0x40, 3);
            ASSERT_NEAR(GetGreen(pixel), 0x80, 3);
            ASSERT_NEAR(GetBlue(pixel), 0xC0, 3);
        }
    }
}

TEST(Jpeg, RefusesGreyAndCutFiles)
{
    EXPECT_THAT(Decode(decodeJpeg, MakeJpeg(8, 8, 0x808080, false, JCS_GRAYSCALE)), ElementsAre());
    ExpectNothingFromCutFiles(decodeJpeg, MakeJpeg(64, 64, 0x4080C0, false));
    // The first scans of a progressive file can already show a rough version of the whole picture,
    // so a cut one could look complete. It must be refused all the same.
    ExpectNothingFromCutFiles(decodeJpeg, MakeJpeg(64, 64, 0x4080C0, true));
}

// --- PNG ---

TEST(Png, ReadsEveryKindButGreyWithAlpha)
{
    struct {
        const char* what;
        // After the colour type, the depth and the data come the transparency values and then the
        // flag for interlacing. A single transparency value for a palette covers colour 0 only, so
        // colour 1 remains opaque.
        PngPicture picture;
        // Of 16 bits the high byte counts, which is why the nines vanish. The byte 0x40 holds the
        // bits 0 and 1 first, so black and then white. A pixel with alpha 0 keeps its colour, here
        // 0x00050607. Both kinds of grey with transparency are refused.
        std::vector<std::uint32_t> expected;
    } cases[] = {
        {"RGB", {PNG_COLOR_TYPE_RGB, 8, {255, 0, 0, 0, 0, 255}}, {RED, BLUE}},
        {"RGB, interlaced", {PNG_COLOR_TYPE_RGB, 8, {255, 0, 0, 0, 0, 255}, {}, true}, {RED, BLUE}},
        {"RGB of 16 bits", {PNG_COLOR_TYPE_RGB, 16, {255, 9, 0, 9, 0, 9, 0, 9, 0, 9, 255, 9}}, {RED, BLUE}},
        {"RGB and alpha", {PNG_COLOR_TYPE_RGB_ALPHA, 8, {1, 2, 3, 4, 5, 6, 7, 0}}, {0x04010203, 0x00050607}},
        {"grey", {PNG_COLOR_TYPE_GRAY, 8, {0x12, 0x34}}, {0xFF121212, 0xFF343434}},
        {"grey of 1 bit", {PNG_COLOR_TYPE_GRAY, 1, {0x40}}, {0xFF000000, WHITE}},
        {"palette", {PNG_COLOR_TYPE_PALETTE, 8, {0, 1}}, {RED, GREEN}},
        {"palette and alpha", {PNG_COLOR_TYPE_PALETTE, 8, {0, 1}, {0x80}}, {0x80FF0000, GREEN}},
        {"grey and alpha", {PNG_COLOR_TYPE_GRAY_ALPHA, 8, {1, 2, 3, 4}}, {}},
        {"grey with a transparent value", {PNG_COLOR_TYPE_GRAY, 8, {1, 2}, {1}}, {}},
    };
    for (const auto& test : cases)
        EXPECT_EQ(Decode(DecodePng, MakePng(test.picture)), test.expected) << test.what;
}

TEST(Png, CanBeTheMaskOfAPicture)
{
    for (const PngPicture& mask : {PngPicture{PNG_COLOR_TYPE_GRAY, 8, {0x12, 0x34}},
                                   PngPicture{PNG_COLOR_TYPE_RGB, 8, {0x12, 9, 9, 0x34, 9, 9}}}) {
        DecodedImage image = MakeImage(2, 1, WHITE);
        ASSERT_TRUE(DecodePng(MakePng(mask), image));
        // A grey mask gives its value as the alpha, and a coloured one its red, so the nines in
        // green and blue have no effect.
        EXPECT_THAT(Pixels(image), ElementsAre(0x12FFFFFF, 0x34FFFFFF));
    }
    // Two rows against the mask's one: the sizes must match exactly.
    DecodedImage larger = MakeImage(2, 2, WHITE);
    EXPECT_FALSE(DecodePng(MakePng({PNG_COLOR_TYPE_GRAY, 8, {0x12, 0x34}}), larger));
}

TEST(Png, RefusesCutAndDamagedFiles)
{
    Bytes file = MakePng({PNG_COLOR_TYPE_RGB, 8, {255, 0, 0, 0, 0, 255}});
    ExpectNothingFromCutFiles(DecodePng, file);
    // The chunks of a PNG carry checksums, so a changed byte is noticed even where the data could
    // still be unpacked.
    file[file.size() / 2] ^= 0x55;
    EXPECT_THAT(Decode(DecodePng, file), ElementsAre());
}

// --- PSD ---

Bytes MakePsd(int mode, int channels, int depth, int compression, const Bytes& data, int indexedColors = 256)
{
    // The signature, the version 1, six reserved bytes and the number of channels as two bytes, of
    // which the first is 0.
    Bytes file = {'8', 'B', 'P', 'S', 0, 1, 0, 0, 0, 0, 0, 0, 0, std::uint8_t(channels)};
    AppendBig(file, 1, 4); // height
    AppendBig(file, 2, 4); // width
    AppendBig(file, depth, 2);
    AppendBig(file, mode, 2);
    // A palette in which colour 1 is red and colour 2 blue.
    AppendBig(file, mode == 2 ? 768 : 0, 4);
    // The palette holds 256 reds, then 256 greens, then 256 blues. Byte 1 is thus the red of
    // colour 1, and byte 512 + 2 the blue of colour 2.
    for (int i = 0; mode == 2 && i < 768; ++i)
        file.push_back(i == 1 || i == 512 + 2 ? 255 : 0);
    // Two resources: one that needs padding after its name and its data, and one with the number of indexed
    // colours.
    AppendBig(file, 14 + 14, 4);
    // The name is empty, a zero length and one byte of padding, and the data is the single byte 99
    // followed by another. A reader that forgets the padding misses the next resource.
    Append(file, {'8', 'B', 'I', 'M', 4, 0, 0, 0, 0, 0, 0, 1, 99, 0});
    // The identifier is split into its high and low byte. Both resources take 14 bytes, which
    // gives the total above.
    Append(file, {'8', 'B', 'I', 'M', 1046 / 256, 1046 % 256, 0, 0, 0, 0, 0, 2});
    AppendBig(file, indexedColors, 2);
    // The layers are of no interest to the decoder, but it must skip their three bytes to find the
    // compression.
    AppendBig(file, 3, 4); // the length of the layer section
    Append(file, {1, 2, 3});
    AppendBig(file, compression, 2);
    Append(file, data);
    return file;
}

TEST(Psd, ReadsEveryColorMode)
{
    struct {
        const char* what;
        // The data holds one channel after the other, not pixel by pixel: 255, 0, then 0, 0, then
        // 0, 255 are the reds, greens and blues of a red and a blue pixel. A fourth channel is the
        // alpha.
        Bytes file;
        // CMYK values are stored inverted, so 255 is no ink. White comes out as 0xFD instead of
        // 0xFF there and in Lab, where 128 is the neutral value of the two colour channels. An
        // indexed file with 0 colours, packed 16 bits, bitmaps and zipped data are refused.
        std::vector<std::uint32_t> expected;
    } cases[] = {
        {"grey", MakePsd(1, 1, 8, 0, {0x12, 0x34}), {0xFF121212, 0xFF343434}},
        {"grey of 16 bits", MakePsd(1, 1, 16, 0, {0x12, 9, 0x34, 9}), {0xFF121212, 0xFF343434}},
        {"duotone", MakePsd(8, 1, 8, 0, {0x12, 0x34}), {0xFF121212, 0xFF343434}},
        {"indexed", MakePsd(2, 1, 8, 0, {1, 2}), {RED, BLUE}},
        {"indexed without colours", MakePsd(2, 1, 8, 0, {1, 2}, 0), {}},
        {"RGB", MakePsd(3, 3, 8, 0, {255, 0, 0, 0, 0, 255}), {RED, BLUE}},
        {"RGB and alpha", MakePsd(3, 4, 8, 0, {255, 0, 0, 0, 0, 255, 1, 2}), {0x01FF0000, 0x020000FF}},
        {"RGB of 16 bits", MakePsd(3, 3, 16, 0, {255, 9, 0, 9, 0, 9, 0, 9, 0, 9, 255, 9}), {RED, BLUE}},
        // First the lengths of the packed rows, which the decoder skips. Then a run of two values, a byte to
        // ignore (128), two single values, and another run of two.
        {"RGB, packed",
         MakePsd(3, 3, 8, 1, {0, 2, 0, 3, 0, 2, 0xFF, 7, 128, 1, 8, 9, 0xFF, 0}),
         {0xFF070800, 0xFF070900}},
        {"RGB of 16 bits, packed", MakePsd(3, 3, 16, 1, {0, 2, 0, 2, 0, 2, 0xFD, 0, 0xFD, 0, 0xFD, 0}), {}},
        {"CMYK without and with all inks",
         MakePsd(4, 4, 8, 0, {255, 0, 255, 0, 255, 0, 255, 0}),
         {0xFFFDFDFD, 0xFF000000}},
        {"Lab", MakePsd(9, 3, 8, 0, {0, 255, 128, 128, 128, 128}), {0xFF000000, 0xFFFDFDFD}},
        {"bitmap", MakePsd(0, 1, 1, 0, {0x40}), {}},
        {"zipped", MakePsd(3, 3, 8, 2, {255, 0, 0, 0, 0, 255}), {}},
    };
    for (const auto& test : cases)
        EXPECT_EQ(Decode(DecodePsd, test.file), test.expected) << test.what;
}

TEST(Psd, ReadsAFileFromTheDisk)
{
    // The process number keeps test processes that run at the same time from sharing one file.
    const std::string path = testing::TempDir() + "picture" + std::to_string(getpid()) + ".psd";
    const Bytes file = MakePsd(3, 3, 8, 0, {255, 0, 0, 0, 0, 255});
    // The stream is a temporary, so it is closed at the end of this statement and the file is
    // complete before it is read.
    std::ofstream(path, std::ios::binary) << std::string(file.begin(), file.end());
    DecodedImage image;
    EXPECT_TRUE(DecodePsdFile(path, image));
    EXPECT_THAT(Pixels(image), ElementsAre(RED, BLUE));
    std::remove(path.c_str());
    // The file is gone now, and the image still holds the earlier picture; the call must report
    // failure nonetheless.
    EXPECT_FALSE(DecodePsdFile(path, image));
}

TEST(Psd, RefusesCutFiles)
{
    ExpectNothingFromCutFiles(DecodePsd, MakePsd(3, 3, 8, 0, {255, 0, 0, 0, 0, 255}));
}

TEST(TextureSize, IsAPowerOfTwo)
{
    // Sizes are rounded up, but not below 32, and a power of two stays as it is. The last case, 1
    // << 30, is the largest power of two in a 32-bit int, so doubling once too often would
    // overflow.
    for (const auto& [size, side] : {std::pair(1, 32), {32, 32}, {33, 64}, {1000, 1024}, {1 << 30, 1 << 30}})
        EXPECT_EQ(NextPowerOfTwo(size), side);
}
} // namespace
