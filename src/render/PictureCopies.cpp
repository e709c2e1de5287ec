/*
 * Builds new textures on the CPU by cutting, greying, tinting or blending existing pixels, and
 * registers each result in Gfx under a name. The pixels come either from decoded picture files,
 * which are kept in memory for further calls, or from textures that Gfx already holds, which stay
 * locked while they are read. Every new texture goes through CreateFilledTexture, which asks a
 * small function for the colour of each pixel. Functions that return a number give -1 on failure,
 * and functions that return a name give an empty string.
 */
#include "render/PictureCopies.h"

#include "core/Log.h"
#include "loading/file.h"
#include "render/Gfx.h"
#include "render/PictureFile.h"
#include "render/images/Pixel.h"

#include <algorithm>
#include <cmath>

namespace {
// Returns the brightness, from 0 to 1.
float GetGrey(std::uint32_t pixel)
{
    return (0.3f * static_cast<float>(GetRed(pixel)) + 0.59f * static_cast<float>(GetGreen(pixel)) +
            0.11f * static_cast<float>(GetBlue(pixel))) /
           255;
}

int ToChannel(float value)
{
    // Only the upper end is limited, so the value must not be negative. 127.5 becomes 128, and 400
    // becomes 255.
    return static_cast<int>(std::lround(std::min(value, 255.0f)));
}

std::uint32_t MakeGrey(std::uint32_t pixel, float amount)
{
    // Pure red has a brightness of 0.3, so an amount of 0.5 gives 0.3 * 0.5 * 255 = 38.25, which
    // is grey 38. The alpha is kept.
    const int grey = ToChannel(GetGrey(pixel) * amount * 255);
    return PackPixel(GetAlpha(pixel), grey, grey, grey);
}

std::uint32_t BlendOver(std::uint32_t lower, std::uint32_t upper)
{
    const float share = static_cast<float>(GetAlpha(upper)) / 255;
    const auto mix = [&](int below, int above) { return LerpChannel(above, below, share); };
    // The transparent shares are multiplied. Two alphas of 128 give 255 - 127 * 127 / 255 = 192,
    // and one opaque pixel is enough to make the result opaque.
    const int alpha = 255 - (255 - GetAlpha(upper)) * (255 - GetAlpha(lower)) / 255;
    return PackPixel(alpha, mix(GetRed(lower), GetRed(upper)), mix(GetGreen(lower), GetGreen(upper)),
                     mix(GetBlue(lower), GetBlue(upper)));
}

// Returns the part of the rectangle that lies inside a texture of this size.
PixelBox ClipToTexture(const math::rect& rect, math::vector2 size)
{
    // The width or height is zero or negative if the rectangle lies outside, so callers must check
    // the box. In a texture 32 wide, a rectangle from -10 to 50 gives left 0 and width 32, but one
    // from 40 to 60 gives width -8.
    const int left = std::max(static_cast<int>(rect.left), 0);
    const int top = std::max(static_cast<int>(rect.top), 0);
    return {left, top, std::min(static_cast<int>(rect.right), static_cast<int>(size.x)) - left,
            std::min(static_cast<int>(rect.bottom), static_cast<int>(size.y)) - top};
}

// Keeps a texture locked for reading and writing until the end of the scope.
class LockedTexture
{
public:
    LockedTexture(Gfx& gfx, int texture) : m_gfx(gfx), m_texture(texture)
    {
        m_pixels = gfx.LockTexture(texture, m_pitch);
    }
    // Unlocking in the destructor covers the early returns of the functions that use this class.
    ~LockedTexture() { m_gfx.UnlockTexture(m_texture); }
    // A copy would unlock the same texture a second time.
    LockedTexture(const LockedTexture&) = delete;
    LockedTexture& operator=(const LockedTexture&) = delete;

    // Must be tested before a pixel is accessed, because the pointer is null if the lock failed.
    explicit operator bool() const { return m_pixels != nullptr; }
    // The pitch is the length of a row in bytes, and a pixel has 4 bytes. It can exceed the width
    // of the picture, so the width can't be used to find a row.
    std::uint32_t& operator()(int x, int y) { return m_pixels[y * (m_pitch / 4) + x]; }

private:
    Gfx& m_gfx;
    int m_texture;
    int m_pitch = 0;
    std::uint32_t* m_pixels;
};

// Creates a texture with the colours that getPixel returns. Like the texture of a picture file, it is padded.
template <class GetPixel>
int CreateFilledTexture(Gfx& gfx, int width, int height, GetPixel getPixel)
{
    // The rows follow each other without gaps, since only the width and height are passed on with
    // the data.
    std::vector<std::uint32_t> pixels;
    pixels.reserve(static_cast<std::size_t>(width) * static_cast<std::size_t>(height));
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            pixels.push_back(getPixel(x, y));
    return gfx.CreateTextureFromPixels(pixels.data(), width, height);
}
} // namespace

