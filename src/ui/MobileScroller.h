#pragma once

#include "core/IUpdate.h"
#include "core/Signal.h"
#include "core/math/rect.h"
#include "core/ref.h"

class PanelControlSliderHor;
class TransformNode;

// Moves a strip or a list by dragging it: it follows on a spring, runs on when it is thrown, and stops at its
// bounds, on a cell or on a page. The wheel and two scroll bars move it too.
class MobileScroller : public IUpdate
{
public:
    // Finds its scroll bars, the sliders "VerticalScrolling" and "HorizontalScrolling".
    MobileScroller();

    // --- Setting up ---

    void SetTarget(TransformNode* node);
    void SetAxes(bool horizontal, bool vertical);
    // The range of the position, which is the content's place with its sign turned: larger shows what lies
    // farther right.
    void SetBounds(math::vector2 min, math::vector2 max);
    // How far a drag may pull the content beyond the bounds.
    void SetMargins(math::vector2 margins) { m_margins = margins; }
    // Where a press may begin a drag.
    void SetInputRect(const math::rect& area) { m_inputRect = area; }
    void SetSnapToCells(bool snap, math::vector2 cellSize, math::vector2 origin);
    // One page for each drag. Both start again at the first page.
    void SetPaged(bool paged);
    void SetPageWidth(float width);
    void SetPageHeight(float height);
    void SetThrowAllowed(bool x, bool y);
    // Seconds that a throw runs on.
    void SetThrowDuration(math::vector2 factor) { m_throwFactor = factor; }
    void SetEnabled(bool enabled) { m_enabled = enabled; }
    void SetInputEnabled(bool enabled) { m_inputEnabled = enabled; }
    // Of all buttons in the content.
    void SetControlsEnabled(bool disable);

    // --- Asking ---

    bool IsMoving() const { return m_x.dragging || m_y.dragging; }
    // Whether the panels around the content take input.
    bool IsInputAllowed() const;
    math::vector2 GetPosition() const { return {m_x.position, m_y.position}; }
    math::vector2 GetTargetPosition() const { return {m_x.target, m_y.target}; }
    int GetPageX() const { return m_x.page; }
    int GetPageY() const { return m_y.page; }
    int GetPageCountX() const { return m_x.pageCount; }
    int GetPageCountY() const { return m_y.pageCount; }
    // How far the content is scrolled, from 0 to 1.
    float GetFractionX() const { return m_x.GetFraction(); }
    float GetFractionY() const { return m_y.GetFraction(); }
    math::vector2 GetCell(math::vector2 point) const;
    math::vector2 GetCell() const { return GetCell(GetPosition()); }
    int GetCellX() const;
    int GetCellY() const;

    // --- Moving ---

    bool Update(float time) override;
    // Goes there on the spring, within the bounds.
    void ScrollTo(math::vector2 position);
    void Stop();
    void UpdateScrollBars();

protected:
    virtual void OnDragBegin() {}
    virtual void OnDragMove() {}
    virtual void OnRelease() {}
    // In every frame at rest.
    virtual void OnSettled() {}
    // A paged scroller is dragged by this much; true when it went to another page.
    virtual bool PageStep(float delta);
    virtual void OnPageStep() {}

    // Everything about one direction.
    struct Axis {
        bool moves = false;
        bool dragging = false;
        bool throwing = false;
        bool throwAllowed = true;
        bool throwActive = true;
        float position = 0;
        // Where the spring pulls to.
        float target = 0;
        float velocity = 0;
        float min = 0;
        float max = 0;
        float dragTime = 0;
        float throwVelocity = 0;
        float throwAcceleration = 0;
        float throwDuration = 0;
        float throwElapsed = 0;
        float throwStart = 0;
        float pageSize = 0;
        int page = 0;
        int pageCount = 0;

        float GetFraction() const;
    };
    Axis m_x;
    Axis m_y;

private:
    void DragBegin(int touch);
    bool BeforeDrag();
    void Drag();
    void Release();

    ref<TransformNode> m_node;
    math::rect m_inputRect;
    math::vector2 m_margins;
    math::vector2 m_throwFactor = {1, 1};
    bool m_enabled = true;
    bool m_inputEnabled = true;
    bool m_snapToCells = false;
    math::vector2 m_cellSize;
    math::vector2 m_cellOrigin;
    ref<PanelControlSliderHor> m_verticalBar;
    ref<PanelControlSliderHor> m_horizontalBar;
    SignalSlot m_sliderSlot;
    int m_touch = -1;
    bool m_paged = false;
};
