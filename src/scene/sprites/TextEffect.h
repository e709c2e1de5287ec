#pragma once

class SpriteText;

// Changes how the glyphs of a text show. The text owns its effect, and has only one: a new one takes the
// place of the old.
class TextEffect
{
public:
    explicit TextEffect(SpriteText* target);
    virtual ~TextEffect();
    TextEffect(const TextEffect&) = delete;
    TextEffect& operator=(const TextEffect&) = delete;

    // Before every drawing of the text: places its glyphs, and tells how many of them show.
    virtual int Prepare() = 0;
    // Once after every frame that showed the text.
    virtual void Update() {}

protected:
    // Null for an effect without a text.
    SpriteText* GetTarget() const { return m_target; }
    int GetGlyphCount() const;

private:
    SpriteText* m_target;
};
