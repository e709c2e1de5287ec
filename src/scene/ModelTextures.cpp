/*
 * Replaces the textures of a model that already exists. BakeTexts gives the first image sprite its
 * own copy of its picture, draws the texts into it and removes the text sprite and the children.
 * ReloadTextures applies a new description, either through SetModel or by handing pictures and
 * animations to the existing sprites.
 */
#include "render/Gfx.h"
#include "render/images/ImageDecoders.h"
#include "scene/Model.h"
#include "scene/sprites/SpriteAnim.h"
#include "scene/sprites/SpriteImage.h"
#include "scene/sprites/SpriteText.h"

#include <algorithm>

// The functions of Model that replace or change textures.

namespace {
constexpr int LARGE_WIDTH = 2048;
constexpr int LARGE_HEIGHT = 1024;
// The colour for parts of a picture that are outside its texture.
constexpr std::uint32_t OUTSIDE = 0xFF777777;

int s_bakedTextures = 0;

bool IsLarge(const SPRITE_DESCRIPTOR& picture)
{
    // One side over its limit is enough: 2048 by 1024 isn't large, but 100 by 1025 is.
    return picture.w > LARGE_WIDTH || picture.h > LARGE_HEIGHT;
}

// Copies the picture's part of the texture into a new texture, which the picture then uses.
void CopyTexture(SpriteImage& image)
{
    Gfx& gfx = Gfx::Instance();
    const int old = image.GetTexture();
    const math::vector2 oldSize = gfx.GetTextureSize(old);
    math::rect part;
    image.GetTextureRect(part);
    // Both edges lose their fraction before the subtraction: from 10.6 to 20.4 gives left 10 and
    // width 10.
    const int left = static_cast<int>(part.left);
    const int top = static_cast<int>(part.top);
    const int width = static_cast<int>(part.right) - left;
    const int height = static_cast<int>(part.bottom) - top;

    const int texture = gfx.CreateTexture(NextPowerOfTwo(width), NextPowerOfTwo(height));
    // Writing stays open when this function returns, because BakeTexts still draws into the
    // texture and ends the writing itself.
    gfx.BeginTextureWrite(texture);
    int pitch = 0;
    int oldPitch = 0;
    std::uint32_t* target = gfx.LockTexture(texture, pitch);
    const std::uint32_t* source = gfx.LockTexture(old, oldPitch);
    // If either lock gives null, nothing is copied.
    for (int y = 0; target && source && y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            const int column = left + x;
            const int row = top + y;
            const bool inside = column >= 0 && row >= 0 && static_cast<float>(column) < oldSize.x &&
                                static_cast<float>(row) < oldSize.y;
            target[y * (pitch / 4) + x] = inside ? source[row * (oldPitch / 4) + column] : OUTSIDE;
        }
    }
    gfx.UnlockTexture(old);
    gfx.UnlockTexture(texture);

    // The new texture may be larger than the picture, since its sides are rounded up: a width of
    // 300 gives 512. This rectangle keeps the spare area out of the picture.
    const math::rect whole({}, math::vector2(width, height));
    image.SetTextureRect(texture, &whole);
    gfx.ReleaseTexture(old);
    gfx.ReleaseTexture(texture);
    gfx.RegisterTextureName(texture, FormatString("tmpflt_%i", s_bakedTextures++));
}
} // namespace

bool Model::BakeTexts()
{
    SpriteImage* image = nullptr;
    for (const auto& sprite : GetSprites()) {
        image = dynamic_cast<SpriteImage*>(sprite.get());
        if (image)
            break;
    }
    if (!image)
        return false;

    // Must come before the texts are drawn, or they would end up in the old texture, which other
    // pictures may use.
    CopyTexture(*image);
    if (m_textSprite) {
        m_textSprite->RenderInto(*image, {}, 0);
        RemoveSprite(m_textSprite);
    }
    // Detaching makes the next child the first one, which is what ends the loop. Children without
    // a text are removed, too. A child's text must be drawn before its release, and is shifted by
    // the child's position.
    while (TransformNode* child = GetFirstChild()) {
        const Model* model = child->AsModel();
        if (model && model->m_textSprite)
            model->m_textSprite->RenderInto(*image, child->GetPosition(), 0);
        child->Detach();
        child->Release();
    }
    Gfx::Instance().EndTextureWrite(image->GetTexture());
    return true;
}

bool Model::ReloadTextures(std::shared_ptr<const MODEL_DESCRIPTOR> description)
{
    if (!description)
        return false;
    const std::vector<SPRITE_DESCRIPTOR>& pictures = description->sprites;
    Gfx& gfx = Gfx::Instance();
    if (std::any_of(pictures.begin(), pictures.end(), IsLarge)) {
        // Use SetModel, which frees the old textures before it loads the new ones: otherwise, the old and new
        // large textures would be in memory at once. Hold the other textures during the call, so that they
        // aren't loaded again.
        std::vector<int> held;
        // Each GetTexture here is paired with one ReleaseTexture below, so a texture that is
        // listed twice is also released twice.
        for (const SPRITE_DESCRIPTOR& picture : pictures) {
            if (!IsLarge(picture))
                held.push_back(gfx.GetTexture(picture.texture));
        }
        for (const ANIM_DESCRIPTOR& animation : description->animations) {
            for (const SPRITE_DESCRIPTOR& frame : animation.frames)
                held.push_back(gfx.GetTexture(frame.texture));
        }
        // Don't use `pictures` after this call: it refers into the description, which the move
        // gives away.
        SetModel(std::move(description));
        for (int texture : held)
            gfx.ReleaseTexture(texture);
        return true;
    }

    // Three pictures and one animation need exactly four sprites. Otherwise the model is left
    // unchanged.
    if (pictures.size() + description->animations.size() != GetSprites().size())
        return false;
    m_localRect.SetEmpty();
    // Images take the pictures in order and flip books take the animations in order, so it doesn't
    // matter how the two kinds are mixed among the sprites.
    auto picture = pictures.begin();
    auto animation = description->animations.begin();
    for (const auto& sprite : GetSprites()) {
        if (auto* image = dynamic_cast<SpriteImage*>(sprite.get()); image && picture != pictures.end())
            image->Setup(*picture++);
        else if (auto* flipBook = dynamic_cast<SpriteAnim*>(sprite.get());
                 flipBook && animation != description->animations.end())
            flipBook->SetAnimation(*animation++);
    }
    MarkDirty();
    return true;
}
