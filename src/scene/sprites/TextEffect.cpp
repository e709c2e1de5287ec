/*
 * Links an effect and its text in both directions, and unlinks the text when the effect is
 * destroyed.
 */
#include "scene/sprites/TextEffect.h"

#include "scene/sprites/SpriteText.h"

TextEffect::TextEffect(SpriteText* target) : m_target(target)
{
    if (!m_target)
        return;
    // The old effect's destructor clears m_effect, so the new pointer must be stored afterwards.
    delete m_target->m_effect;
    m_target->m_effect = this;
}

TextEffect::~TextEffect()
{
    if (m_target)
        m_target->m_effect = nullptr;
}

int TextEffect::GetGlyphCount() const
{
    return m_target ? m_target->GetGlyphCount() : 0;
}
