/*
 * Keeps the cover's pixels in memory, lowers their alpha under the brush and uploads the result to
 * a texture of its own. Create reads the three pictures, then ShowCopy gives the cover's sprite
 * the new texture and SortPixels decides once which pixels can go and which of them count. After
 * that, Scratch works only with these roles and the pixels in memory, so the background and the
 * zone aren't consulted again.
 */
#include "minigames/painting/ScratchCover.h"

#include "core/App.h"
#include "minigames/PanelData.h"
#include "render/Gfx.h"
#include "render/images/Pixel.h"
#include "render/images/TexturePixels.h"
#include "scene/Model.h"
#include "scene/NodePixels.h"
#include "scene/sprites/SpriteImage.h"

// --- Pictures ---

ScratchCover::Picture::Picture(Model& model) : node(&model)
{
    TexturePixels view;
    auto* sprite = dynamic_cast<SpriteImage*>(model.GetSprite(0));
    if (sprite)
        AttachSprite(view, sprite);
    if (view.GetPixels()) {
        math::rect part;
        sprite->GetTextureRect(part);
        // Rounding may give one pixel more than the view has: a part 64.6 wide rounds to 65, which
        // a view of 64 limits to 64.
        width = static_cast<int>(std::min<long>(std::lround(part.GetWidth()), view.GetWidth()));
        height = static_cast<int>(std::min<long>(std::lround(part.GetHeight()), view.GetHeight()));
    }
    pixels.reserve(IndexOf(0, height));
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x)
            pixels.push_back(view.GetPixel(x, y));
    }
    if (pixels.empty() && App::HasGraphics())
        ReportMistake(node, "has no picture: nothing can be rubbed off");
}

math::matrix3 ScratchCover::Picture::GetMatrix() const
{
    const math::rect& box = node->GetSprite(0)->GetRect();
    math::matrix3 toNode;
    // Example: 200 pixels in a box 100 wide give a scale of 0.5. If the box starts at -50, pixel
    // 100 lands at 0. The size must not be 0, so Create rejects empty pictures before any matrix
    // is needed.
    toNode.Scale({box.GetWidth() / static_cast<float>(width), box.GetHeight() / static_cast<float>(height)});
    toNode.SetTranslation(box.GetMin());
    return toNode * node->GetMatrix();
}

math::matrix3 ScratchCover::Picture::GetInverse() const
{
    math::matrix3 matrix = GetMatrix();
    matrix.Invert();
    return matrix;
}

std::uint32_t ScratchCover::Picture::GetPixelAt(math::vector2 point) const
{
    // Compare before converting to int: the conversion cuts -0.5 to 0, which would pass as inside.
    const bool inside = point.x >= 0 && point.y >= 0 && point.x < static_cast<float>(width) &&
                        point.y < static_cast<float>(height);
    return inside ? pixels[IndexOf(static_cast<int>(point.x), static_cast<int>(point.y))] : 0;
}

// --- Creation ---

std::unique_ptr<ScratchCover> ScratchCover::Create(Model& cover, Model& background, Model& brush, Model& zone)
{
    std::unique_ptr<ScratchCover> made(new ScratchCover(cover, brush));
    const Picture below(background);
    // ShowCopy comes last because it changes the cover's sprite, which must stay as it is if any
    // picture is unreadable.
    if (made->m_cover.pixels.empty() || made->m_brush.pixels.empty() || below.pixels.empty() ||
        !made->ShowCopy())
        return nullptr;
    made->SortPixels(below, zone);
    return made;
}

bool ScratchCover::ShowCopy()
{
    Gfx& gfx = Gfx::Instance();
    m_texture = gfx.CreateTexture(m_cover.width, m_cover.height);
    if (m_texture == -1)
        return false;
    gfx.UpdateTexture(m_texture, {0, 0, m_cover.width, m_cover.height}, m_cover.pixels.data(), m_cover.width);

    // Show the copy without mirroring, even if the sprite was mirrored: the copied pixels are mirrored
    // already.
    Sprite& sprite = *m_cover.node->GetSprite(0);
    const int shared = sprite.GetTexture();
    const math::rect whole({}, {m_cover.width, m_cover.height});
    sprite.SetTextureRect(m_texture, &whole);
    // Gives up the reference from CreateTexture, so that the sprite's is the only one left.
    gfx.ReleaseTexture(m_texture);
    gfx.ReleaseTexture(shared);
    return true;
}

