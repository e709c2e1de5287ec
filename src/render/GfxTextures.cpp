/*
 * Makes textures from image files and from other textures, and spreads the loading of many files
 * over several frames. GetTexture is where the paths meet: it looks for the name first, then gets
 * the pixels from TakeImage, which decodes the file or collects what a thread has decoded, and
 * registers the result. The preload list, worked off by StepPreload, and the requests of
 * ReadAhead, worked off by StepReadAhead, both end there. The grey, tinted and blended copies are
 * registered under generated names instead.
 */
#include "render/Gfx.h"

#include "core/LoaderLock.h"
#include "core/RunSettings.h"
#include "core/StringUtils.h"
#include "core/Thread.h"
#include "loading/Documents.h"
#include "loading/FileBuffer.h"
#include "loading/file.h"
#include "render/images/DdsFile.h"
#include "render/images/ImageDecoders.h"
#include "render/images/Pixel.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {
// Capitals are as good; whatever follows the ending is ignored.
std::size_t FindEnding(const std::string& name, const char* ending)
{
    return ToLower(name).find(ending);
}

bool Has(const std::string& name, const char* ending)
{
    return FindEnding(name, ending) != std::string::npos;
}

std::span<const std::uint8_t> GetBytes(const FileBuffer& file)
{
    // The span only points into the file's memory, so the buffer must live until the decoder has
    // finished.
    return {reinterpret_cast<const std::uint8_t*>(file.GetData()), file.GetSize()};
}

// A JPEG has no transparency of its own; it comes from a GIF or else a PNG of the same name.
void AddMask(const std::string& stem, DecodedImage& image)
{
    const FileBuffer gif(stem + ".gif");
    if (gif.IsValid()) {
        if (!DecodeGif(GetBytes(gif), image))
            Log("%s.gif: no mask for a picture of %i x %i; the picture stays opaque", stem.c_str(),
                image.width, image.height);
        // A GIF that can be opened settles the matter: the PNG isn't tried, even if the GIF gave
        // no mask.
        return;
    }
    const FileBuffer png(stem + ".png");
    if (png.IsValid() && !DecodePng(GetBytes(png), image))
        Log("%s.png: no mask for a picture of %i x %i; the picture stays opaque", stem.c_str(), image.width,
            image.height);
}

// 0 to 1.
float GetGrey(std::uint32_t pixel)
{
    // The weights add up to 1, so white gives 1 and pure green 0.59.
    return (0.3f * static_cast<float>(GetRed(pixel)) + 0.59f * static_cast<float>(GetGreen(pixel)) +
            0.11f * static_cast<float>(GetBlue(pixel))) /
           255;
}

int ToChannel(float value)
{
    // The cap is needed because a tint can double a channel. There is no lower limit, so the value
    // must not be negative.
    return static_cast<int>(std::lround(std::min(value, 255.0f)));
}

std::uint32_t MakeGrey(std::uint32_t pixel, float amount)
{
    // Pure green with an amount of 0.5 gives 0.59 * 0.5 * 255 = 75.2, so all three channels become
    // 75. The alpha stays as it was.
    const int grey = ToChannel(GetGrey(pixel) * amount * 255);
    return PackPixel(GetAlpha(pixel), grey, grey, grey);
}

std::uint32_t BlendOver(std::uint32_t lower, std::uint32_t upper)
{
    const float share = static_cast<float>(GetAlpha(upper)) / 255;
    const auto mix = [&](int below, int above) { return LerpChannel(above, below, share); };
    // What both layers let through is multiplied. Two pixels with an alpha of 128 give 255 - 127 *
    // 127 / 255 = 192, and if either is opaque, so is the result.
    const int alpha = 255 - (255 - GetAlpha(upper)) * (255 - GetAlpha(lower)) / 255;
    return PackPixel(alpha, mix(GetRed(lower), GetRed(upper)), mix(GetGreen(lower), GetGreen(upper)),
                     mix(GetBlue(lower), GetBlue(upper)));
}

