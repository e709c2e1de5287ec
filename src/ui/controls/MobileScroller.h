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
    // farther right. The content goes to the start.
    void SetBounds(math::vector2 min, math::vector2 max);
    // How far a drag may pull the content beyond the bounds. At a hard edge it stops there, else it gets
    // harder to pull.
    void SetMargins(math::vector2 margins);
    void SetHardEdge(bool hard) { m_hardEdge = hard; }
    // Where a press may begin a drag.
    void SetInputRect(const math::rect& area) { m_inputRect = area; }
    void SetSnapToCells(bool snap, math::vector2 cellSize, math::vector2 origin);
    // One page for each drag.
    void SetPaged(bool paged);
    void SetPageWidth(float width);
    void SetPageHeight(float height); // nothing calls it
    void SetThrowAllowed(bool x, bool y);
    // Seconds that a throw runs on.
    void SetThrowDuration(math::vector2 seconds);
    void SetEnabled(bool enabled) { m_enabled = enabled; }
    void SetInputEnabled(bool enabled) { m_inputEnabled = enabled; }
    // Of all buttons in the content.
    void SetControlsEnabled(bool disable); // nothing calls it

    // --- Asking ---

    bool IsMoving() const { return m_x.dragging || m_y.dragging; }
    // Whether the panels around the content take input.
    bool IsInputAllowed() const;
    math::vector2 GetPosition() const { return {m_x.position, m_y.position}; }
    // Where it is going.
    math::vector2 GetTargetPosition() const { return {m_x.target, m_y.target}; }
    // How far the content is scrolled, from 0 to 1.
    float GetFractionX() const { return m_x.GetFraction(); }
    float GetFractionY() const { return m_y.GetFraction(); }
    // In cells from their origin, and the index of the nearest one.
    math::vector2 GetCell(math::vector2 point) const;
    int GetCellX() const; // nothing calls it
    int GetCellY() const; // nothing calls it

    // --- Moving ---

    bool Update(float time) override;
    // Goes there on the spring, within the bounds and margins.
    void ScrollTo(math::vector2 position);
    // Ends the drag and the throw; the content comes to rest where it was going.
    void Stop();
    void UpdateScrollBars();

protected:
    virtual void OnDragBegin() {}
    virtual void OnDragMove() {}
    virtual void OnRelease() {}
    // In every frame at rest.
    virtual void OnSettled() {}
    // A paged scroller was dragged by this much; true when that turns a page.
    virtual bool PageStep(float delta);
    virtual void OnPageStep() {}

    // Everything about one direction.
    struct Axis {
        float GetFraction() const;
        float Clamp(float value) const;
        float ClampWithMargin(float value) const;
        float Snap(float value) const;
        // Inside the bounds, and on a cell.
        void Settle();
        void Reset();

        bool moves = false;
        float min = 0;
        float max = 0;
        float margin = 0;
        bool snap = false;
        float cell = 0;
        float cellOrigin = 0;
        float pageSize = 0;
        int pageCount = 0;
        int page = 0;

        float position = 0;
        // Where the spring pulls to.
        float target = 0;
        float velocity = 0;
        bool dragging = false;
        float dragTime = 0;
        float pointer = 0;

        bool throwAllowed = true;
        bool throwing = false;
        float throwSeconds = 1;
        float throwStart = 0;
        float throwVelocity = 0;
        float throwAcceleration = 0;
        float throwElapsed = 0;

        bool ComputeThrow();
        void UpdateThrow(float time);
        void StepSpring(float time);
        void Drag(float delta, bool hardEdge);
        void CountPages();
        bool TurnPage(float delta);
        bool IsAtRest() const;
    };
    Axis m_x;
    Axis m_y;

private:
    void UpdatePhysics(float time);
    void UpdateTouch();
    void UpdateWheel();
    void DragBegin(int touch);
    bool BeforeDrag();
    void Drag(math::vector2 delta);
    void Release(bool mayThrow);
    void ApplyPosition();
    void OnSliderMoved(SignalArgument slider);

    ref<TransformNode> m_node;
    math::rect m_inputRect;
    bool m_enabled = true;
    bool m_inputEnabled = true;
    bool m_hardEdge = true;
    bool m_paged = false;
    bool m_pageTurning = false;
    // The touch that was pressed in the input rectangle, -1 for none, and whether it has moved far enough.
    int m_touch = -1;
    bool m_beforeDrag = false;
    bool m_wheelScrolling = false;
    // Of the frames that no full step of the spring has used yet.
    double m_time = 0;
    ref<PanelControlSliderHor> m_verticalBar;
    ref<PanelControlSliderHor> m_horizontalBar;
    SignalSlot m_sliderSlot;
};
