#pragma once

#include "core/Callback.h"
#include "scene/sprites/TextEffect.h"

// Lets a text appear letter by letter, now faster, now slower, like a hand that writes; then calls back.
class TextEffectGraduallyShow : public TextEffect, public Callback
{
public:
    // In glyphs a second. The text must be set before.
    TextEffectGraduallyShow(SpriteText* target, float speed);

    int Prepare() override;
    void Update() override;
    // Shows all at once, and calls back.
    void Finish();
    bool IsFinished() const { return m_finished; }

private:
    float m_duration;
    float m_time = 0;
    int m_shown = 0;
    // The pace, and where it began.
    float m_rate = 0;
    float m_anchorTime = 0;
    int m_anchorCount = 0;
    bool m_finished = false;
};
