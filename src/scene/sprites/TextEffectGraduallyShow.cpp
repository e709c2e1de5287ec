/*
 * Update turns the elapsed time into a glyph count, which Prepare reports until Finish switches to
 * the whole text.
 */
#include "scene/sprites/TextEffectGraduallyShow.h"

#include "core/Timer.h"

#include <cmath>

TextEffectGraduallyShow::TextEffectGraduallyShow(SpriteText* target, float speed)
    : TextEffect(target), m_duration(speed > 0 ? static_cast<float>(GetGlyphCount()) / speed : 0)
{
}

int TextEffectGraduallyShow::Prepare()
{
    return m_finished ? GetGlyphCount() : m_shown + 1;
}

void TextEffectGraduallyShow::Update()
{
    if (m_finished)
        return;
    if (m_duration <= 0) {
        Finish();
        return;
    }
    m_time += Timer::Instance().GetDeltaTime();
    const auto count = static_cast<float>(GetGlyphCount());
    // With 20 glyphs and a speed of 10, the duration is 2 and the sine repeats about every 2
    // seconds: 15 glyphs per second while it is above 0.5, otherwise 5.
    const float rate = std::sin(m_time / m_duration * count / 10 * 3.14f) > 0.5f ? 1.5f : 0.5f;
    // Count from a new anchor when the rate changes. Otherwise, the new rate would apply to the
    // whole elapsed time, and the count would jump.
    if (rate != m_rate) {
        m_rate = rate;
        m_anchorTime = m_time;
        m_anchorCount = m_shown;
    }
    m_shown = static_cast<int>(count * rate * (m_time - m_anchorTime) / m_duration) + m_anchorCount;
    if (m_shown >= GetGlyphCount())
        Finish();
}

void TextEffectGraduallyShow::Finish()
{
    m_finished = true;
    // Do this last: a callback may replace this effect, which destroys it.
    Invoke();
}
