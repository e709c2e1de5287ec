#pragma once

class SpriteText;

// Changes how the glyphs of a text show, frame by frame. The text owns its effect, and has only one: a new
// one takes the place of the old.
class TextEffect
{
public:
    explicit TextEffect(SpriteText* target);
    virtual ~TextEffect();
    TextEffect(const TextEffect&) = delete;
    TextEffect& operator=(const TextEffect&) = delete;

    // Called by every drawing of the text, after its glyphs have got their colours.
    virtual void Update() = 0;

protected:
    friend class SpriteText;
    SpriteText* m_target;
};