PictureCopies::PictureCopies(Gfx& gfx) : m_gfx(gfx) {}

// Defined here because the header only declares DecodedImage, and unique_ptr needs the complete
// type to delete it.
PictureCopies::~PictureCopies() = default;

// On entry, the right and bottom of `rect` hold the size of the whole picture. From then on it
// holds the place of the tile in the picture, even if loading the tile fails afterwards.
int PictureCopies::LoadTile(const std::string& file, int column, int row, math::rect& rect)
{
    // Neighbouring tiles share a column or a row of pixels, so that no seam is visible between them.
    const auto width = static_cast<int>(rect.right);
    const auto height = static_cast<int>(rect.bottom);
    // Tiles are 2048 x 1024 but start 2047 and 1023 pixels apart. In a picture 3000 wide, column 0
    // covers 0 to 2048, and column 1 covers 2047 to 3000.
    const int left = 2047 * column;
    const int top = 1023 * row;
    const int right = std::min(left + 2048, width);
    const int bottom = std::min(top + 1024, height);
    // There is no such tile, and `rect` stays as it was. With a width of 2047, column 1 would
    // start at the right edge and be empty.
    if (column < 0 || row < 0 || left >= right || top >= bottom)
        return -1;
    rect.Set(static_cast<float>(left), static_cast<float>(top), static_cast<float>(right),
             static_cast<float>(bottom));

    const std::string name = file + "_" + std::to_string(column) + "_" + std::to_string(row);
    // Look for the finished tile first, so that a repeated request doesn't decode the picture
    // again.
    if (const int found = m_gfx.FindTexture(name); found != -1)
        return found;
    // The data can also contain the tiles as separate files.
    if (file::Exists(name))
        return m_gfx.GetTexture(name);
    // Only one picture is kept decoded. Loading all tiles of a file in a row decodes it once,
    // while alternating between two files decodes one each time.
    if (m_tiledFile != file) {
        // Forget the old name before reading, so that after a failure it doesn't stand for a
        // picture that is gone.
        m_tiledFile.clear();
        m_tiledPicture = std::make_unique<DecodedImage>();
        if (!ReadPicture(file, *m_tiledPicture)) {
            m_tiledPicture.reset();
            m_gfx.ReportMissingTexture(file);
            return -1;
        }
        m_tiledFile = file;
    }
    const DecodedImage& image = *m_tiledPicture;
    // The size came from the caller. If the real picture is smaller, the copy below would read
    // beyond its pixels.
    if (right > image.width || bottom > image.height)
        return -1;
    const int texture = CreateFilledTexture(m_gfx, right - left, bottom - top, [&](int x, int y) {
        return image.pixels[static_cast<std::size_t>(top + y) * static_cast<std::size_t>(image.width) +
                            static_cast<std::size_t>(left + x)];
    });
    m_gfx.RegisterTextureName(texture, name);
    return texture;
}

int PictureCopies::CreateGreyFromRect(int texture, const math::rect& rect, float amount)
{
    // The lock must last until the copy is filled, because the pixels are read directly from the
    // locked memory.
    LockedTexture source(m_gfx, texture);
    const PixelBox box = ClipToTexture(rect, m_gfx.GetTextureSize(texture));
    if (!source || box.width <= 0 || box.height <= 0)
        return -1;
    // The amount isn't limited to 1 here, so 1.5 turns a brightness of 0.5 into 0.75.
    const int copy = CreateFilledTexture(m_gfx, box.width, box.height, [&](int x, int y) {
        return MakeGrey(source(box.left + x, box.top + y), amount);
    });
    m_gfx.RegisterTextureName(copy, "tmpdes_" + std::to_string(m_generatedCuts++));
    return copy;
}

const DecodedImage* PictureCopies::GetPicture(const std::string& file)
{
    // Creates an empty entry if the file is new. The entry is removed again if reading fails, so
    // the next call tries the file once more. Pictures that were read stay until this object is
    // destroyed, which keeps the returned pointer valid.
    std::unique_ptr<DecodedImage>& image = m_pictures[file];
    if (!image) {
        image = std::make_unique<DecodedImage>();
        if (!ReadPicture(file, *image)) {
            m_gfx.ReportMissingTexture(file);
            m_pictures.erase(file);
            return nullptr;
        }
    }
    return image.get();
}

