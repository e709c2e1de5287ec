#pragma once

#include "scene/sprites/TextEffect.h"

// The blinking cursor of a text that is being written: the last glyph of the text, moved to its place. And
// the ground of a selected one.
class TextEdit : public TextEffect
{
public:
    explicit TextEdit(SpriteText* target) : TextEffect(target) {}

    // Before the glyph of this index.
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
