/*
 * Turns DDS data into 32-bit pixel words, and writes such words back as an uncompressed file.
 * DecodeDds checks the header through ReadDdsSize, and then hands over to DecodeBlocks for a DXT
 * code or to DecodePlain for colour masks. Both compare the file's length with the size of the
 * picture before they allocate memory. They read the data directly behind the header and ignore
 * whatever follows the first picture.
 */
#include "render/images/DdsFile.h"

#include "render/images/ImageDecoders.h"
#include "render/images/Pixel.h"

#include <array>
#include <bit>

namespace {
// The magic word and the header behind it. All offsets below lie within these 128 bytes, so one
// check of the file's size covers every read of a header field.
constexpr std::size_t HEADER_SIZE = 4 + 124;
constexpr int LARGEST_SIDE = 16384;

// Offsets in the file.
constexpr std::size_t MAGIC = 0;
constexpr std::size_t SIZE = 4;
constexpr std::size_t FLAGS = 8;
constexpr std::size_t HEIGHT = 12;
constexpr std::size_t WIDTH = 16;
constexpr std::size_t PITCH = 20;
constexpr std::size_t FORMAT_SIZE = 76;
constexpr std::size_t FORMAT_FLAGS = 80;
constexpr std::size_t FORMAT_CODE = 84;
constexpr std::size_t BITS = 88;
constexpr std::size_t MASKS = 92; // red, green, blue, alpha
constexpr std::size_t CAPS = 108;
constexpr std::size_t CAPS_2 = 112;

constexpr std::uint32_t DDS_MAGIC = 0x20534444; // "DDS "
constexpr std::uint32_t HAS_ALPHA = 0x1;
constexpr std::uint32_t HAS_CODE = 0x4;
constexpr std::uint32_t HAS_RGB = 0x40;
constexpr std::uint32_t CUBE_OR_VOLUME = 0x200 | 0x200000;

// Puts the lowest byte first, whatever the byte order of the machine. With a count of 2, the bytes
// 0x34 and 0x12 give 0x1234. The caller must make sure that `count` bytes are there.
std::uint32_t ReadWord(const std::uint8_t* bytes, int count = 4)
{
    std::uint32_t value = 0;
    for (int i = 0; i < count; ++i)
        value |= std::uint32_t{bytes[i]} << (8 * i);
    return value;
}

// Returns one channel of a pixel, converted to 8 bits. If the mask is 0, returns `missing`.
int GetChannel(std::uint32_t pixel, std::uint32_t mask, int missing)
{
    if (mask == 0)
        return missing;
    // The largest value that the mask allows becomes 255, and adding half of it rounds to the
    // nearest result. For a mask of 5 bits, 16 becomes (16 * 255 + 15) / 31 = 132. The 64 bits are
    // needed because a wide mask's value times 255 can exceed 32 bits.
    const std::uint64_t highest = mask >> std::countr_zero(mask);
    const std::uint64_t value = (pixel & mask) >> std::countr_zero(mask);
    return static_cast<int>((value * 255 + highest / 2) / highest);
}

// Expects the size and `bits` in the image to be set, with 16, 24 or 32 bits. Reads the rows as
// directly adjacent, without padding.
bool DecodePlain(std::span<const std::uint8_t> file, DecodedImage& image)
{
    const int bytes = image.bits / 8;
    const auto width = static_cast<std::size_t>(image.width);
    const auto height = static_cast<std::size_t>(image.height);
    const std::size_t rowSize = width * static_cast<std::size_t>(bytes);
    if (file.size() < HEADER_SIZE + rowSize * height)
        return false;
    std::array<std::uint32_t, 4> masks{};
    for (std::size_t i = 0; i < 4; ++i)
        masks[i] = ReadWord(&file[MASKS + 4 * i]);
    // Without the flag, the content of the alpha mask has no meaning. A mask of 0 makes GetChannel
    // return 255, so the picture becomes opaque.
    if (!(ReadWord(&file[FORMAT_FLAGS]) & HAS_ALPHA))
        masks[3] = 0;

    image.pixels = std::make_unique_for_overwrite<std::uint32_t[]>(width * height);
    const std::uint8_t* source = file.data() + HEADER_SIZE;
    for (std::size_t i = 0; i < width * height; ++i, source += bytes) {
        const std::uint32_t pixel = ReadWord(source, bytes);
        image.pixels[i] = PackPixel(GetChannel(pixel, masks[3], 255), GetChannel(pixel, masks[0], 0),
                                    GetChannel(pixel, masks[1], 0), GetChannel(pixel, masks[2], 0));
    }
    return true;
}

// Converts a colour with 5 bits of red, 6 of green and 5 of blue to an opaque pixel.
std::uint32_t Expand565(std::uint32_t color)
{
    return PackPixel(255, GetChannel(color, 0xF800, 0), GetChannel(color, 0x7E0, 0),
                     GetChannel(color, 0x1F, 0));
}

// Weighs each channel by the given parts and rounds down. With 2 parts of 255 and 1 part of 0, the
// result is 170. The alpha is 255 in any case.
std::uint32_t Mix(std::uint32_t a, std::uint32_t b, int partsOfA, int partsOfB)
{
    const int parts = partsOfA + partsOfB;
    const auto mix = [&](int x, int y) { return (x * partsOfA + y * partsOfB) / parts; };
    return PackPixel(255, mix(GetRed(a), GetRed(b)), mix(GetGreen(a), GetGreen(b)),
                     mix(GetBlue(a), GetBlue(b)));
}

// Returns the four colours of a block. In a DXT1 block, one of them can be transparent.
std::array<std::uint32_t, 4> GetPalette(const std::uint8_t* block, bool mayBeTransparent)
{
    const std::uint32_t first = ReadWord(block, 2);
    const std::uint32_t second = ReadWord(block + 2, 2);
    const std::uint32_t a = Expand565(first);
    const std::uint32_t b = Expand565(second);
    // The order of the two stored 16-bit values selects the kind of palette, so they are compared
    // before the conversion. If the first isn't larger, the third colour is the middle and the
    // fourth is fully transparent. Other blocks have two colours in between, at one third and two
    // thirds.
    if (mayBeTransparent && first <= second)
        return {a, b, Mix(a, b, 1, 1), 0};
    return {a, b, Mix(a, b, 2, 1), Mix(a, b, 1, 2)};
}

// Each byte holds two alphas of 4 bits, the lower half first. The factor 17 spreads 0 to 15 over 0
// to 255, so 8 becomes 136.
std::array<int, 16> GetPlainAlphas(const std::uint8_t* block)
{
    std::array<int, 16> alphas{};
    for (std::size_t i = 0; i < 16; ++i)
        alphas[i] = (block[i / 2] >> (i % 2 * 4) & 0xF) * 17;
    return alphas;
}

std::array<int, 16> GetMixedAlphas(const std::uint8_t* block)
{
    const int a = block[0];
    const int b = block[1];
    std::array<int, 8> palette{a, b, 0, 0, 0, 0, 0, 255};
    // If a > b, six steps between them fill the entries 2 to 7, replacing the 255. With 200 and
    // 60, entry 2 is (200 * 6 + 60) / 7 = 180. Otherwise four steps fill the entries 2 to 5, and
    // the entries 6 and 7 stay 0 and 255.
    const int steps = a > b ? 7 : 5;
    for (int i = 1; i < steps; ++i)
        palette[static_cast<std::size_t>(i) + 1] = (a * (steps - i) + b * i) / steps;
    // Sixteen indexes of 3 bits take 48 bits, which is why the six bytes are joined in a 64-bit
    // value.
    const std::uint64_t choices = ReadWord(block + 2) | std::uint64_t{ReadWord(block + 6, 2)} << 32;
    std::array<int, 16> alphas{};
    for (std::size_t i = 0; i < 16; ++i)
        alphas[i] = palette[choices >> (3 * i) & 7];
    return alphas;
}

bool DecodeBlocks(std::span<const std::uint8_t> file, char kind, DecodedImage& image)
{
    const auto width = static_cast<std::size_t>(image.width);
    const auto height = static_cast<std::size_t>(image.height);
    const std::size_t blockSize = kind == '1' ? 8 : 16;
    // Blocks cover 4 x 4 pixels, and the file stores incomplete ones in full. A width of 5 needs
    // two blocks.
    const std::size_t blocksInRow = (width + 3) / 4;
    if (file.size() < HEADER_SIZE + blocksInRow * ((height + 3) / 4) * blockSize)
        return false;

    image.pixels = std::make_unique_for_overwrite<std::uint32_t[]>(width * height);
    const std::uint8_t* block = file.data() + HEADER_SIZE;
    for (std::size_t top = 0; top < height; top += 4) {
        for (std::size_t left = 0; left < width; left += 4, block += blockSize) {
            // The colours are the last 8 bytes of a block. In DXT1 that is the whole block, while
            // in the other kinds 8 bytes of alphas come first.
            const std::uint8_t* colors = block + blockSize - 8;
            const std::array<std::uint32_t, 4> palette = GetPalette(colors, kind == '1');
            const std::uint32_t choices = ReadWord(colors + 4);
            std::array<int, 16> alphas{};
            if (kind != '1')
                alphas = kind == '3' ? GetPlainAlphas(block) : GetMixedAlphas(block);
            for (std::size_t i = 0; i < 16; ++i) {
                const std::size_t x = left + i % 4;
                const std::size_t y = top + i / 4;
                // Blocks at the right and bottom edges can reach beyond the picture. Their surplus
                // pixels must not be written, because they would land in the next row or behind
                // the array.
                if (x >= width || y >= height)
                    continue;
                std::uint32_t pixel = palette[choices >> (2 * i) & 3];
                if (kind != '1')
                    pixel = (pixel & 0xFFFFFF) | static_cast<std::uint32_t>(alphas[i]) << ALPHA_SHIFT;
                image.pixels[y * width + x] = pixel;
            }
        }
    }
    return true;
}
} // namespace

