#include "render/images/ImageDecoders.h"

// Passes each input to every decoder in ImageDecoders.h. All of them except DecodeTga refuse a file without
// their format's signature.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size)
{
    const std::span file(data, size);
    const auto decode = [file](auto decoder) {
        DecodedImage image;
        // The second time, the image already has pixels, so some decoders read the file as a mask.
        if (decoder(file, image))
            decoder(file, image);
    };
    decode(DecodeTga);
    decode([](auto bytes, DecodedImage& image) { return DecodeGif(bytes, image); });
    decode([](auto bytes, DecodedImage& image) { return DecodeJpeg(bytes, image); });
    decode(DecodePng);
    decode(DecodePsd);
    return 0;
}
