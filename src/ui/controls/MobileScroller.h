#pragma once

#include "core/IUpdate.h"
#include "core/Signal.h"
#include "core/math/rect.h"
#include "core/ref.h"

class PanelControlSliderHor;
class TransformNode;

// Scrolls a strip or a list by dragging. The content follows the pointer as if on a spring, moves on after a
// throw, and stops at its bounds, at a cell or at a page. The wheel and two scroll bars also move it.
class MobileScroller : public IUpdate
{
public:
    // Finds its scroll bars, the sliders "VerticalScrolling" and "HorizontalScrolling".
    MobileScroller();

    // --- Setting up ---

    void SetTarget(TransformNode* node);
    void SetAxes(bool horizontal, bool vertical);
    // Sets the range of the scroll position, and moves the content to the start. The scroll position is the
    // content's position with the opposite sign: a larger value shows content further to the right or further
    // down.
    void SetBounds(math::vector2 min, math::vector2 max);
    // Sets how far beyond the bounds the content fully follows a drag. After that, the content stops if the
    // edge is hard, and follows at half the speed if it isn't.
    void SetMargins(math::vector2 margins);
    void SetHardEdge(bool hard) { m_hardEdge = hard; }
    // The area in which a press can start a drag.
    void SetInputRect(const math::rect& area) { m_inputRect = area; }
    void SetSnapToCells(bool snap, math::vector2 cellSize, math::vector2 origin);
    // If true, each drag turns one page.
    void SetPaged(bool paged);
    void SetPageWidth(float width);
    void SetPageHeight(float height); // nothing calls it
    void SetThrowAllowed(bool x, bool y);
    // How long the content moves on after a throw.
    void SetThrowDuration(math::vector2 seconds);
    void SetEnabled(bool enabled) { m_enabled = enabled; }
    void SetInputEnabled(bool enabled) { m_inputEnabled = enabled; }
    // Disables all buttons in the content if the argument is true, and enables them if it is false.
    void SetControlsEnabled(bool disable); // nothing calls it

    // --- State ---

    bool IsMoving() const { return m_x.dragging || m_y.dragging; }
    // True if input is enabled for this scroller, and all panels around the content take input.
    bool IsInputAllowed() const;
    math::vector2 GetPosition() const { return {m_x.position, m_y.position}; }
    // The position to which the content is moving.
    math::vector2 GetTargetPosition() const { return {m_x.target, m_y.target}; }
    // The target position as a fraction of the scroll range, from 0 to 1.
    float GetFractionX() const { return m_x.GetFraction(); }
    float GetFractionY() const { return m_y.GetFraction(); }
    // GetCell returns the column and row at a scroll position, including fractions. GetCellX and GetCellY
    // return the column and row nearest to the current position.
    math::vector2 GetCell(math::vector2 point) const;
    int GetCellX() const; // nothing calls it
    int GetCellY() const; // nothing calls it

    // --- Moving ---

    bool Update(float time) override;
    // Moves the content smoothly to this position, within the bounds and margins.
    void ScrollTo(math::vector2 position);
    // Ends a drag or throw. The content still moves to its current target, and stops there.
    void Stop();
    void UpdateScrollBars();

protected:
    virtual void OnDragBegin() {}
    virtual void OnDragMove() {}
    virtual void OnRelease() {}
    // Called in every frame while the content is at rest.
    virtual void OnSettled() {}
    // Turns the page of a paged scroller. False if `delta`, the distance of the drag, is too small.
    virtual bool PageStep(float delta);
    virtual void OnPageStep() {}

    // The state of the horizontal or vertical scrolling.
    struct Axis {
        float GetFraction() const;
        float Clamp(float value) const;
        float ClampWithMargin(float value) const;
        float Snap(float value) const;
        // Ends a throw, and moves the target to a cell and into the bounds.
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
        // The position to which the spring pulls the content.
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
    // The touch that started in the input area, or -1. m_beforeDrag is true until the touch has moved far
    // enough to be a drag.
    int m_touch = -1;
    bool m_beforeDrag = false;
    bool m_wheelScrolling = false;
    // Seconds since the last full step of the spring.
    double m_time = 0;
    ref<PanelControlSliderHor> m_verticalBar;
    ref<PanelControlSliderHor> m_horizontalBar;
    SignalSlot m_sliderSlot;
};