bool ReadDdsSize(std::span<const std::uint8_t> file, int& width, int& height)
{
    if (file.size() < HEADER_SIZE || ReadWord(&file[MAGIC]) != DDS_MAGIC)
        return false;
    const std::uint32_t w = ReadWord(&file[WIDTH]);
    const std::uint32_t h = ReadWord(&file[HEIGHT]);
    // Compares the unsigned values before the conversion, so huge numbers can't turn into negative
    // sizes. The output parameters are set only after all checks.
    if (w < 1 || h < 1 || w > LARGEST_SIDE || h > LARGEST_SIDE)
        return false;
    width = static_cast<int>(w);
    height = static_cast<int>(h);
    return true;
}

bool DecodeDds(std::span<const std::uint8_t> file, DecodedImage& image)
{
    DecodedImage decoded;
    // ReadDdsSize has to run first, because it makes sure that the header is complete before other
    // fields are read.
    if (!ReadDdsSize(file, decoded.width, decoded.height) || ReadWord(&file[CAPS_2]) & CUBE_OR_VOLUME)
        return false;
    const std::uint32_t flags = ReadWord(&file[FORMAT_FLAGS]);
    bool done = false;
    if (flags & HAS_CODE) {
        const std::uint8_t* code = &file[FORMAT_CODE];
        const char kind = static_cast<char>(code[3]);
        decoded.bits = 32;
        done = code[0] == 'D' && code[1] == 'X' && code[2] == 'T' &&
               (kind == '1' || kind == '3' || kind == '5') && DecodeBlocks(file, kind, decoded);
    } else if (flags & HAS_RGB) {
        const std::uint32_t bits = ReadWord(&file[BITS]);
        decoded.bits = static_cast<int>(bits);
        done = (bits == 16 || bits == 24 || bits == 32) && DecodePlain(file, decoded);
    }
    // The caller's image changes only if everything was decoded.
    if (done)
        image = std::move(decoded);
    return done;
}

