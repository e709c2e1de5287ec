#pragma once

#include "core/Callback.h"
#include "scene/sprites/TextEffect.h"

// Makes a text appear letter by letter, as if somebody were writing it: sometimes faster, sometimes slower.
// Then calls its callbacks.
class TextEffectGraduallyShow : public TextEffect, public Callback
{
public:
    // `speed` is roughly the number of glyphs per second. Set the text before you create the effect.
    TextEffectGraduallyShow(SpriteText* target, float speed);

    int Prepare() override;
    void Update() override;
    // Shows the whole text at once, and calls the callbacks.
    void Finish();
    bool IsFinished() const { return m_finished; }

private:
    float m_duration;
    float m_time = 0;
    int m_shown = 0;
    // The current speed as a factor, the time at which this speed began, and the number of glyphs that were
    // shown at that time.
    float m_rate = 0;
    float m_anchorTime = 0;
    int m_anchorCount = 0;
    bool m_finished = false;
};
