/*
 * Shows the cursor and the selection of a text that is being edited. The text's last glyph serves
 * as the cursor: Prepare moves it into place and returns how many glyphs to draw.
 */
#include "scene/sprites/TextEdit.h"

#include "core/Timer.h"
#include "render/Gfx.h"
#include "scene/Model.h"
#include "scene/sprites/SpriteText.h"

int TextEdit::Prepare()
{
    const int last = GetGlyphCount() - 1;
    if (m_selected && last > 0)
        DrawSelection();
    // For three letters and the cursor, last is 3: returning 3 leaves the cursor out, and 4
    // includes it.
    if (last < 0 || !m_active || !Timer::Instance().IsBlinkOn())
        return last;
    std::vector<math::rect>& rects = GetTarget()->GetGlyphs().rects;
    math::rect& cursor = rects.back();
    const float toCentre = cursor.GetWidth() / 2;
    if (m_cursor >= 0 && m_cursor < last) {
        const math::rect& next = rects[static_cast<std::size_t>(m_cursor)];
        // The offset is taken from the cursor's present place, so repeated calls don't add up.
        cursor.Offset({next.left - toCentre - cursor.left, 0.0f});
    } else if (m_cursor == last && last > 0) {
        const math::rect& previous = rects[static_cast<std::size_t>(last - 1)];
        cursor.Offset({previous.right - toCentre - cursor.left, previous.top - cursor.top});
    }
    return last + 1;
}

// Draws the background of the selected text, in a pale shade of the text's colour.
void TextEdit::DrawSelection() const
{
    constexpr float margin = 6;
    const std::vector<math::rect>& glyphs = GetTarget()->GetGlyphs().rects;
    Model& model = *GetTarget()->GetOwner()->AsModel();
    math::rect letters;
    letters.SetEmpty();
    // Leave out the last glyph, the cursor.
    for (std::size_t i = 0; i + 1 < glyphs.size(); ++i)
        letters.AddRect(glyphs[i]);

    SpriteQuad ground;
    ground.Transform({letters.left - margin, letters.top, letters.right + margin, letters.bottom},
                     model.GetMatrix());
    ground.SetColor(model.ModulateColor((GetTarget()->GetColor() & 0xFFFFFF) | 0x38000000, false));
    // This is drawn during Prepare, before the text draws its glyphs, so the letters appear on
    // top.
    Gfx::Instance().DrawQuad(ground);
}