// The part of the rectangle that lies inside a texture of this size.
PixelBox ClipToTexture(const math::rect& rect, math::vector2 size)
{
    // The width or height is 0 or negative if nothing is left, so callers must check both. In a
    // texture 40 wide, -10 to 50 becomes left 0 and width 40, but 60 to 80 gets a width of -20.
    const int left = std::max(static_cast<int>(rect.left), 0);
    const int top = std::max(static_cast<int>(rect.top), 0);
    return {left, top, std::min(static_cast<int>(rect.right), static_cast<int>(size.x)) - left,
            std::min(static_cast<int>(rect.bottom), static_cast<int>(size.y)) - top};
}

// A texture that is open for reading and writing in a scope.
class LockedTexture
{
public:
    LockedTexture(Gfx& gfx, int texture) : m_gfx(gfx), m_texture(texture)
    {
        m_pixels = gfx.LockTexture(texture, m_pitch);
    }
    ~LockedTexture() { m_gfx.UnlockTexture(m_texture); }
    // A copy would unlock the same texture a second time.
    LockedTexture(const LockedTexture&) = delete;
    LockedTexture& operator=(const LockedTexture&) = delete;

    explicit operator bool() const { return m_pixels != nullptr; }
    // The pitch is in bytes and a pixel has 4, so a pitch of 256 means rows of 64 pixels, and (3,
    // 2) is at index 131. The width can't replace it, because rows may be padded.
    std::uint32_t& operator()(int x, int y) { return m_pixels[y * (m_pitch / 4) + x]; }

private:
    Gfx& m_gfx;
    int m_texture;
    int m_pitch = 0;
    // Null if the lock failed. Test the object as a bool before reading pixels.
    std::uint32_t* m_pixels;
};

// A texture with these pixels, padded as those of files are.
template <class GetPixel>
int CreateFilledTexture(Gfx& gfx, int width, int height, GetPixel getPixel)
{
    std::vector<std::uint32_t> pixels;
    // Neither side may be negative, because the conversion to size_t would turn it into a huge
    // number.
    pixels.reserve(static_cast<std::size_t>(width) * static_cast<std::size_t>(height));
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            pixels.push_back(getPixel(x, y));
    return gfx.CreateTextureFromPixels(pixels.data(), width, height);
}
} // namespace

// --- Files ---

bool Gfx::DecodeFile(const std::string& name, DecodedImage& image)
{
    // StepReadAhead also runs this function on a thread, so it must not touch the renderer's
    // state.
    const FileBuffer file(name);
    if (!file.IsValid())
        return false;
    // The name alone decides the format, and the first test that matches wins: "a.png.jpg" is
    // decoded as a PNG.
    if (Has(name, ".dds"))
        return DecodeDds(GetBytes(file), image);
    if (Has(name, ".tga"))
        return DecodeTga(GetBytes(file), image);
    if (Has(name, ".png"))
        return DecodePng(GetBytes(file), image);
    for (const char* ending : {".jpg", ".jpeg"}) {
        if (!Has(name, ending))
            continue;
        if (!DecodeJpeg(GetBytes(file), image))
            return false;
        // The mask is written into the decoded picture, so this must come after DecodeJpeg. For
        // "pics/Girl.jpg" the stem is "pics/Girl". The JPEG counts as read even if there is no
        // mask.
        AddMask(name.substr(0, FindEnding(name, ending)), image);
        return true;
    }
    return Has(name, ".psd") && DecodePsd(GetBytes(file), image);
}

int Gfx::GetTexture(const std::string& name)
{
    if (name.empty())
        return -1;
    // "_background_" is never looked for as a file: it is either registered already or -1.
    if (const int found = FindTexture(name); found != -1 || name == "_background_")
        return found;

    DecodedImage image;
    int texture = -1;
    if (TakeImage(name, image)) {
        Log("Texture loaded (%ix%i):%s", image.width, image.height, name.c_str());
        texture = CreateTextureFromPixels(image.pixels.get(), image.width, image.height);
    }
    // A failure isn't registered, so the next call with this name tries the file again.
    if (texture == -1)
        ReportMissingTexture(name);
    else
        RegisterTextureName(texture, name);
    return texture;
}