std::string PictureCopies::CreateGrey(const std::string& jpegFile, float amount)
{
    const DecodedImage* image = GetPicture(jpegFile);
    if (!image)
        return "";
    amount = std::clamp(amount, 0.0f, 1.0f);
    const int texture = CreateFilledTexture(m_gfx, image->width, image->height, [&](int x, int y) {
        return MakeGrey(image->pixels[static_cast<std::size_t>(y * image->width + x)], amount);
    });
    // CreateComposite uses the same prefix and the same counter, so their names can't collide.
    const std::string name = "tmptxt_" + std::to_string(m_generatedTextures++);
    m_gfx.RegisterTextureName(texture, name);
    return name;
}

std::string PictureCopies::CreateTinted(const std::string& jpegFile, const std::string& overlayFile,
                                        math::rect& rect)
{
    const DecodedImage* image = GetPicture(jpegFile);
    DecodedImage overlay;
    if (!image || !ReadPicture(overlayFile, overlay))
        return "";
    // One index is used for both pictures below, which only works if they have the same size.
    if (overlay.width != image->width || overlay.height != image->height) {
        Log("%s can't tint %s: the pictures have different sizes", overlayFile.c_str(), jpegFile.c_str());
        return "";
    }
    rect.SetEmpty();
    for (int y = 0; y < overlay.height; ++y)
        for (int x = 0; x < overlay.width; ++x)
            if (GetAlpha(overlay.pixels[static_cast<std::size_t>(y * overlay.width + x)]) != 0) {
                // Adding both corners of the pixel makes the right and bottom sides exclusive. A
                // single pixel at (5, 7) gives the rectangle 5, 7, 6, 8.
                rect.AddPoint(x, y);
                rect.AddPoint(x + 1, y + 1);
            }
    // A completely transparent overlay still gives a texture, of one transparent pixel.
    if (rect.IsEmpty())
        rect.Set(0, 0, 1, 1);

    const auto left = static_cast<int>(rect.left);
    const auto top = static_cast<int>(rect.top);
    const int texture = CreateFilledTexture(
        m_gfx, static_cast<int>(rect.GetWidth()), static_cast<int>(rect.GetHeight()), [&](int x, int y) {
            // x and y count from the corner of the rectangle, but both pictures are indexed from
            // their own top left.
            const auto at = static_cast<std::size_t>((top + y) * overlay.width + left + x);
            const std::uint32_t tint = overlay.pixels[at];
            const std::uint32_t pixel = image->pixels[at];
            // Red and blue are swapped on purpose: this is how the brightness of an overlay is defined.
            const float strength = 2 * GetGrey(PackPixel(0, GetBlue(tint), GetGreen(tint), GetRed(tint)));
            // A white overlay doubles a channel, from 100 to 200 or from 200 to the limit of 255.
            // Black makes it 0, and medium grey leaves it nearly unchanged.
            const auto apply = [&](int channel) { return ToChannel(static_cast<float>(channel) * strength); };
            return PackPixel(GetAlpha(tint), apply(GetRed(pixel)), apply(GetGreen(pixel)),
                             apply(GetBlue(pixel)));
        });
    const std::string name = "tmpmod_" + std::to_string(m_generatedTints++);
    m_gfx.RegisterTextureName(texture, name);
    return name;
}

std::string PictureCopies::CreateComposite(int lower, int upper, const math::rect& rect)
{
    const math::vector2 size = m_gfx.GetTextureSize(lower);
    const math::vector2 upperSize = m_gfx.GetTextureSize(upper);
    // Clip to the smaller width and height, because the same coordinates are read from both
    // textures.
    const PixelBox box = ClipToTexture(rect, {std::min(size.x, upperSize.x), std::min(size.y, upperSize.y)});
    LockedTexture below(m_gfx, lower);
    LockedTexture above(m_gfx, upper);
    if (!below || !above || box.width <= 0 || box.height <= 0)
        return "";
    const int texture = CreateFilledTexture(m_gfx, box.width, box.height, [&](int x, int y) {
        return BlendOver(below(box.left + x, box.top + y), above(box.left + x, box.top + y));
    });
    const std::string name = "tmptxt_" + std::to_string(m_generatedTextures++);
    m_gfx.RegisterTextureName(texture, name);
    return name;
}
