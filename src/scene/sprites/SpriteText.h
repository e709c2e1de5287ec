#pragma once

#include "scene/sprites/Sprite.h"
#include "text/TextFormatter.h"

#include <functional>

class SpriteImage;
class TextEffect;

// Shows a text inside the box of its owner, with one quad for each glyph.
class SpriteText : public Sprite
{
public:
    explicit SpriteText(TransformNode* owner, int fontIndex = 0);
    ~SpriteText() override;

    // --- Style of the next text ---

    // Null selects the first font. If there is no font of this name, a line is written to the log. It
    // includes the text from getWhere, which tells where the data uses the name.
    void SetFont(const char* name, const std::function<std::string()>& getWhere = nullptr);
    void SetFontIndex(int index) { m_fontIndex = index; } // nothing calls it
    // Null if there are no fonts at all.
    gfxFont* GetFont() const;
    // CreateTextFormatter lists the types. -1 removes the current text.
    void SetFormatterType(int type); // nothing calls it
    // The bits of TextStyle::flags. 0x10 also wraps the text inside its box.
    void SetAlignment(int flags);
    int GetFlags() const { return m_align; }

    // These return 1 if the text was laid out, and 0 if there is no font. The second parameter is ignored.
    virtual int SetTextW(const char16_t* text, int);
    virtual int SetText(const char* text, int);

    // --- Position of the text in its box, and rotation and scale around the centre of the box ---

    void SetPosition(math::vector2 point);
    math::vector2 GetPosition() const { return m_position; }
    void SetRotation(float angle) { m_rotation = angle; }
    float GetRotation() const { return m_rotation; }
    void SetScale(float scale) { m_scale = scale; }
    float GetScale() const { return m_scale; }
    // Places every glyph on whole pixels of the screen.
    void SetPixelSnap(bool on) { m_pixelSnap = on; }

    // --- Glyphs ---

    // Shows only the first glyphs. If there are fewer than `count`, shows all and returns false.
    bool SetVisibleCount(int count); // nothing calls it
    TextGlyphs& GetGlyphs() { return m_glyphs; }
    int GetGlyphCount() const { return m_glyphs.GetCount(); }
    TextEffect* GetEffect() const { return m_effect; }
    // Returns the box around the visible glyphs, in the owner's coordinates.
    void GetTextureRect(math::rect& rect) const override;
    // Paints the text into the texture of a picture.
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
