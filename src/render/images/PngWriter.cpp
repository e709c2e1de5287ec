/*
 * Writes ARGB pixels as PNG pictures with libpng, and copies rows of pixels or the back buffer
 * into new textures. SaveTexturePng locks a texture and passes its pixels to WritePng, which packs
 * and writes one row at a time. CreateTextureFromBackBuffer passes the locked frame to
 * CreateTextureFromRows. Locked pixels are used only between the lock and the unlock.
 */
#include "render/images/PngWriter.h"

#include "core/Log.h"
#include "render/Gfx.h"
#include "render/images/Pixel.h"
#include "render/images/krPNGError.h"

#include <cstring>
#include <memory>
#include <vector>

#include <png.h>

namespace {
struct Writer {
    Writer()
        : png(png_create_write_struct(
              PNG_LIBPNG_VER_STRING, nullptr,
              [](png_structp, png_const_charp message) {
                  Log("LIBPNG Error: %s", message);
                  // An error handler of libpng must not return. The exception leaves the libpng
                  // call and ends in the handler of WritePng.
                  throw krPNGError();
              },
              [](png_structp, png_const_charp message) { Log("LIBPNG Warning: %s", message); }))
    {
        if (png)
            info = png_create_info_struct(png);
        if (!info)
            throw krPNGError();
    }
    // Also runs when an exception leaves the body of WritePng, so a failed picture frees its
    // structures too.
    ~Writer() { png_destroy_write_struct(&png, &info); }
    Writer(const Writer&) = delete;
    Writer& operator=(const Writer&) = delete;

    png_structp png;
    png_infop info = nullptr;
};

// Copies pixels to the row. The size of a pixel selects the channels: 1 byte for alpha, 3 for blue, green and
// red, 4 for all channels.
void PackRow(const std::uint32_t* pixels, std::vector<std::uint8_t>& row, std::size_t pixelSize)
{
    for (std::size_t x = 0; x < row.size() / pixelSize; ++x) {
        // On a little-endian machine, a word lies in memory as blue, green, red, alpha. Copying 3
        // bytes therefore drops alpha: 0xFF102030 gives 30 20 10.
        if (pixelSize == 1)
            row[x] = static_cast<std::uint8_t>(GetAlpha(pixels[x]));
        else
            std::memcpy(&row[x * pixelSize], &pixels[x], pixelSize);
    }
}
} // namespace

// Doesn't close the file, even on failure; that is left to the caller.
bool WritePng(std::FILE* file, const std::uint32_t* pixels, int width, int height, int depth)
try {
    if (depth != 8 && depth != 24 && depth != 32)
        return false;
    const int colorType = depth == 8    ? PNG_COLOR_TYPE_GRAY
                          : depth == 24 ? PNG_COLOR_TYPE_RGB
                                        : PNG_COLOR_TYPE_RGB_ALPHA;
    const Writer writer;
    png_init_io(writer.png, file);
    png_set_IHDR(writer.png, writer.info, static_cast<png_uint_32>(width), static_cast<png_uint_32>(height),
                 8, colorType, PNG_INTERLACE_NONE, PNG_COMPRESSION_TYPE_DEFAULT, PNG_FILTER_TYPE_DEFAULT);
    png_write_info(writer.png, writer.info);
    // The rows have blue first, but PNG stores red first, so libpng has to swap them. Grey rows
    // aren't affected.
    png_set_bgr(writer.png);

    const auto pixelSize = static_cast<std::size_t>(depth) / 8;
    std::vector<std::uint8_t> row(static_cast<std::size_t>(width) * pixelSize);
    for (int y = 0; y < height; ++y) {
        PackRow(pixels + static_cast<std::ptrdiff_t>(y) * width, row, pixelSize);
        png_write_row(writer.png, row.data());
    }
    png_write_end(writer.png, writer.info);
    return true;
} catch (const krPNGError&) {
    return false;
}

bool SaveTexturePng(int texture, const std::string& fileName, int depth)
{
    std::FILE* file = std::fopen(fileName.c_str(), "wb");
    if (!file)
        return false;
    int pitch = 0;
    // Stays false if the lock fails. The file is closed even then, because fclose comes first in
    // the return expression.
    bool written = false;
    if (const std::uint32_t* pixels = Gfx::Instance().LockTexture(texture, pitch)) {
        // The rows of a texture have no gaps between them, as WritePng expects.
        const math::vector2 size = Gfx::Instance().GetTextureSize(texture);
        written = WritePng(file, pixels, static_cast<int>(size.x), static_cast<int>(size.y), depth);
        Gfx::Instance().UnlockTexture(texture);
    }
    // fclose writes the last bytes, and can fail.
    return std::fclose(file) == 0 && written;
}

int CreateTextureFromRows(const void* rows, int height, int pitch)
{
    // A pixel has 4 bytes, so a pitch of 5120 makes a texture 1280 pixels wide. Its rows are then
    // as long as the source rows, and one memcpy can copy them together, provided that the texture
    // has no gaps between its rows.
    const int texture = Gfx::Instance().CreateTexture(pitch / 4, height);
    int texturePitch = 0;
    if (std::uint32_t* pixels = Gfx::Instance().LockTexture(texture, texturePitch)) {
        std::memcpy(pixels, rows, static_cast<std::size_t>(height) * static_cast<std::size_t>(pitch));
        Gfx::Instance().UnlockTexture(texture);
    }
    return texture;
}

int CreateTextureFromBackBuffer(int& width, int& height)
{
    int pitch = 0;
    const std::uint32_t* rows = Gfx::Instance().LockBackBuffer(width, height, pitch);
    if (!rows)
        return -1;
    // The width of the texture comes from the pitch, so it is larger than `width` if the rows of
    // the back buffer are padded. The copy must be finished before the unlock.
    const int texture = CreateTextureFromRows(rows, height, pitch);
    Gfx::Instance().UnlockBackBuffer();
    Log("CreateTextureFromBackBuffer w: %i", width);
    Log("CreateTextureFromBackBuffer h: %i", height);
    Log("CreateTextureFromBackBuffer pitch: %i", pitch);
    return texture;
}
