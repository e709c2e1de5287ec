/*
 * Decodes a PNG file with libpng, either into a new picture or into the alpha channel of an
 * existing one. DecodePng takes the second way if the image already has pixels. It opens the file
 * through Reader and ReadBytes, checks the header, and lets ReadPixels fetch the converted rows.
 * Errors of the library arrive as krPNGError and become a return value of false. The image is
 * changed only after ReadPixels has succeeded.
 */
#include "core/ByteReader.h"
#include "render/images/ImageDecoders.h"
#include "render/images/Pixel.h"
#include "render/images/krPNGError.h"

#include <cstring>
#include <vector>

#include <png.h>

namespace {
struct Reader {
    // The library's error handler must not return, so it throws. Warnings are ignored.
    Reader()
        : png(png_create_read_struct(
              PNG_LIBPNG_VER_STRING, nullptr, [](png_structp, png_const_charp) { throw krPNGError(); },
              [](png_structp, png_const_charp) {}))
    {
        if (png)
            info = png_create_info_struct(png);
        // `info` also stays null if `png` couldn't be created, so this check covers both.
        if (!info)
            throw krPNGError();
    }
    ~Reader() { png_destroy_read_struct(&png, &info, nullptr); }
    Reader(const Reader&) = delete;
    Reader& operator=(const Reader&) = delete;

    png_structp png;
    png_infop info = nullptr;
};

void ReadBytes(png_structp png, png_bytep destination, png_size_t size)
{
    auto& file = *static_cast<ByteReader*>(png_get_io_ptr(png));
    const auto bytes = file.ReadBytes(size);
    // png_error ends in the handler that throws, so the copy below never runs with too few bytes.
    if (bytes.size() < size)
        png_error(png, "The file is cut short");
    std::memcpy(destination, bytes.data(), size);
}

// Makes the library convert every format to blue, green, red and alpha bytes, which form ARGB words.
void RequestWords(const Reader& reader)
{
    // Call this before ReadPixels, where png_read_update_info puts the requested conversions into
    // effect. Pictures without alpha get 0xFF as their fourth byte.
    png_set_gray_to_rgb(reader.png);
    png_set_bgr(reader.png);
    png_set_add_alpha(reader.png, 0xFF, PNG_FILLER_AFTER);
}

// Reads the picture with one byte for each channel.
template <class Pixel>
std::unique_ptr<Pixel[]> ReadPixels(const Reader& reader, std::size_t width, std::size_t height)
{
    png_set_strip_16(reader.png);
    // Turns palette indexes into colours, small grey values into whole bytes, and transparency
    // entries into an alpha channel.
    png_set_expand(reader.png);
    constexpr double SCREEN_GAMMA = 2.2;
    // This value remains if the file has no gamma entry. Its product with the screen's gamma is
    // about 1, which leaves the colours as they are.
    double gamma = 0.45455;
    png_get_gAMA(reader.png, reader.info, &gamma);
    png_set_gamma(reader.png, SCREEN_GAMMA, gamma);
    png_set_interlace_handling(reader.png);
    png_read_update_info(reader.png, reader.info);
    // The library writes rows of its own size into the array, so a different size would overrun it
    // or leave gaps. A row of 100 words must have 400 bytes.
    if (png_get_rowbytes(reader.png, reader.info) != width * sizeof(Pixel))
        throw krPNGError();

    auto pixels = std::make_unique_for_overwrite<Pixel[]>(width * height);
    std::vector<png_bytep> rows(height);
    for (std::size_t y = 0; y < height; ++y)
        rows[y] = reinterpret_cast<png_bytep>(&pixels[y * width]);
    // Interlaced files visit the rows several times, so the library gets pointers to all of them
    // at once.
    png_read_image(reader.png, rows.data());
    png_read_end(reader.png, nullptr);
    return pixels;
}

// Replaces the alpha of each pixel and keeps its colour. `getAlpha` receives the index of the
// pixel, counted row by row.
template <class GetAlphaAt>
void SetAlphas(DecodedImage& image, GetAlphaAt getAlpha)
{
    const std::size_t count = static_cast<std::size_t>(image.width) * static_cast<std::size_t>(image.height);
    std::uint32_t* const pixels = image.pixels.get();
    for (std::size_t i = 0; i < count; ++i)
        pixels[i] = (pixels[i] & 0x00FFFFFF) | static_cast<std::uint32_t>(getAlpha(i)) << ALPHA_SHIFT;
}
} // namespace

bool DecodePng(std::span<const std::uint8_t> file, DecodedImage& image)
try {
    constexpr std::size_t SIGNATURE_SIZE = 8;
    if (file.size() < SIGNATURE_SIZE || png_sig_cmp(file.data(), 0, SIGNATURE_SIZE) != 0)
        return false;

    Reader reader;
    ByteReader bytes(file);
    png_set_read_fn(reader.png, &bytes, ReadBytes);
    png_read_info(reader.png, reader.info);

    const auto width = static_cast<int>(png_get_image_width(reader.png, reader.info));
    const auto height = static_cast<int>(png_get_image_height(reader.png, reader.info));
    const bool isMask = image.pixels != nullptr;
    if (isMask && (width != image.width || height != image.height))
        return false;
    const int colorType = png_get_color_type(reader.png, reader.info);
    // Palette pictures have the colour bit too, so they don't count as grey.
    const bool isGrey = (colorType & PNG_COLOR_MASK_COLOR) == 0;
    const bool isTransparent =
        (colorType & PNG_COLOR_MASK_ALPHA) != 0 || png_get_valid(reader.png, reader.info, PNG_INFO_tRNS) != 0;
    if (isGrey && isTransparent && !isMask)
        return false;
    // The compression packs at most 1032 bytes into one. If the file is too short for the picture, return
    // before memory is allocated.
    const std::size_t rowSize = png_get_rowbytes(reader.png, reader.info);
    // The row size is still that of the stored format here. With 1000 x 1000 pixels of 3 bytes, a
    // file below 2906 bytes is refused.
    if (rowSize * static_cast<std::size_t>(height) / 1032 > file.size())
        return false;

    const auto columns = static_cast<std::size_t>(width);
    const auto rows = static_cast<std::size_t>(height);
    // Most masks are grey. Reading them with one byte per pixel needs less memory and time.
    if (isMask && isGrey && !isTransparent) {
        const auto greys = ReadPixels<std::uint8_t>(reader, columns, rows);
        SetAlphas(image, [&](std::size_t i) { return greys[i]; });
        return true;
    }
    RequestWords(reader);
    auto pixels = ReadPixels<std::uint32_t>(reader, columns, rows);
    // A mask with colours or transparency supplies its red channel as the alpha.
    if (isMask)
        SetAlphas(image, [&](std::size_t i) { return GetRed(pixels[i]); });
    else
        image = {std::move(pixels), width, height, 32};
    return true;
} catch (const krPNGError&) {
    return false;
}
