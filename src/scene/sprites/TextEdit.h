#pragma once

#include "scene/sprites/TextEffect.h"

// Shows the blinking cursor of a text field, and the background of a selected text. The cursor is the last
// glyph of the text. This effect moves that glyph to the place where the player is typing.
class TextEdit : public TextEffect
{
public:
    explicit TextEdit(SpriteText* target) : TextEffect(target) {}

    // The cursor is shown to the left of the glyph with this index.
    void SetCursor(int index) { m_cursor = index; }
    void SetActive(bool active) { m_active = active; }
    bool IsActive() const { return m_active; }
    void SetSelected(bool selected) { m_selected = selected; }

    int Prepare() override;

private:
    void DrawSelection() const;

    int m_cursor = 0;
    bool m_active = true;
    bool m_selected = false;
};
