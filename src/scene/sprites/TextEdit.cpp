#include "scene/sprites/TextEdit.h"

#include "core/Timer.h"
#include "scene/sprites/SpriteText.h"

int TextEdit::Prepare()
{
    const int last = GetGlyphCount() - 1;
    if (last < 0 || !m_active || !Timer::Instance().IsBlinkOn())
        return last;
    std::vector<math::rect>& rects = GetTarget()->GetGlyphs().rects;
    math::rect& cursor = rects.back();
    const float toCentre = cursor.GetWidth() / 2;
    if (m_cursor >= 0 && m_cursor < last) {
        const math::rect& next = rects[static_cast<std::size_t>(m_cursor)];
        cursor.Offset({next.left - toCentre - cursor.left, 0.0f});
    } else if (m_cursor == last && last > 0) {
        const math::rect& previous = rects[static_cast<std::size_t>(last - 1)];
        cursor.Offset({previous.right - toCentre - cursor.left, previous.top - cursor.top});
    }
    return last + 1;
}
