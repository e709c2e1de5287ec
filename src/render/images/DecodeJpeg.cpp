#include "render/images/ImageDecoders.h"
#include "render/images/Pixel.h"

#include <cstdio>
#include <vector>

#include <jerror.h>
#include <jpeglib.h>

namespace {
struct JpegError {
};

// Holds the library's structures, and frees them even after an exception.
struct Decompressor {
    Decompressor()
    {
        info.err = jpeg_std_error(&errors);
        errors.error_exit = [](j_common_ptr) { throw JpegError(); };
        // If the data ends too early, the library only warns and invents the rest. Treat this as an error.
        errors.emit_message = [](j_common_ptr common, int) {
            if (common->err->msg_code == JWRN_JPEG_EOF || common->err->msg_code == JWRN_HIT_MARKER)
                throw JpegError();
        };
        jpeg_create_decompress(&info);
    }
    ~Decompressor() { jpeg_destroy_decompress(&info); }
    Decompressor(const Decompressor&) = delete;
    Decompressor& operator=(const Decompressor&) = delete;

    jpeg_error_mgr errors;
    jpeg_decompress_struct info;
};

// If the header promises more pixels than this per byte of the file, treat the file as damaged.
constexpr std::size_t MOST_PIXELS_PER_BYTE = 1024;
} // namespace

bool DecodeJpeg(std::span<const std::uint8_t> file, DecodedImage& image, int channel)
try {
    Decompressor decompressor;
    jpeg_decompress_struct& info = decompressor.info;
    jpeg_mem_src(&info, file.data(), file.size());
    jpeg_read_header(&info, TRUE);

    const auto width = static_cast<int>(info.image_width);
    const auto height = static_cast<int>(info.image_height);
    const std::size_t count = static_cast<std::size_t>(width) * static_cast<std::size_t>(height);
    const bool isMask = image.pixels != nullptr;
    if (info.num_components != 3 || count / MOST_PIXELS_PER_BYTE > file.size() ||
        (isMask && (width != image.width || height != image.height)))
        return false;

    // In memory, the ARGB words begin with the blue byte.
    info.out_color_space = JCS_EXT_BGRA;
    jpeg_start_decompress(&info);
    auto pixels = std::make_unique_for_overwrite<std::uint32_t[]>(count);
    while (info.output_scanline < info.output_height) {
        auto* row = reinterpret_cast<JSAMPROW>(
            &pixels[static_cast<std::size_t>(info.output_scanline) * static_cast<std::size_t>(width)]);
        jpeg_read_scanlines(&info, &row, 1);
    }
    jpeg_finish_decompress(&info);

    if (isMask) {
        const int shift = channel == 1 ? GREEN_SHIFT : channel == 2 ? RED_SHIFT : BLUE_SHIFT;
        for (std::size_t i = 0; i < count; ++i)
            image.pixels[i] = (image.pixels[i] & 0x00FFFFFF) | (pixels[i] >> shift & 0xFF) << ALPHA_SHIFT;
    } else {
        image = {std::move(pixels), width, height, 24};
    }
    return true;
} catch (const JpegError&) {
    return false;
}
