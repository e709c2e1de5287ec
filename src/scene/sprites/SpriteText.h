#pragma once

#include "scene/sprites/Sprite.h"
#include "text/TextFormatter.h"

#include <functional>

class SpriteImage;
class TextEffect;

// Shows a text inside the box of its owner, a quad for each glyph.
class SpriteText : public Sprite
{
public:
    explicit SpriteText(TransformNode* owner, int fontIndex = 0);
    ~SpriteText() override;

    // --- How the next text will look ---

    // Null for the first font. getWhere tells in which document the name stands, for a line in the log when
    // there is no such font.
    void SetFont(const char* name, const std::function<std::string()>& getWhere = nullptr);
    void SetFontIndex(int index) { m_fontIndex = index; } // nothing calls it
    // Null when there are no fonts at all.
    gfxFont* GetFont() const;
    // See CreateTextFormatter. -1 forgets the present text.
    void SetFormatterType(int type); // nothing calls it
    // The bits of TextStyle; 0x10 wraps the text inside its box.
    void SetAlignment(int flags);
    int GetFlags() const { return m_align; }

    // 1 when the text was laid out, 0 without a font. The number is ignored.
    virtual int SetTextW(const char16_t* text, int);
    virtual int SetText(const char* text, int);

    // --- The text in its box: moved, turned and scaled about the centre ---

    void SetPosition(math::vector2 point);
    math::vector2 GetPosition() const { return m_position; }
    void SetRotation(float angle) { m_rotation = angle; }
    float GetRotation() const { return m_rotation; }
    void SetScale(float scale) { m_scale = scale; }
    float GetScale() const { return m_scale; }
    // Every glyph on whole pixels of the screen.
    void SetPixelSnap(bool on) { m_pixelSnap = on; }

    // --- Its glyphs ---

    // False, and all of them, when there are fewer.
    bool SetVisibleCount(int count); // nothing calls it
    TextGlyphs& GetGlyphs() { return m_glyphs; }
    int GetGlyphCount() const { return m_glyphs.GetCount(); }
    // Null without one.
    TextEffect* GetEffect() const { return m_effect; }
    void GetTextureRect(math::rect& rect) const override;
    // Paints them into the texture of a picture.
    void RenderInto(SpriteImage& target, math::vector2 offset, int alphaThreshold);

    // --- Drawing ---

    bool IsDescriptionSprite() const override { return false; }
    void Transform(const math::matrix3& world) override { UpdateSortKey(world); }
    void Draw() override;
    bool NeedsUpdate() override { return m_effect != nullptr; }
    void Update() override;

private:
    friend class TextEffect;
    const TextFormatter* PrepareFormatter();
    TextStyle GetStyle() const;
    void ShowGlyphs(TextGlyphs glyphs);
    math::matrix3 GetTextMatrix() const;

    int m_fontIndex;
    int m_align = 5;
    math::vector2 m_position;
    float m_rotation = 0;
    float m_scale = 1.0f;
    bool m_pixelSnap = false;

    int m_formatterType = 3;
    std::unique_ptr<TextFormatter> m_formatter;
    TextGlyphs m_glyphs;
    int m_visibleCount = 0;
    TextEffect* m_effect = nullptr;
};
