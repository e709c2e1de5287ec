/*
 * Holds what sprites have in common: the place in the drawing order, the textured quad, the colour
 * and the report at the end of an animation. The sort key is made from layer and sort value, and
 * UpdateSortKey adds the height on the screen where that is wanted. Changes to the order or the
 * rectangle mark the owner dirty, because the results that depend on its matrix are then out of
 * date.
 */
#include "scene/sprites/Sprite.h"

#include "core/Signal.h"
#include "loading/BlendType.h"
#include "render/Gfx.h"
#include "render/GfxSettings.h"
#include "scene/Model.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace {
// Limits the result to the range of int, because data may contain any layers and sort values.
int ToInt(std::int64_t value)
{
    return static_cast<int>(
        std::clamp<std::int64_t>(value, std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
}
} // namespace

int Sprite::GetStaticKey() const
{
    // Computed in 64 bits, because a large layer would overflow an int. Layer 3 with sort value 50
    // gives 6050.
    return ToInt(std::int64_t{m_layer} * SORT_VALUES_PER_LAYER + m_sort);
}

void Sprite::SetLayer(int layer)
{
    m_layer = layer;
    SetSort(m_sort);
}

void Sprite::SetSort(int sort)
{
    m_sort = sort;
    m_sortKey = GetStaticKey();
    // If the sprite is sorted by its height on the screen, its key must be computed again from the matrix.
    if (m_owner)
        m_owner->MarkDirty();
}

void Sprite::AddSort(std::int64_t delta)
{
    SetSort(ToInt(m_sort + delta));
}

void Sprite::UpdateSortKey(const math::matrix3& matrix)
{
    if (!(m_flags & SortByY) && !(m_owner && m_owner->IsDynamic()))
        return;
    const float y = matrix.GetTranslation().y;
    // Starts from the static key, not from m_sortKey, so that repeated calls don't add up. A
    // static key of 2005 and a y of 300.7 give 2305. If y is NaN or too large, the comparison
    // fails and y is ignored, because converting it to int could be undefined.
    m_sortKey =
        std::abs(y) < 1e6f ? ToInt(std::int64_t{GetStaticKey()} + static_cast<int>(y)) : GetStaticKey();
}

void Sprite::SetTexturePart(SpriteQuad& quad, const math::rect& pixels, bool flipX, bool flipY)
{
    const math::vector2 size = Gfx::Instance().GetTextureSize(quad.texture);
    if (size.x <= 0 || size.y <= 0) {
        quad.SetUV(0, 0, 0, 0);
        return;
    }
    // Pixels 64 to 128 of a texture 256 wide give u from 0.25 to 0.5. Flipping swaps the two
    // values.
    float u0 = pixels.left / size.x;
    float u1 = pixels.right / size.x;
    float v0 = pixels.top / size.y;
    float v1 = pixels.bottom / size.y;
    if (flipX)
        std::swap(u0, u1);
    if (flipY)
        std::swap(v0, v1);
    quad.SetUV(u0, v0, u1, v1);
}

int Sprite::LoadTexture(const std::string& name)
{
    const int texture = Gfx::Instance().GetTexture(name);
    return texture == -1 && !name.empty() ? SpriteQuad::MISSING : texture;
}

void Sprite::ReleaseTexture(int texture)
{
    if (Gfx::IsAlive())
        Gfx::Instance().ReleaseTexture(texture);
}

void Sprite::SetTextureRect(int texture, const math::rect* pixels)
{
    // Must come first, because SetTexturePart gets the size from the quad's texture.
    m_quad.texture = texture == -1 ? SpriteQuad::MISSING : texture;
    if (pixels)
        SetTexturePart(m_quad, *pixels, false, false);
    Gfx::Instance().AddTextureRef(texture);
}

void Sprite::GetTextureRect(math::rect& rect) const
{
    const math::vector2 size = Gfx::Instance().GetTextureSize(m_quad.texture);
    const SpriteVertex& first = m_quad.vertex[0];
    const SpriteVertex& last = m_quad.vertex[3];
    rect.Set(first.u * size.x, first.v * size.y, last.u * size.x, last.v * size.y);
}

void Sprite::SetRect(math::vector2 min, math::vector2 max)
{
    m_rect.Set(min, max);
    if (m_owner)
        m_owner->MarkDirty();
}

void Sprite::TransformImage(const math::matrix3& matrix)
{
    UpdateSortKey(matrix);
    m_quad.Transform(m_rect, matrix);
}

Model* Sprite::GetModel() const
{
    return m_owner ? m_owner->AsModel() : nullptr;
}

std::uint32_t Sprite::GetDrawColor() const
{
    const Model* model = GetModel();
    return model ? model->ModulateColor(m_color, m_quad.blend == Blend::ADDITIVE) : m_color;
}

void Sprite::DrawQuad(const SpriteQuad& quad)
{
    const Model* model = GetModel();
    if (model && model->IsFadeable())
        Gfx::Instance().DrawQuadFaded(quad);
    else
        Gfx::Instance().DrawQuad(quad);
    m_lastX = quad.vertex[0].x;
}

void Sprite::ReportEnd(Callback& callbacks, TransformNode* owner)
{
    // Taken before the callbacks run, because they may destroy the owner. The signal is emitted
    // only if this is still set afterwards. From here on, no member of the sprite is used.
    const ref<TransformNode> life(owner);
    callbacks.Invoke(owner);
    if (life)
        EmitSignal(SIGNAL_ANIMATION_COMPLETE, owner);
}

bool Sprite::IsQuadOnScreen() const
{
    int width = 0;
    int height = 0;
    Gfx::Instance().GetResolution(width, height);
    const math::vector2 margin = GetGfxSettings().offset + math::vector2(0.5f, 0.5f);
    const auto [left, right] =
        std::minmax({m_quad.vertex[0].x, m_quad.vertex[1].x, m_quad.vertex[2].x, m_quad.vertex[3].x});
    const auto [top, bottom] =
        std::minmax({m_quad.vertex[0].y, m_quad.vertex[1].y, m_quad.vertex[2].y, m_quad.vertex[3].y});
    // Tests the rectangle around the four corners, so a rotated quad near a corner of the screen
    // may count as visible although it isn't.
    return right >= -margin.x && left <= static_cast<float>(width) + margin.x && bottom >= -margin.y &&
           top <= static_cast<float>(height) + margin.y;
}