void ScratchCover::SortPixels(const Picture& background, Model& zone)
{
    const math::matrix3 toScreen = m_cover.GetMatrix();
    // The left matrix applies first: from cover pixel to screen, then from screen to background
    // pixel.
    const math::matrix3 toBackground = toScreen * background.GetInverse();
    m_roles.assign(m_cover.pixels.size(), PixelRole::Fixed);
    for (int y = 0; y < m_cover.height; ++y) {
        for (int x = 0; x < m_cover.width; ++x) {
            // Test the middle of the pixel. At its corner, a tiny rounding error could turn 3.0
            // into 2.999 and pick the neighbour, while 3.5 still gives 3.
            const math::vector2 middle = math::vector2(x, y) + math::vector2(0.5f, 0.5f);
            const std::uint32_t pixel = m_cover.pixels[m_cover.IndexOf(x, y)];
            // These pixels stay Fixed: removing them would change nothing that the player can see,
            // so they mustn't count towards the total.
            if (GetAlpha(pixel) == 0 || pixel == background.GetPixelAt(middle.Transform(toBackground)))
                continue;
            const bool counts = zone.HitTest(middle.Transform(toScreen));
            m_roles[m_cover.IndexOf(x, y)] = counts ? PixelRole::Counted : PixelRole::Removable;
            m_total += counts ? 1 : 0;
        }
    }
}

// --- Scratching ---

math::vector2 ScratchCover::ToPixels(math::vector2 point) const
{
    // The result may lie outside the cover, even below 0. Scratch cuts off what doesn't fit.
    const math::vector2 place = point.Transform(m_cover.GetInverse());
    return {std::floor(place.x), std::floor(place.y)};
}

float ScratchCover::GetStride() const
{
    // Half the shorter side makes neighbouring touches overlap: 10 for a brush of 30 by 20. The
    // minimum of 1 keeps the stride at a whole pixel for a brush 1 pixel wide.
    return std::max(static_cast<float>(std::min(m_brush.width, m_brush.height)) / 2, 1.0f);
}

void ScratchCover::Scratch(math::vector2 pixel)
{
    const int brushLeft = static_cast<int>(std::lround(pixel.x)) - m_brush.width / 2;
    const int brushTop = static_cast<int>(std::lround(pixel.y)) - m_brush.height / 2;
    // Only the loop's range is clipped, while brushLeft may stay negative. A brush 20 wide at x =
    // 5 has brushLeft = -5, so cover column 0 meets brush column 5.
    const int left = std::max(brushLeft, 0);
    const int top = std::max(brushTop, 0);
    const int right = std::min(brushLeft + m_brush.width, m_cover.width);
    const int bottom = std::min(brushTop + m_brush.height, m_cover.height);
    for (int y = top; y < bottom; ++y) {
        for (int x = left; x < right; ++x) {
            PixelRole& role = m_roles[m_cover.IndexOf(x, y)];
            if (role == PixelRole::Fixed)
                continue;
            std::uint32_t& color = m_cover.pixels[m_cover.IndexOf(x, y)];
            const int wear = GetAlpha(m_brush.pixels[m_brush.IndexOf(x - brushLeft, y - brushTop)]);
            // With a wear of 100, an alpha of 255 falls to 155, 55 and then 0, so soft parts of
            // the brush need several touches.
            const int alpha = std::max(GetAlpha(color) - wear, 0);
            color = PackPixel(alpha, GetRed(color), GetGreen(color), GetBlue(color));
            // A pixel becomes Fixed as soon as it is gone. Later touches skip it, so it is counted
            // once at most and m_cleared can't exceed m_total.
            if (alpha == 0 && std::exchange(role, PixelRole::Fixed) == PixelRole::Counted)
                ++m_cleared;
        }
    }
    Gfx::Instance().UpdateTexture(m_texture, {left, top, right - left, bottom - top}, m_cover.pixels.data(),
                                  m_cover.width);
}