void Gfx::ReportMissingTexture(const std::string& name) const
{
    // The stored text begins with a space and stands in brackets, so it can follow the name
    // directly.
    const auto user = m_textureUsers.find(name);
    LogOnce(name, "Texture not found:%s%s", name.c_str(),
            user != m_textureUsers.end() ? user->second.c_str() : "");
}

int Gfx::CreateTextureFromFile(const std::string& path)
{
    // Unlike GetTexture, this neither looks for a name nor registers one: each call decodes the
    // file again, and the caller has to keep the returned number.
    DecodedImage image;
    return DecodeFile(path, image) ? CreateTextureFromPixels(image.pixels.get(), image.width, image.height)
                                   : -1;
}

math::vector2 Gfx::GetImageSize(const std::string& name)
{
    DecodedImage image;
    if (Has(name, ".dds")) {
        // The header tells it.
        const FileBuffer file(name);
        if (file.IsValid() && ReadDdsSize(GetBytes(file), image.width, image.height))
            return {image.width, image.height};
        return {-1, -1};
    }
    // The other formats are decoded completely just for the size, which makes this far more costly
    // than for a DDS.
    return DecodeFile(name, image) ? math::vector2(image.width, image.height) : math::vector2(-1, -1);
}

int Gfx::LoadTextureTile(const std::string& file, int column, int row, math::rect& rect)
{
    // Neighbours share a column or a row, so that no seam shows between them.
    const auto width = static_cast<int>(rect.right);
    const auto height = static_cast<int>(rect.bottom);
    // On entry, rect.right and rect.bottom hold the size of the whole picture; on success, rect is
    // the area of the tile. Tiles are up to 2048 wide but start 2047 apart. With a width of 3000,
    // column 0 covers 0 to 2048, column 1 covers 2047 to 3000, and column 2 would start at 4094
    // and gives -1.
    const int left = 2047 * column;
    const int top = 1023 * row;
    const int right = std::min(left + 2048, width);
    const int bottom = std::min(top + 1024, height);
    if (column < 0 || row < 0 || left >= right || top >= bottom)
        return -1;
    rect.Set(static_cast<float>(left), static_cast<float>(top), static_cast<float>(right),
             static_cast<float>(bottom));

    // Tile (1, 0) of "map.png" is "map.png_1_0". A file of that name is still decoded as a PNG,
    // since the ending may stand anywhere in the name.
    const std::string name = file + "_" + std::to_string(column) + "_" + std::to_string(row);
    if (const int found = FindTexture(name); found != -1)
        return found;
    // The data may bring the tiles ready cut.
    if (file::Exists(name))
        return GetTexture(name);
    // The last picture stays decoded, so that its other tiles can be cut without reading the file
    // again. The name is cleared first and set only after success; otherwise a failure would leave
    // a name that matches without a picture.
    if (m_tileFile != file) {
        m_tileFile.clear();
        m_tileImage = std::make_unique<DecodedImage>();
        if (!DecodeFile(file, *m_tileImage)) {
            m_tileImage.reset();
            ReportMissingTexture(file);
            return -1;
        }
        m_tileFile = file;
    }
    const DecodedImage& image = *m_tileImage;
    // The size came from the caller. If the file is smaller, the loop below would read beyond its
    // pixels.
    if (right > image.width || bottom > image.height)
        return -1;
    const int texture = CreateFilledTexture(*this, right - left, bottom - top, [&](int x, int y) {
        return image.pixels[static_cast<std::size_t>(top + y) * static_cast<std::size_t>(image.width) +
                            static_cast<std::size_t>(left + x)];
    });
    RegisterTextureName(texture, name);
    return texture;
}

const std::uint32_t* Gfx::LockBackBufferBits()
{
    int width = 0;
    int height = 0;
    int pitch = 0;
    return LockBackBuffer(width, height, pitch);
}

