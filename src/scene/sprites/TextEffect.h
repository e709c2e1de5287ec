#pragma once

class SpriteText;

// Base class of effects that change how a text's glyphs are drawn. The text owns its effect. A new effect
// replaces the old one.
class TextEffect
{
public:
    explicit TextEffect(SpriteText* target);
    virtual ~TextEffect();
    TextEffect(const TextEffect&) = delete;
    TextEffect& operator=(const TextEffect&) = delete;

    // Called whenever the text is about to be drawn. Returns the number of glyphs to draw, and may move them
    // first.
    virtual int Prepare() = 0;
    // Called once after every frame in which the text was visible.
    virtual void Update() {}

protected:
    // Null if the effect was created without a text.
    SpriteText* GetTarget() const { return m_target; }
    int GetGlyphCount() const;

private:
    SpriteText* m_target;
};
