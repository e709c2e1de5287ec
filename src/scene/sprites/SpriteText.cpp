/*
 * Turns a text into glyphs and draws a quad for each visible one. SetText and SetTextW collect the
 * settings in a TextStyle, let the formatter lay out the text and pass the result to ShowGlyphs. A
 * new font or alignment therefore shows with the next text, while position, rotation and scale
 * also change the current one. An effect can alter the glyphs and limit their number at each Draw.
 * RenderInto paints the glyphs into a texture instead of drawing them.
 */
#include "scene/sprites/SpriteText.h"

#include "core/Log.h"
#include "loading/BlendType.h"
#include "render/images/Pixel.h"
#include "render/images/TexturePixels.h"
#include "scene/Model.h"
#include "scene/UnpackedColor.h"
#include "scene/sprites/SpriteImage.h"
#include "scene/sprites/TextEffect.h"
#include "text/FontTable.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr int WRAPPED = 0x10;
constexpr int WRAPPING_FORMATTER = 4;

// Goes through the pixels of the target and looks up the matching texel for each, so that an
// enlarged glyph has no gaps. The place is in pixels of the picture.
void PaintGlyph(const SpriteQuad& quad, const math::rect& place, std::uint32_t color, int alphaThreshold,
                TexturePixels& picture)
{
    const TexturePixels font(quad.texture);
    const auto width = static_cast<float>(font.GetWidth());
    const auto height = static_cast<float>(font.GetHeight());
    const SpriteVertex& first = quad.vertex[0];
    const SpriteVertex& last = quad.vertex[3];
    for (float y = std::round(place.top); y < std::round(place.bottom); ++y) {
        // The limits are rounded, but the lookup uses the exact edges. With left 10.4 and right
        // 14.4, x runs from 10 to 13, and across from 0.1 / 4 = 0.025 to 3.1 / 4 = 0.775.
        for (float x = std::round(place.left); x < std::round(place.right); ++x) {
            // Find the position in the font's texture that belongs to the middle of this pixel.
            const float across = (x + 0.5f - place.left) / place.GetWidth();
            const float down = (y + 0.5f - place.top) / place.GetHeight();
            const std::uint32_t texel =
                font.GetPixel(static_cast<int>((first.u + (last.u - first.u) * across) * width),
                              static_cast<int>((first.v + (last.v - first.v) * down) * height));
            // A threshold of 0 skips just the fully transparent texels, and -1 skips none.
            if (GetAlpha(texel) <= alphaThreshold)
                continue;
            const int column = static_cast<int>(x);
            const int row = static_cast<int>(y);
            // Blend with what is already there, which includes the glyphs painted before this one.
            UnpackedColor below = UnpackColor(picture.GetPixel(column, row));
            BlendOver(MultiplyColor(UnpackColor(texel), UnpackColor(color)), below);
            picture.SetPixel(PackColor(below), column, row);
        }
    }
}
} // namespace

SpriteText::SpriteText(TransformNode* owner, int fontIndex) : Sprite(owner), m_fontIndex(fontIndex)
{
    // A text may have no owner. GetStyle and Draw allow for that too.
    if (!owner)
        return;
    SetSort(owner->GetSort(false, false) + 2);
    SetLayer(owner->GetLayer());
}

SpriteText::~SpriteText()
{
    delete m_effect;
}

// --- Style of the next text ---

void SpriteText::SetFont(const char* name, const std::function<std::string()>& getWhere)
{
    m_fontIndex = FontTable::Instance().FindFont(name);
    // A null or empty name is no error. getWhere is called just when a named font is missing, so
    // it may do costly work.
    if (m_fontIndex == -1 && name && *name)
        LogOnce(name, "Font not found:%s%s", name, getWhere ? (" (" + getWhere() + ")").c_str() : "");
}

gfxFont* SpriteText::GetFont() const
{
    return FontTable::Instance().GetFont(m_fontIndex);
}

void SpriteText::SetFormatterType(int type)
{
    // -1 is an order to clear the text, and is never stored as a type.
    if (type != -1)
        m_formatterType = type;
    else if (PrepareFormatter())
        ShowGlyphs({});
}

void SpriteText::SetAlignment(int flags)
{
    m_align = flags;
    // The flag switches to the wrapping formatter, but a later call without it doesn't switch
    // back.
    if (flags & WRAPPED)
        m_formatterType = WRAPPING_FORMATTER;
}

// Keeps the formatter until the type changes. The result can be null, so callers check it.
const TextFormatter* SpriteText::PrepareFormatter()
{
    if (!m_formatter || m_formatter->GetType() != m_formatterType)
        m_formatter = CreateTextFormatter(m_formatterType);
    return m_formatter.get();
}

TextStyle SpriteText::GetStyle() const
{
    TextStyle style;
    style.font = GetFont();
    style.color = GetColor();
    style.flags = m_align;
    style.position = m_position;
    TransformNode* owner = GetOwner();
    style.scale = GetGlyphScale(owner ? &owner->GetMatrix() : nullptr);
    if (const Model* model = GetModel())
        style.box = model->GetLocalRect();
    // SetTextW reports the number of pages if style.page is 0 or more, so a negative CurrentPage
    // counts as page 0.
    if (owner && m_formatterType == WRAPPING_FORMATTER && owner->GetAttributeInt("SeparatePages") > 0)
        style.page = std::max(owner->GetAttributeInt("CurrentPage"), 0);
    return style;
}