// --- Copies of pictures ---

int Gfx::CreateGreyTextureFromRect(int texture, const math::rect& rect, float amount)
{
    // The source stays locked until the function returns, because the pixels are read from it
    // while the copy is being filled.
    LockedTexture source(*this, texture);
    const PixelBox box = ClipToTexture(rect, GetTextureSize(texture));
    if (!source || box.width <= 0 || box.height <= 0)
        return -1;
    const int copy = CreateFilledTexture(*this, box.width, box.height, [&](int x, int y) {
        return MakeGrey(source(box.left + x, box.top + y), amount);
    });
    RegisterTextureName(copy, "tmpdes_" + std::to_string(m_generatedCuts++));
    return copy;
}

const DecodedImage* Gfx::GetCachedImage(const std::string& file)
{
    // The brackets insert an empty entry for a new file, and the reference lets the code below
    // fill it in place. The cache keeps ownership, so callers must not delete the picture.
    std::unique_ptr<DecodedImage>& image = m_imageCache[file];
    if (!image) {
        image = std::make_unique<DecodedImage>();
        if (!DecodeFile(file, *image)) {
            ReportMissingTexture(file);
            // If the entry stayed, the next call would find an empty picture there and return it
            // as if it had been read.
            m_imageCache.erase(file);
            return nullptr;
        }
    }
    return image.get();
}

std::string Gfx::CreateGreyTexture(const std::string& jpegFile, float amount)
{
    const DecodedImage* image = GetCachedImage(jpegFile);
    if (!image)
        return "";
    amount = std::clamp(amount, 0.0f, 1.0f);
    const int texture = CreateFilledTexture(*this, image->width, image->height, [&](int x, int y) {
        return MakeGrey(image->pixels[static_cast<std::size_t>(y * image->width + x)], amount);
    });
    // Each call makes a new texture, even for the same file and amount. CreateCompositeTexture
    // uses the same prefix and therefore the same counter, so that the two don't produce equal
    // names.
    const std::string name = "tmptxt_" + std::to_string(m_generatedTextures++);
    RegisterTextureName(texture, name);
    return name;
}

std::string Gfx::CreateTintedTexture(const std::string& jpegFile, const std::string& overlayFile,
                                     math::rect& rect)
{
    const DecodedImage* image = GetCachedImage(jpegFile);
    DecodedImage overlay;
    if (!image || !DecodeFile(overlayFile, overlay))
        return "";
    // One index is used for the pixels of both pictures below, which works only if their sizes are
    // equal.
    if (overlay.width != image->width || overlay.height != image->height) {
        Log("%s: not of the size of %s, which it should tint", overlayFile.c_str(), jpegFile.c_str());
        return "";
    }
    // From here on, rect is the result: the smallest box around the overlay's pixels that aren't
    // fully transparent. Adding both corners of a pixel makes a single one at (5, 7) a box from
    // (5, 7) to (6, 8), not an empty one.
    rect.SetEmpty();
    for (int y = 0; y < overlay.height; ++y)
        for (int x = 0; x < overlay.width; ++x)
            if (GetAlpha(overlay.pixels[static_cast<std::size_t>(y * overlay.width + x)]) != 0) {
                rect.AddPoint(x, y);
                rect.AddPoint(x + 1, y + 1);
            }
    if (rect.IsEmpty())
        rect.Set(0, 0, 1, 1);

    const auto left = static_cast<int>(rect.left);
    const auto top = static_cast<int>(rect.top);
    const int texture = CreateFilledTexture(
        *this, static_cast<int>(rect.GetWidth()), static_cast<int>(rect.GetHeight()), [&](int x, int y) {
            // x and y count from the corner of the box, while both pictures are stored whole, so
            // the corner is added back.
            const auto at = static_cast<std::size_t>((top + y) * overlay.width + left + x);
            const std::uint32_t tint = overlay.pixels[at];
            const std::uint32_t pixel = image->pixels[at];
            // The weights are those of a grey whose red and blue have changed places.
            const float strength = 2 * GetGrey(PackPixel(0, GetBlue(tint), GetGreen(tint), GetRed(tint)));
            // A grey tint of 64 gives a strength of 0.5, so a channel of 200 becomes 100. White
            // gives 2, and 400 is capped at 255. A tint of about 128 leaves the picture nearly as
            // it is.
            const auto apply = [&](int channel) { return ToChannel(static_cast<float>(channel) * strength); };
            return PackPixel(GetAlpha(tint), apply(GetRed(pixel)), apply(GetGreen(pixel)),
                             apply(GetBlue(pixel)));
        });
    const std::string name = "tmpmod_" + std::to_string(m_generatedTints++);
    RegisterTextureName(texture, name);
    return name;
}

