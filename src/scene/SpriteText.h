#pragma once

#include "scene/Sprite.h"
#include "text/TextFormatter.h"

#include <array>

class SpriteImage;
class TextEffect;

// Shows a text inside the box of its owner, a quad for each glyph.
class SpriteText : public Sprite
{
public:
    explicit SpriteText(TransformNode* owner, int fontIndex = 0);
    ~SpriteText() override;

    // Null for the first font.
    void SetFont(const char* name);
    void SetFontIndex(int index);
    // Both take effect at the next text. -1 makes sure of the formatter and forgets the text.
    void SetFormatterType(int type);
    void SetAlignment(int flags);
    int GetFlags() const { return m_style.flags; }

    // 1 when the text was laid out, 0 without a font. The number is ignored.
    virtual int SetTextW(const char16_t* text, int);
    virtual int SetText(const char* text, int);

    // The text in its box: its offset, and its turn and size about the centre of the box.
    void SetPosition(math::vector2 point);
    math::vector2 GetPosition() const { return m_style.position; }
    void SetRotation(float angle) { m_rotation = angle; }
    float GetRotation() const { return m_rotation; }
    void SetScale(float scale) { m_scale = scale; }
    float GetScale() const { return m_scale; }
    void SetPixelSnap(bool on) { m_pixelSnap = on; }

    // False when there are fewer glyphs.
    bool SetVisibleCount(int count);
    int GetVisibleCount() const { return m_visibleCount; }
    TextGlyphs& GetGlyphs() { return m_glyphs; }
    int GetGlyphCount() const { return m_glyphs.GetCount(); }

    void Draw() override;
    void Transform(const math::matrix3& world) override;
    void GetTextureRect(math::rect& rect) const override;
    bool IsDescriptionSprite() const override { return false; }

    // Paints the glyphs into the texture of a picture.
    void RenderInto(SpriteImage& target, math::vector2 offset, int alphaThreshold);

private:
    friend class TextEffect;
    bool PrepareFormatter();
    math::matrix3 GetTextMatrix() const;
    void TransformGlyphs(const math::matrix3& world);

    int m_fontIndex;
    TextStyle m_style;
    TextGlyphs m_glyphs;
    int m_visibleCount = 0;
    float m_rotation = 0;
    float m_scale = 1.0f;
    bool m_pixelSnap = false;
    int m_formatterType = 3;
    std::unique_ptr<TextFormatter> m_formatter;
    TextEffect* m_effect = nullptr;
};

// Four channels from 0 to 1, in the order of a table of shifts; the usual one is alpha, red, green, blue.
struct UnpackedColor {
    std::array<float, 4> channels;
    std::array<int, 4> shifts;
};
constexpr std::array<int, 4> ARGB_SHIFTS = {24, 16, 8, 0};
UnpackedColor UnpackColor(std::uint32_t color, const std::array<int, 4>& shifts = ARGB_SHIFTS);
std::uint32_t PackColor(const UnpackedColor& color);
UnpackedColor MultiplyColor(const UnpackedColor& a, const UnpackedColor& b);
// The source over the destination, whose first channel stays.
void BlendOver(const UnpackedColor& source, UnpackedColor& destination);
