/*
 * Builds small GIF, JPEG and PNG files in memory, as input for tests of picture loading. The GIF
 * is put together byte by byte, with PackCodes as its compressor, while libjpeg and libpng write
 * the other two formats. The results are plain byte vectors, so no file on disk is involved.
 */
#include "support/TestImages.h"

#include <cstdio>
#include <cstdlib>
#include <map>
#include <string>

#include <jpeglib.h>
#include <png.h>

void Append(Bytes& bytes, const Bytes& more)
{
    bytes.insert(bytes.end(), more.begin(), more.end());
}

// Writes the lowest byte first: 300 in two bytes becomes 0x2C, 0x01. The size can be at most 4,
// the bytes of an int.
void AppendLittle(Bytes& bytes, int value, int size)
{
    for (int i = 0; i < size; ++i)
        bytes.push_back(static_cast<std::uint8_t>(value >> 8 * i));
}

// Writes the highest of the chosen bytes first: 0x102030 in three bytes becomes 0x10, 0x20, 0x30.
void AppendBig(Bytes& bytes, int value, int size)
{
    for (int i = size - 1; i >= 0; --i)
        bytes.push_back(static_cast<std::uint8_t>(value >> 8 * i));
}

namespace {
// Compresses 2-bit colour numbers for a GIF. Once the table of codes is full, it isn't cleared, but used
// until the end.
Bytes PackCodes(const std::vector<std::uint8_t>& indexes)
{
    // The four colours take the codes 0 to 3, so these two follow, and new strings begin at 6.
    constexpr int CLEAR = 4;
    constexpr int END = 5;
    std::map<std::string, int> table;
    for (char i = 0; i < 4; ++i)
        table[{i}] = i;
    Bytes packed;
    std::uint32_t buffer = 0;
    int buffered = 0;
    int bits = 3;
    const auto write = [&](int code) {
        // Codes fill each byte from its lowest bit. The indexes 1, 1, 1 become the codes 4, 1, 6,
        // 5 of three bits each, and so the bytes 0x8C, 0x0B.
        buffer |= static_cast<std::uint32_t>(code) << buffered;
        for (buffered += bits; buffered >= 8; buffered -= 8, buffer >>= 8)
            packed.push_back(static_cast<std::uint8_t>(buffer));
    };

    write(CLEAR);
    int next = END + 1;
    std::string known;
    for (const std::uint8_t index : indexes) {
        std::string longer = known;
        longer.push_back(static_cast<char>(index));
        if (table.contains(longer)) {
            known = longer;
            continue;
        }
        write(table[known]);
        // GIF codes have at most 12 bits, so 4095 is the last number that can be given to a
        // string.
        if (next < 4096) {
            // If the number of the new string no longer fits in `bits` bits, write the following codes with
            // one more bit. The decoder's table is one string behind, so the decoder widens its codes when
            // its table is full.
            if (next == 1 << bits)
                ++bits;
            table[longer] = next++;
        }
        known.assign(1, static_cast<char>(index));
    }
    write(table[known]);
    // The decoder adds one more string after the last code, so END may already need the wider
    // form. At 12 bits the width stays.
    if (next == 1 << bits && bits < 12)
        ++bits;
    write(END);
    // Writes the bits that don't fill a byte.
    packed.push_back(static_cast<std::uint8_t>(buffer));
    return packed;
}
} // namespace

Bytes MakeGif(const GifPicture& picture)
{
    Bytes file = {'G', 'I', 'F', '8', '9', 'a'};
    AppendLittle(file, picture.screenWidth, 2);
    AppendLittle(file, picture.screenHeight, 2);
    // 0x81 announces a global table of four colours, which must match the length of GIF_COLORS.
    Append(file, {0x81, 0, 0});
    for (const std::uint32_t color : GIF_COLORS)
        AppendBig(file, static_cast<int>(color & 0xFFFFFF), 3);
    // A comment block, which a decoder has to skip.
    Append(file, {'!', 0xFE, 2, 'h', 'i', 0});
    if (picture.transparent >= 0)
        Append(file, {'!', 0xF9, 4, 1, 0, 0, std::uint8_t(picture.transparent), 0});

    file.push_back(',');
    for (const int value : {picture.left, picture.top, picture.width, picture.height})
        AppendLittle(file, value, 2);
    // The flag only declares the order of rows. The indexes are written as given, so for an
    // interlaced picture the caller must supply them in interlaced order.
    file.push_back(picture.interlaced ? 0x40 : 0);
    // The width of a colour number in bits, from which the decoder derives the clear code, 1 << 2
    // = 4, as in PackCodes.
    file.push_back(2);
    const Bytes packed = PackCodes(picture.indexes);
    // Each block starts with its length in one byte, so 300 bytes are split into 255 and 45.
    for (std::size_t i = 0; i < packed.size(); i += 255) {
        const std::size_t size = std::min<std::size_t>(255, packed.size() - i);
        file.push_back(static_cast<std::uint8_t>(size));
        file.insert(file.end(), packed.begin() + static_cast<std::ptrdiff_t>(i),
                    packed.begin() + static_cast<std::ptrdiff_t>(i + size));
    }
    Append(file, {0, ';'});
    return file;
}

