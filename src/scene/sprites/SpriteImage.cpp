/*
 * Shows one rectangle of a texture as a single quad. Setup, SetupCentered and SetupTile each fill
 * the quad and m_rect and add that rectangle to the model's box. Transform then passes the matrix
 * on, and Draw sets the current colour just before it draws. The result of the screen test is kept
 * until the next Transform.
 */
#include "scene/sprites/SpriteImage.h"

#include "render/Gfx.h"
#include "scene/Model.h"

SpriteImage::~SpriteImage()
{
    ReleaseTexture(GetTexture());
}

void SpriteImage::Setup(const SPRITE_DESCRIPTOR& description)
{
    const int old = GetTexture();
    // Load before releasing: if both textures are the same, the sprite's old reference keeps it
    // loaded in between.
    m_quad.texture = LoadTexture(description.texture);
    ReleaseTexture(old);

    SetTexturePart(m_quad, description.GetTextureRect(), description.flipX, description.flipY);
    SetBlend(description.blend);
    SetFlags(description.flags);
    SetColor(description.color);
    m_rect = description.GetRect();
    if (Model* model = GetModel())
        model->AddToLocalRect(m_rect);
    SetSort(description.sort);
    SetLayer(GetOwner()->GetLayer());
}

void SpriteImage::SetupCentered(int texture, math::vector2 imageSize)
{
    m_quad.texture = texture;
    SetTexturePart(m_quad, {{}, imageSize}, false, false);
    SetColor(0xFFFFFFFF);
    // An image of 100 by 60 reaches from (-50, -30) to (50, 30).
    SetRect(imageSize * -0.5f, imageSize * 0.5f);
    if (Model* model = GetModel())
        model->AddToLocalRect(m_rect);
}

void SpriteImage::SetupTile(const std::string& file, int column, int row, math::vector2 imageSize)
{
    math::rect part({}, imageSize);
    m_quad.texture = Gfx::Instance().LoadTextureTile(file, column, row, part);
    SetTexturePart(m_quad, {0, 0, part.GetWidth(), part.GetHeight()}, false, false);
    SetRect(part.GetMin(), part.GetMax());
    if (Model* model = GetModel())
        model->AddToLocalRect(m_rect);
}

void SpriteImage::Transform(const math::matrix3& matrix)
{
    TransformImage(matrix);
    // The stored answer belongs to the old position, so IsOnScreen must test again.
    m_visibility = Visibility::Unknown;
}

void SpriteImage::Draw()
{
    m_quad.SetColor(GetDrawColor());
    DrawQuad(m_quad);
}

bool SpriteImage::IsOnScreen()
{
    if (m_visibility == Visibility::Unknown)
        m_visibility = IsQuadOnScreen() ? Visibility::On : Visibility::Off;
    return m_visibility == Visibility::On;
}