std::string Gfx::CreateCompositeTexture(int lower, int upper, const math::rect& rect)
{
    const math::vector2 size = GetTextureSize(lower);
    const math::vector2 upperSize = GetTextureSize(upper);
    // Clipping to the smaller of the two sizes keeps the reads inside both textures: 100 x 50 and
    // 80 x 60 leave at most 80 x 50.
    const PixelBox box = ClipToTexture(rect, {std::min(size.x, upperSize.x), std::min(size.y, upperSize.y)});
    LockedTexture below(*this, lower);
    LockedTexture above(*this, upper);
    if (!below || !above || box.width <= 0 || box.height <= 0)
        return "";
    const int texture = CreateFilledTexture(*this, box.width, box.height, [&](int x, int y) {
        return BlendOver(below(box.left + x, box.top + y), above(box.left + x, box.top + y));
    });
    const std::string name = "tmptxt_" + std::to_string(m_generatedTextures++);
    RegisterTextureName(texture, name);
    return name;
}

// --- Groups ---

void Gfx::RegisterTexture(const std::string& name, std::uint32_t groups)
{
    // Groups are bits and add up: a texture registered for 1 and later for 4 has 5 and belongs to
    // both.
    m_textureRegistry[name].groups |= groups;
}

void Gfx::SetTextureUser(const std::string& name, const char* element, const std::string& id,
                         const std::string& place)
{
    // The first user is kept, and the text is built only for a new name.
    if (const auto [user, isNew] = m_textureUsers.try_emplace(name); isNew)
        user->second = FormatString(" (<%s> %s in %s)", element, id.c_str(), place.c_str());
}

void Gfx::SetTextureLocale(const std::string& name, const std::string& locale)
{
    const auto found = m_textureRegistry.find(name);
    if (found == m_textureRegistry.end())
        return;
    // The texture must have been registered before, or its locale is dropped. A second, different
    // locale turns the entry into "__", which PreloadTextures accepts for every language. It stays
    // so, because no further locale can change it back.
    std::string& known = found->second.locale;
    if (known.empty())
        known = locale;
    else if (known != locale)
        known = "__";
}

void Gfx::SetPreloadCallbacks(std::function<void(float)> onProgress, std::function<void()> onFinished)
{
    m_preload.onProgress = std::move(onProgress);
    m_preload.onFinished = std::move(onFinished);
    // StepPreload waits for at least three frames, counted from here, before it calls onFinished.
    m_preload.frames = 0;
}

void Gfx::SetPreloadProgress(std::function<void(float)> onProgress)
{
    m_preload.onProgress = std::move(onProgress);
}

void Gfx::ReleasePreloaded(PreloadedTexture& texture)
{
    // m_preload.pending must equal the number of entries whose pending flag is set, because
    // StepPreload relies on finding one while the count is above 0. The caller must erase the
    // entry afterwards, or it would be counted down twice.
    m_preload.pending -= texture.pending ? 1 : 0;
    ReleaseTexture(texture.texture);
}