Bytes MakeJpeg(int width, int height, std::uint32_t color, bool progressive, int colorSpace)
{
    jpeg_error_mgr errors;
    jpeg_compress_struct info;
    // The standard handler ends the process on an error, so the arguments must be valid.
    info.err = jpeg_std_error(&errors);
    jpeg_create_compress(&info);
    unsigned char* data = nullptr;
    unsigned long size = 0;
    jpeg_mem_dest(&info, &data, &size);
    info.image_width = static_cast<JDIMENSION>(width);
    info.image_height = static_cast<JDIMENSION>(height);
    info.in_color_space = static_cast<J_COLOR_SPACE>(colorSpace);
    info.input_components = colorSpace == JCS_RGB ? 3 : 1;
    jpeg_set_defaults(&info);
    jpeg_set_quality(&info, 95, TRUE);
    if (progressive)
        jpeg_simple_progression(&info);
    jpeg_start_compress(&info, TRUE);
    Bytes row;
    // RGB takes the lower three bytes of the colour. With one component, only the lowest byte is
    // used.
    for (int x = 0; x < width; ++x)
        AppendBig(row, static_cast<int>(color), info.input_components);
    JSAMPROW rows = row.data();
    for (int y = 0; y < height; ++y)
        jpeg_write_scanlines(&info, &rows, 1);
    jpeg_finish_compress(&info);
    jpeg_destroy_compress(&info);
    // The buffer and its size are final only after jpeg_finish_compress. libjpeg allocates it with
    // malloc, so it is copied and then freed here.
    Bytes file(data, data + size);
    std::free(data);
    return file;
}

Bytes MakePng(const PngPicture& picture)
{
    png_structp png = png_create_write_struct(PNG_LIBPNG_VER_STRING, nullptr, nullptr, nullptr);
    png_infop info = png_create_info_struct(png);
    Bytes file;
    // libpng takes a plain function pointer, so the lambda can't capture `file` and gets it
    // through the I/O pointer.
    png_set_write_fn(
        png, &file,
        [](png_structp p, png_bytep data, png_size_t size) {
            Append(*static_cast<Bytes*>(png_get_io_ptr(p)), Bytes(data, data + size));
        },
        nullptr);
    png_set_IHDR(png, info, 2, 1, picture.bitDepth, picture.colorType,
                 picture.interlaced ? PNG_INTERLACE_ADAM7 : PNG_INTERLACE_NONE, PNG_COMPRESSION_TYPE_DEFAULT,
                 PNG_FILTER_TYPE_DEFAULT);
    if (picture.colorType == PNG_COLOR_TYPE_PALETTE) {
        const png_color palette[] = {{255, 0, 0}, {0, 255, 0}};
        png_set_PLTE(png, info, palette, 2);
    }
    if (!picture.transparency.empty()) {
        png_color_16 value{};
        value.gray = picture.transparency[0];
        // Passes both forms. libpng writes the alpha list for a palette, and the single value for
        // a grey picture.
        png_set_tRNS(png, info, picture.transparency.data(), static_cast<int>(picture.transparency.size()),
                     &value);
    }
    png_write_info(png, info);
    auto* row = const_cast<png_bytep>(picture.row.data());
    // Also runs all passes of an interlaced picture.
    png_write_image(png, &row);
    png_write_end(png, info);
    png_destroy_write_struct(&png, &info);
    return file;
}
