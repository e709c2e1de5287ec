/*
 * Decodes the input as a DDS image and ignores the result.
 */
#include "render/images/DdsFile.h"
#include "render/images/ImageDecoders.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size)
{
    DecodedImage image;
    DecodeDds({data, size}, image);
    return 0;
}