void Gfx::PreloadTextures(std::uint32_t groups)
{
    m_preload.active = true;
    // Textures that the new groups share with the old list stay loaded; the others are released
    // before anything is added.
    std::erase_if(m_preload.textures, [&](PreloadedTexture& texture) {
        if (m_textureRegistry[texture.name].groups & groups)
            return false;
        ReleasePreloaded(texture);
        return true;
    });

    const std::string& language = GetRunSettings().language;
    for (const auto& [name, entry] : m_textureRegistry) {
        const bool spoken = entry.locale.empty() || entry.locale == "__" || entry.locale == language;
        const auto isSame = [&wanted = name](const PreloadedTexture& texture) {
            return texture.name == wanted;
        };
        if (!(entry.groups & groups) || !spoken ||
            std::any_of(m_preload.textures.begin(), m_preload.textures.end(), isSame))
            continue;
        m_preload.textures.push_back({name});
        ++m_preload.pending;
    }
    // Entries left over from an earlier preload count too, but loaded ones don't: 3 left over and
    // 5 new ones make 8, and the progress starts at 0.
    m_preload.total = m_preload.pending;
    Log("Preload :%i", m_preload.pending);
}

int Gfx::UnloadTextureGroups(std::uint32_t oldGroups, std::uint32_t newGroups)
{
    if (oldGroups == newGroups)
        return 0;
    // With old groups 1 and new groups 2, a texture of group 1 is released, while one with 3 stays
    // because it is still needed, and one with 4 because it belongs to neither.
    std::erase_if(m_preload.textures, [&](PreloadedTexture& texture) {
        const std::uint32_t groups = m_textureRegistry[texture.name].groups;
        if (!(groups & oldGroups) || groups & newGroups)
            return false;
        ReleasePreloaded(texture);
        return true;
    });
    // Counts the registered textures that only the new groups need. Nothing is loaded here, and
    // the locale isn't checked, so PreloadTextures may load fewer.
    return static_cast<int>(
        std::count_if(m_textureRegistry.begin(), m_textureRegistry.end(), [&](const auto& entry) {
            return !(entry.second.groups & oldGroups) && entry.second.groups & newGroups;
        }));
}

void Gfx::ShowPreloadProgress()
{
    if (!m_preload.onProgress)
        return;
    // With 6 of 8 left this is 0.25, or 0.125 while documents are being read, since their progress
    // is added only when no texture is pending. An empty list counts as done, which also avoids a
    // division by 0.
    float progress = m_preload.total > 0
                         ? 1 - static_cast<float>(m_preload.pending) / static_cast<float>(m_preload.total)
                         : 1.0f;
    // Documents that are still being read have the second half.
    if (LoaderLock::GetThreadCount() > 0)
        progress = (progress + (m_preload.pending == 0 ? Documents::GetProgress() : 0)) / 2;
    m_preload.onProgress(progress);
}

void Gfx::StepPreload()
{
    constexpr double SECONDS_A_FRAME = 0.1;
    ++m_preload.frames;
    if (m_preload.active) {
        StopWatch watch;
        watch.Start();
        // The time is checked only between pictures, so a single large one can take longer than
        // the limit.
        while (m_preload.pending > 0 && watch.GetElapsed() < SECONDS_A_FRAME) {
            const auto next = std::find_if(m_preload.textures.rbegin(), m_preload.textures.rend(),
                                           [](const PreloadedTexture& texture) { return texture.pending; });
            // A file that can't be read counts as done as well, with -1 as its texture; otherwise
            // the preload would never end.
            next->pending = false;
            next->texture = GetTexture(next->name);
            --m_preload.pending;
            ShowPreloadProgress();
        }
        if (m_preload.pending == 0)
            ShowPreloadProgress();
    }
    // Whoever waits for the end opens what the documents describe.
    if (!m_preload.active || m_preload.frames < 3 || m_preload.pending > 0 ||
        LoaderLock::GetThreadCount() > 0)
        return;
    // All of this is cleared before onFinished runs, so that what it sets for another preload
    // isn't wiped out. The exchange moves it into a local variable, which keeps the function alive
    // even if it replaces the callbacks.
    m_preload.active = false;
    m_preload.onProgress = nullptr;
    Timer::Instance().Reset();
    // It may begin the next preload.
    if (const auto onFinished = std::exchange(m_preload.onFinished, nullptr))
        onFinished();
}

