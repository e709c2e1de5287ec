#include "render/PictureFile.h"

#include "core/Log.h"
#include "core/StringUtils.h"
#include "loading/FileBuffer.h"
#include "render/images/DdsFile.h"

namespace {
// Returns the position of the extension in the name. Ignores case, and allows more text after the extension.
std::size_t FindExtension(const std::string& name, const char* extension)
{
    return ToLower(name).find(extension);
}

bool HasExtension(const std::string& name, const char* extension)
{
    return FindExtension(name, extension) != std::string::npos;
}

std::span<const std::uint8_t> GetBytes(const FileBuffer& file)
{
    return {reinterpret_cast<const std::uint8_t*>(file.GetData()), file.GetSize()};
}

// Adds transparency to a JPEG picture. JPEG files can't store transparency, so read it from a GIF file of the
// same name or, if there is none, from a PNG file.
void AddMask(const std::string& stem, DecodedImage& image)
{
    const FileBuffer gif(stem + ".gif");
    if (gif.IsValid()) {
        if (!DecodeGif(GetBytes(gif), image))
            Log("%s.gif can't be the mask of a picture of %i x %i: the picture stays opaque", stem.c_str(),
                image.width, image.height);
        return;
    }
    const FileBuffer png(stem + ".png");
    if (png.IsValid() && !DecodePng(GetBytes(png), image))
        Log("%s.png can't be the mask of a picture of %i x %i: the picture stays opaque", stem.c_str(),
            image.width, image.height);
}
} // namespace

bool ReadPicture(const std::string& name, DecodedImage& image)
{
    const FileBuffer file(name);
    if (!file.IsValid())
        return false;
    if (HasExtension(name, ".dds"))
        return DecodeDds(GetBytes(file), image);
    if (HasExtension(name, ".tga"))
        return DecodeTga(GetBytes(file), image);
    if (HasExtension(name, ".png"))
        return DecodePng(GetBytes(file), image);
    for (const char* extension : {".jpg", ".jpeg"}) {
        if (!HasExtension(name, extension))
            continue;
        if (!DecodeJpeg(GetBytes(file), image))
            return false;
        AddMask(name.substr(0, FindExtension(name, extension)), image);
        return true;
    }
    return HasExtension(name, ".psd") && DecodePsd(GetBytes(file), image);
}

math::vector2 ReadPictureSize(const std::string& name)
{
    DecodedImage image;
    if (HasExtension(name, ".dds")) {
        // Don't decode the picture: the header contains the size.
        const FileBuffer file(name);
        if (file.IsValid() && ReadDdsSize(GetBytes(file), image.width, image.height))
            return {image.width, image.height};
        return {-1, -1};
    }
    return ReadPicture(name, image) ? math::vector2(image.width, image.height) : math::vector2(-1, -1);
}