// `pixels` must hold width * height words, row after row without gaps.
std::vector<std::uint8_t> EncodeDds(const std::uint32_t* pixels, int width, int height)
{
    const std::size_t count = static_cast<std::size_t>(width) * static_cast<std::size_t>(height);
    std::vector<std::uint8_t> file(HEADER_SIZE + count * 4);
    const auto write = [&](std::size_t at, std::uint32_t value) {
        for (std::size_t i = 0; i < 4; ++i)
            file[at + i] = static_cast<std::uint8_t>(value >> (8 * i));
    };
    write(MAGIC, DDS_MAGIC);
    write(SIZE, 124);
    write(FLAGS, 0x1 | 0x2 | 0x4 | 0x8 | 0x1000); // caps, height, width, pitch, format
    write(HEIGHT, static_cast<std::uint32_t>(height));
    write(WIDTH, static_cast<std::uint32_t>(width));
    write(PITCH, static_cast<std::uint32_t>(width) * 4);
    write(FORMAT_SIZE, 32);
    write(FORMAT_FLAGS, HAS_ALPHA | HAS_RGB);
    write(BITS, 32);
    // The masks match the layout of the words, so pixels can be written as they are. As each mask
    // has 8 bits, GetChannel returns the same values when the file is decoded again.
    const std::uint32_t masks[] = {0xFF0000, 0xFF00, 0xFF, 0xFF000000};
    for (std::size_t i = 0; i < 4; ++i)
        write(MASKS + 4 * i, masks[i]);
    write(CAPS, 0x1000); // a texture
    for (std::size_t i = 0; i < count; ++i)
        write(HEADER_SIZE + 4 * i, pixels[i]);
    return file;
}