// --- Ahead ---

struct Gfx::PicturesAhead {
    // Runs when the last holder lets go of the request. The holder may outlive the renderer, so
    // IsAlive is asked before Instance is used.
    ~PicturesAhead()
    {
        for (const int texture : textures)
            if (IsAlive())
                Instance().ReleaseTexture(texture);
    }

    // The texture at an index belongs to the name at the same index. The number of textures is
    // thus also the index of the next name, and the request is complete when both lists are
    // equally long.
    std::vector<std::string> names;
    // Of the first names, -1 for a file that can't be read.
    std::vector<int> textures;
};

std::shared_ptr<const Gfx::PicturesAhead> Gfx::ReadAhead(std::vector<std::string> pictures)
{
    // The list holds weak pointers, so only the caller keeps a request alive. Dropping the
    // returned pointer cancels the rest and releases the textures.
    std::erase_if(m_ahead, [](const auto& ahead) { return ahead.expired(); });
    const auto ahead = std::make_shared<PicturesAhead>();
    ahead->names = std::move(pictures);
    m_ahead.push_back(ahead);
    return ahead;
}

// One picture a frame is brought to its texture.
void Gfx::StepReadAhead()
{
    // Waiting for 0 seconds only asks whether the thread is done, without holding up the frame. At
    // most one picture is being decoded at a time.
    if (m_imageAhead.valid() && m_imageAhead.wait_for(std::chrono::seconds(0)) != std::future_status::ready)
        return;
    while (!m_ahead.empty()) {
        const std::shared_ptr<PicturesAhead> ahead = m_ahead.front().lock();
        // Requests are served in order, and one that is complete or dropped makes way for the
        // next.
        if (!ahead || ahead->textures.size() == ahead->names.size()) {
            m_ahead.erase(m_ahead.begin());
            continue;
        }
        const std::string& name = ahead->names[ahead->textures.size()];
        if (const int found = FindTexture(name); found != -1) {
            ahead->textures.push_back(found);
            continue;
        }
        if (m_imageAhead.valid() && m_nameAhead == name) {
            // GetTexture collects the thread's picture through TakeImage, which empties the
            // future. The loop then goes on and can start the next file in the same frame.
            ahead->textures.push_back(GetTexture(name));
            continue;
        }
        // The thread gets its own copy of the name, because the request that holds the original
        // may be dropped while the file is being read.
        std::packaged_task<std::unique_ptr<DecodedImage>()> read([name] {
            auto image = std::make_unique<DecodedImage>();
            return DecodeFile(name, *image) ? std::move(image) : nullptr;
        });
        m_nameAhead = name;
        // The future must be taken before the task is moved into the thread. A finished picture
        // that is no longer wanted is discarded here.
        m_imageAhead = read.get_future();
        m_threadAhead = StartThread(std::move(read));
        // The next frame tries again.
        if (!m_threadAhead.joinable())
            m_imageAhead = {};
        return;
    }
    // Nobody waits for it any more.
    m_imageAhead = {};
}

// From the thread when that has begun with it.
bool Gfx::TakeImage(const std::string& name, DecodedImage& image)
{
    if (!m_imageAhead.valid() || m_nameAhead != name)
        return DecodeFile(name, image);
    // If the thread is still decoding, this waits for it instead of decoding the file twice. The
    // future is invalid afterwards, so a later call for the same name reads the file itself.
    const std::unique_ptr<DecodedImage> read = m_imageAhead.get();
    if (read)
        image = std::move(*read);
    return read != nullptr;
}

void Gfx::RenderProgress(float fraction)
{
    if (m_preload.onProgress)
        m_preload.onProgress(fraction);
    // From now on StepPreload loads nothing and doesn't call onFinished, until PreloadTextures
    // switches it on again. The list and the callbacks are kept.
    m_preload.active = false;
    Render();
}
