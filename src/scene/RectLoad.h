#pragma once

#include "core/math/rect.h"
#include "loading/ILoadable.h"

// Loads a <Rect> element: the box of a model's text, or an area that takes clicks during a tutorial.
class RectLoad : public ILoadable
{
public:
    void Load(ILoadable* parent, IElementLoad& element) override;

    const math::rect& GetRect() const { return m_rect; }
    int GetSort() const { return m_sort; }

private:
    math::rect m_rect;
    int m_sort = 0;
};
