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

    // Selects the font by its name. Null selects the first font. If there is no font of this name, selects
    // the first font and logs an error. The error includes the text that `getWhere` returns: the place in the
    // data that contains the name.
    void SetFont(const char* name, const std::function<std::string()>& getWhere = nullptr);
    void SetFontIndex(int index) { m_fontIndex = index; } // nothing calls it
    // Null if there is no font for the current language.
    gfxFont* GetFont() const;
    // Selects the type of the text's formatter; see CreateTextFormatter. -1 removes the current text, and
    // keeps the type.
    void SetFormatterType(int type); // nothing calls it
    // Sets TextStyle::flags. If 0x10 is added, the text is wrapped inside its box.
    void SetAlignment(int flags);
    int GetFlags() const { return m_align; }

    // Lays out and shows a text. Returns 1 on success, otherwise 0. The second parameter is ignored.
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

    // Shows only the first `count` glyphs. If there are fewer, shows all and returns false.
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