int SpriteText::SetTextW(const char16_t* text, int)
{
    const TextStyle style = GetStyle();
    const TextFormatter* formatter = PrepareFormatter();
    // Without a font or a formatter, the old text stays. A null text, however, clears the glyphs
    // and counts as success.
    if (!style.font || !formatter)
        return 0;
    ShowGlyphs(text ? formatter->SetTextW(text, style) : TextGlyphs());
    if (text && style.page >= 0)
        GetOwner()->SetAttributeInt("NumPages", m_glyphs.lastPage);
    return 1;
}

int SpriteText::SetText(const char* text, int)
{
    const TextStyle style = GetStyle();
    const TextFormatter* formatter = PrepareFormatter();
    if (!style.font || !formatter)
        return 0;
    ShowGlyphs(text ? formatter->SetText(text, style) : TextGlyphs());
    return 1;
}

void SpriteText::ShowGlyphs(TextGlyphs glyphs)
{
    m_glyphs = std::move(glyphs);
    // A new text is shown whole, even if SetVisibleCount had shortened the previous one.
    m_visibleCount = m_glyphs.GetCount();
}

// --- Position, rotation and scale ---

void SpriteText::SetPosition(math::vector2 point)
{
    // The rectangles already contain the old position, so move them by the difference and store
    // the new position afterwards. From (10, 0) to (15, 0), each moves by 5.
    for (math::rect& rect : m_glyphs.rects)
        rect.Offset(point - m_position);
    m_position = point;
}

math::matrix3 SpriteText::GetTextMatrix() const
{
    math::matrix3 matrix;
    const Model* model = GetModel();
    if (!model || (m_rotation == 0 && m_scale == 1))
        return matrix;
    matrix.SetRotation(m_rotation);
    matrix.Scale({m_scale, m_scale});
    const math::vector2 centre = model->GetLocalRect().GetCenter();
    // Keeps the centre of the box in place. With scale 2 and the centre at (50, 20), the matrix
    // alone would move it to (100, 40), so the translation is (-50, -20).
    matrix.SetTranslation(centre - centre.Transform(matrix));
    return matrix;
}

// --- Glyphs ---

bool SpriteText::SetVisibleCount(int count)
{
    // With 10 glyphs, 12 shows all and returns false, while -3 shows none and returns true.
    m_visibleCount = std::clamp(count, 0, GetGlyphCount());
    return count <= GetGlyphCount();
}

void SpriteText::GetTextureRect(math::rect& rect) const
{
    rect = {};
    if (m_visibleCount == 0)
        return;
    rect.SetEmpty();
    for (int i = 0; i < m_visibleCount; ++i)
        rect.AddRect(m_glyphs.rects[static_cast<std::size_t>(i)]);
}

void SpriteText::Draw()
{
    // Prepare must come before the quads are computed, because an effect may move the rectangles.
    // It may also return -1 for an empty text, as TextEdit does, which the clamp turns into 0.
    const int wanted = m_effect ? m_effect->Prepare() : GetGlyphCount();
    const auto count = static_cast<std::size_t>(std::clamp(wanted, 0, m_visibleCount));
    if (count == 0)
        return;
    TransformNode* owner = GetOwner();
    // Rotation and scale apply in the owner's coordinates, before the owner's matrix places the
    // text.
    const math::matrix3 matrix = owner ? GetTextMatrix() * owner->GetMatrix() : GetTextMatrix();
    const Model* model = GetModel();
    const std::uint32_t blend = GetBlend();
    for (std::size_t i = 0; i < count; ++i) {
        SpriteQuad& quad = m_glyphs.quads[i];
        if (m_pixelSnap)
            quad.TransformScaled(m_glyphs.rects[i], matrix);
        else
            quad.Transform(m_glyphs.rects[i], matrix);
        // With the blend WHITE_COLOR, the colours of the glyphs have no effect.
        std::uint32_t color = blend == Blend::WHITE_COLOR ? 0xFFFFFFFF : m_glyphs.colors[i];
        if (model)
            color = blend == Blend::WHITE_COLOR ? model->ModulateByAlpha(GetColor())
                                                : model->ModulateColor(color, blend == Blend::ADDITIVE);
        quad.SetColor(color);
        quad.blend = blend;
        DrawQuad(quad);
    }
    m_lastX = m_glyphs.quads[0].vertex[0].x;
}

void SpriteText::Update()
{
    // Do nothing after this call: when an effect ends, it calls its callbacks, which may destroy the text.
    if (m_effect)
        m_effect->Update();
}

// Paints all glyphs, even those hidden by SetVisibleCount, and ignores rotation and scale.
void SpriteText::RenderInto(SpriteImage& target, math::vector2 offset, int alphaThreshold)
{
    // Make the offset relative to the upper left corner of the picture, where the texture begins.
    offset -= target.GetRect().GetMin();
    TexturePixels picture(target.GetTexture());
    for (std::size_t i = 0; i < m_glyphs.quads.size(); ++i) {
        const SpriteQuad& quad = m_glyphs.quads[i];
        // Skip glyphs without a texture, and those whose texture is the target itself, which would
        // be read while it is being changed.
        if (quad.texture != -1 && quad.texture != target.GetTexture())
            PaintGlyph(quad, m_glyphs.rects[i] + offset, m_glyphs.colors[i], alphaThreshold, picture);
    }
}
