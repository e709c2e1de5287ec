/*
 * Scrolls a node by drags, throws, the mouse wheel, page turns and scroll bars. Each direction has
 * an Axis with a target, which input and throws move, and a position, which a damped spring pulls
 * after it; the node is placed at the negated position. Update advances the physics, then handles
 * the touch or the wheel, and last places the node and the bars. A touch passes through DragBegin,
 * BeforeDrag and Drag, and ends in Release or Stop. Without a node from SetTarget, Update does
 * nothing.
 */
#include "ui/controls/MobileScroller.h"

#include "core/Log.h"
#include "input/Mouse.h"
#include "render/Gfx.h"
#include "scene/Stage.h"
#include "ui/PaneObject.h"
#include "ui/controls/PanelControlButton.h"
#include "ui/controls/PanelControlSliderHor.h"

#include <algorithm>
#include <cmath>

namespace {
// The spring runs in steps of fixed length, so its motion doesn't depend on the frame rate.
constexpr double STEP = 1.0 / 60;
// For a unit mass, damping above 2 * sqrt(500), about 44.7, keeps the spring from swinging back
// and forth. Check this value again when changing the stiffness or the step.
constexpr float STIFFNESS = 500;
constexpr float DAMPING = 50;
// A press that moves less than this is a click on an item of the list, not a drag.
constexpr float DRAG_THRESHOLD = 20;
constexpr float WHEEL_STEP = 120;
// In seconds. The speed of a throw is computed as if the drag had lasted no longer than this.
constexpr float LONGEST_THROW_DRAG = 0.5f;

void LogPoint(const char* what, math::vector2 point)
{
    Log("SCROLLING: MobileScroller::%s%f, %f", what, static_cast<double>(point.x),
        static_cast<double>(point.y));
}
} // namespace

// --- One direction ---

float MobileScroller::Axis::GetFraction() const
{
    // Uses the target, so the bars show where the content is heading. With min 100, max 300 and
    // target 150, the result is 0.25. An empty range gives 0 and avoids a division by zero.
    return max > min ? std::clamp((target - min) / (max - min), 0.0f, 1.0f) : 0.0f;
}

float MobileScroller::Axis::Clamp(float value) const
{
    // If max were below min, min would win. std::clamp doesn't allow such a range.
    return std::max(min, std::min(value, max));
}

float MobileScroller::Axis::ClampWithMargin(float value) const
{
    return std::max(min - margin, std::min(value, max + margin));
}

// Rounds to the nearest cell, then moves one cell inwards if that lies out of bounds. With cells
// of 100 from 0 and bounds 30 to 250, 40 first gives 0 and then 100, while 250 gives 300 and then
// 200. If no cell border lies within the bounds, the result can still be outside, so Settle clamps
// it again.
float MobileScroller::Axis::Snap(float value) const
{
    if (!snap || !(cell > 0))
        return value;
    float index = std::round((Clamp(value) - cellOrigin) / cell);
    if (cellOrigin + index * cell < min)
        ++index;
    if (cellOrigin + index * cell > max)
        --index;
    return cellOrigin + index * cell;
}

// Changes only the target: the spring then brings the content there smoothly.
void MobileScroller::Axis::Settle()
{
    throwing = false;
    target = Clamp(Snap(target));
}

// Jumps to the start without animation, because position and target change together.
void MobileScroller::Axis::Reset()
{
    position = target = min;
    velocity = 0;
    throwing = false;
}

void MobileScroller::Axis::CountPages()
{
    if (!(pageSize > 0))
        return;
    // The range counts how far the content can scroll, so the first page comes on top. A range of
    // 1000 with pages of 400 gives ceil(3.5), which is 4 pages, the last of them shorter.
    pageCount = static_cast<int>(std::ceil((max - min) / pageSize + 1));
    page = 0;
    Reset();
}

bool MobileScroller::Axis::TurnPage(float delta)
{
    // Only the sign of the movement matters here, and zero counts as backwards. PageStep filters
    // out such tiny movements beforehand.
    const int next = page + (delta > 0 ? 1 : -1);
    if (!moves || next < 0 || next >= pageCount)
        return false;
    // Stay inside the margins, because the last page may be shorter.
    target = ClampWithMargin(target + pageSize * static_cast<float>(next - page));
    page = next;
    return true;
}

// Beyond the margin, a hard edge stops the content, while a soft one lets it follow at half speed:
// with the limit at 100, a drag of 20 takes the target from 110 to 120.
void MobileScroller::Axis::Drag(float delta, bool hardEdge)
{
    target += delta;
    const float inside = ClampWithMargin(target);
    if (inside != target)
        target = hardEdge ? inside : target - delta / 2;
}

// Prepares a throw from the end of a drag. If it returns false, nothing is thrown and Release
// settles the axis instead, which also brings back content that was pulled out of bounds.
bool MobileScroller::Axis::ComputeThrow()
{
    if (!moves || !throwAllowed || target < min || target > max)
        return false;
    const float dragged = std::min(dragTime, LONGEST_THROW_DRAG);
    if (!(dragged > 0) || !(throwSeconds > 0))
        return false;
    // The spring lags behind the pointer, so both the remaining gap and the current velocity tell
    // how fast the drag was. The faster one is used: a gap of 50 after 0.1 seconds gives 500 per
    // second.
    const float pulled = (target - position) / dragged;
    throwVelocity = std::fabs(pulled) > std::fabs(velocity) ? pulled : velocity;
    if (throwVelocity == 0)
        return false;
    // Brake evenly to a stop at the end of the throw. A speed of 600 over 0.5 seconds gives -1200,
    // and the content travels 150.
    throwAcceleration = -throwVelocity / throwSeconds;
    if (snap) {
        // Choose the braking so that the throw ends on a cell. In the same example from target 0
        // with cells of 100, the free way of 150 snaps to 200, and 2 * (200 - 300) / 0.25 gives
        // -800.
        const float way = Snap(target + throwVelocity * throwSeconds / 2) - target;
        throwAcceleration = 2 * (way - throwVelocity * throwSeconds) / (throwSeconds * throwSeconds);
    }
    throwStart = target;
    throwElapsed = 0;
    throwing = true;
    return true;
}

void MobileScroller::Axis::UpdateThrow(float time)
{
    if (!throwing)
        return;
    throwElapsed = std::min(throwElapsed + time, throwSeconds);
    // Compute the place from the start of the throw, not from the last frame, so rounding errors
    // don't add up and the frame rate doesn't change the path.
    target = throwStart + throwVelocity * throwElapsed + throwAcceleration * throwElapsed * throwElapsed / 2;
    // A throw that leaves the margin ends early, and Settle brings the target back within the
    // bounds.
    if (throwElapsed >= throwSeconds || ClampWithMargin(target) != target)
        Settle();
}

void MobileScroller::Axis::StepSpring(float time)
{
    if (!moves)
        return;
    // Update the velocity first and use the new value for the position. This order keeps the
    // spring stable at this step length.
    velocity += ((target - position) * STIFFNESS - DAMPING * velocity) * time;
    position += velocity * time;
}

// A direction that doesn't move counts as resting, so it can't hold up the other one.
bool MobileScroller::Axis::IsAtRest() const
{
    return !dragging && !throwing &&
           (!moves || (std::fabs(velocity) < 0.01f && std::fabs(target - position) < 0.5f));
}

// --- Setting up ---

MobileScroller::MobileScroller()
{
    m_x.moves = true;
    int width = 0;
    int height = 0;
    Gfx::Instance().GetResolution(width, height);
    m_inputRect = {0, 0, static_cast<float>(width), static_cast<float>(height)};
    m_x.max = m_inputRect.right;
    m_y.max = m_inputRect.bottom;
    // The bars are looked up just once, so they must be on the stage before the scroller is
    // created. Either may be absent.
    const TransformNode* root = Stage::Instance().GetRoot();
    m_verticalBar = root->FindChild<PanelControlSliderHor>("VerticalScrolling");
    m_horizontalBar = root->FindChild<PanelControlSliderHor>("HorizontalScrolling");
    m_sliderSlot.Connect(SIGNAL_SLIDER_MOVED, this, &MobileScroller::OnSliderMoved);
}

void MobileScroller::SetTarget(TransformNode* node)
{
    m_node = node;
    if (!node)
        return;
    const math::vector2 place = node->GetWorldPosition();
    // Start from the node's present place, so that the content doesn't jump. A node at -200 is
    // scrolled by 200.
    m_x.position = m_x.target = -place.x;
    m_y.position = m_y.target = -place.y;
    // The mark makes these buttons give up a touch once the scroller captures it. Buttons added to
    // the node later don't get it from here.
    for (PanelControlButton* button : node->FindChildren<PanelControlButton>("*"))
        button->SetInScroller(true);
}

void MobileScroller::SetAxes(bool horizontal, bool vertical)
{
    m_x.moves = horizontal;
    m_y.moves = vertical;
}

void MobileScroller::SetBounds(math::vector2 min, math::vector2 max)
{
    m_x.min = min.x;
    // A maximum below the minimum becomes an empty range, which leaves nothing to scroll.
    m_x.max = std::max(min.x, max.x);
    m_y.min = min.y;
    m_y.max = std::max(min.y, max.y);
    // This also returns both directions to their minimum, even if the scroller isn't paged.
    SetPaged(m_paged);
    if (m_node)
        ApplyPosition();
}

void MobileScroller::SetMargins(math::vector2 margins)
{
    m_x.margin = margins.x;
    m_y.margin = margins.y;
}

void MobileScroller::SetSnapToCells(bool snap, math::vector2 cellSize, math::vector2 origin)
{
    m_x.snap = m_y.snap = snap;
    m_x.cell = cellSize.x;
    m_y.cell = cellSize.y;
    m_x.cellOrigin = origin.x;
    m_y.cellOrigin = origin.y;
}

void MobileScroller::SetPaged(bool paged)
{
    m_paged = paged;
    // Reset here as well, because CountPages leaves a direction without a page size untouched.
    m_x.Reset();
    m_y.Reset();
    if (paged) {
        m_x.CountPages();
        m_y.CountPages();
    }
}

void MobileScroller::SetPageWidth(float width)
{
    m_x.pageSize = width;
    m_x.CountPages();
}

void MobileScroller::SetPageHeight(float height)
{
    m_y.pageSize = height;
    m_y.CountPages();
}

void MobileScroller::SetThrowAllowed(bool x, bool y)
{
    m_x.throwAllowed = x;
    m_y.throwAllowed = y;
}

void MobileScroller::SetThrowDuration(math::vector2 seconds)
{
    m_x.throwSeconds = seconds.x;
    m_y.throwSeconds = seconds.y;
}

// True switches the buttons of the list off, and false switches them on.
void MobileScroller::SetControlsEnabled(bool disable)
{
    if (!m_node)
        return;
    for (PanelControlButton* button : m_node->FindChildren<PanelControlButton>("*"))
        button->SetEnabled(!disable);
}

// --- State ---

bool MobileScroller::IsInputAllowed() const
{
    if (!m_inputEnabled || !m_node)
        return false;
    // One inactive panel among the node and its ancestors is enough to block input.
    for (const TransformNode* node = m_node.Get(); node; node = node->GetParent()) {
        const auto* panel = dynamic_cast<const PaneObject*>(node);
        if (panel && !panel->IsActive())
            return false;
    }
    return true;
}

math::vector2 MobileScroller::GetCell(math::vector2 point) const
{
    return {m_x.cell > 0 ? (point.x - m_x.cellOrigin) / m_x.cell : 0.0f,
            m_y.cell > 0 ? (point.y - m_y.cellOrigin) / m_y.cell : 0.0f};
}

int MobileScroller::GetCellX() const
{
    return static_cast<int>(std::round(GetCell(GetPosition()).x));
}

int MobileScroller::GetCellY() const
{
    return static_cast<int>(std::round(GetCell(GetPosition()).y));
}

// --- Moving ---

bool MobileScroller::Update(float time)
{
    if (!m_node)
        return true;
    UpdatePhysics(time);
    if (m_enabled) {
        // Touch and wheel exclude each other: touches wait until wheel scrolling ends, and the
        // wheel can't start while the content is moving.
        if (!m_wheelScrolling)
            UpdateTouch();
        if (!IsMoving() || m_wheelScrolling)
            UpdateWheel();
    }
    ApplyPosition();
    UpdateScrollBars();
    return true;
}

void MobileScroller::UpdatePhysics(float time)
{
    for (Axis* axis : {&m_x, &m_y}) {
        if (axis->dragging)
            axis->dragTime += time;
        axis->UpdateThrow(time);
    }
    // The tolerance makes up for rounding errors: a frame that lasts exactly one step must execute that step.
    for (m_time += static_cast<double>(time); m_time > STEP - 1e-6; m_time -= STEP) {
        // The rest of the time is kept for the next frame: 0.04 seconds run two steps and leave
        // about 0.007.
        m_x.StepSpring(static_cast<float>(STEP));
        m_y.StepSpring(static_cast<float>(STEP));
    }
    // This branch runs in every frame at rest, so OnSettled is called repeatedly, not just once on
    // arrival.
    if (m_x.IsAtRest() && m_y.IsAtRest()) {
        // Set the exact position: the spring never quite reaches it, and ApplyPosition could then show the
        // content one pixel off.
        m_x.position = m_x.target;
        m_y.position = m_y.target;
        m_pageTurning = false;
        OnSettled();
    }
}

void MobileScroller::UpdateTouch()
{
    Mouse& mouse = Mouse::Instance();
    const bool allowed = IsInputAllowed();
    if (m_touch < 0) {
        const int touch = mouse.GetTouchInRect(m_inputRect);
        if (allowed && mouse.IsPress(touch) && !mouse.IsTouchCaptured(touch)) {
            DragBegin(touch);
            LogPoint("Update - Press at ", mouse.GetRawPosition());
        }
        return;
    }
    mouse.SelectTouch(m_touch);
    const math::vector2 point = mouse.GetRawPosition();
    if (PanelControl::GetCaptured()) {
        // Stop, because a slider inside the input area has taken the press.
        Stop();
    } else if (!allowed || mouse.IsUp(m_touch)) {
        // Include the movement of the last frame before releasing, so that it counts for the
        // throw.
        if (allowed && !m_beforeDrag)
            Drag({m_x.pointer - point.x, m_y.pointer - point.y});
        LogPoint(m_beforeDrag ? "Update - Up at " : "Update - Release at ", point);
        Release(!m_beforeDrag && allowed);
    } else if (!m_beforeDrag || BeforeDrag()) {
        // Pointer and content positions run in opposite directions: moving the finger left by 30
        // scrolls forward by 30.
        Drag({m_x.pointer - point.x, m_y.pointer - point.y});
    }
}

void MobileScroller::UpdateWheel()
{
    const int notches = IsInputAllowed() ? Mouse::Instance().GetWheel() : 0;
    if (notches != 0) {
        // Begin once for a series of notches. The touch -1 keeps the content's present speed, so
        // the notches join into one motion.
        if (!m_wheelScrolling)
            DragBegin(-1);
        m_wheelScrolling = true;
        const float delta = -static_cast<float>(notches) * WHEEL_STEP;
        // Both directions get the same distance, but Drag applies it only to those that move.
        Drag({delta, delta});
    } else if (m_wheelScrolling) {
        // The first frame without a notch ends the series, without a throw.
        Release(false);
    }
}

void MobileScroller::DragBegin(int touch)
{
    m_touch = touch;
    m_beforeDrag = true;
    Mouse::Instance().SelectTouch(touch);
    const math::vector2 pointer = Mouse::Instance().GetRawPosition();
    LogPoint("DragBegin - mouse_pos = ", pointer);
    m_x.pointer = pointer.x;
    m_y.pointer = pointer.y;
    for (Axis* axis : {&m_x, &m_y}) {
        axis->dragging = axis->moves;
        axis->dragTime = 0;
        axis->throwing = false;
        // A drag stops content that is still moving. With the wheel or in a paged scroller, the content
        // continues, and only its target changes.
        if (axis->moves && touch >= 0 && !m_paged) {
            axis->target = axis->position;
            axis->velocity = 0;
        }
    }
    OnDragBegin();
}

// Returns true once the press has become a drag. The press point stays fixed until then, so the
// first drag covers the whole way: after a press at 100, nothing happens at 115, and at 125 the
// content moves by 25.
bool MobileScroller::BeforeDrag()
{
    Mouse& mouse = Mouse::Instance();
    if (mouse.IsTouchCaptured(m_touch))
        return false;
    const math::vector2 pointer = mouse.GetRawPosition();
    LogPoint("BeforeDrag - pos = ", pointer);
    if ((pointer - math::vector2(m_x.pointer, m_y.pointer)).Length() <= DRAG_THRESHOLD)
        return false;
    m_beforeDrag = false;
    // Take the touch from the list's buttons, which then end their press.
    mouse.CaptureTouch(m_touch);
    Log("SCROLLING: MobileScroller::BeforeDrag - m_distance_before_move > m_drag_treshold");
    return true;
}

void MobileScroller::Drag(math::vector2 delta)
{
    LogPoint("Drag - mouse_pos = ", Mouse::Instance().GetRawPosition());
    if (!m_paged) {
        if (m_x.dragging)
            m_x.Drag(delta.x, m_hardEdge);
        if (m_y.dragging)
            m_y.Drag(delta.y, m_hardEdge);
    } else if (!m_pageTurning) {
        // A paged scroller turns at most one page per drag, because m_pageTurning is cleared only
        // at rest, and a dragged axis is not at rest.
        PageStep(m_x.dragging ? delta.x : delta.y);
    }
    // This moves the stored pointer to the current one, so the next call gets only the new
    // movement.
    m_x.pointer -= delta.x;
    m_y.pointer -= delta.y;
    if (IsMoving())
        OnDragMove();
    LogPoint("DragBegin - m_target = ", {m_x.target, m_y.target});
}

bool MobileScroller::PageStep(float delta)
{
    if (std::fabs(delta) <= 0.1f)
        return false;
    m_x.TurnPage(delta);
    m_y.TurnPage(delta);
    m_pageTurning = true;
    OnPageStep();
    return true;
}

// Each dragged direction either starts a throw or settles. Paged scrollers don't throw.
void MobileScroller::Release(bool mayThrow)
{
    for (Axis* axis : {&m_x, &m_y}) {
        if (axis->dragging && !(mayThrow && !m_paged && axis->ComputeThrow()))
            axis->Settle();
        axis->dragging = false;
    }
    m_touch = -1;
    m_beforeDrag = false;
    m_wheelScrolling = false;
    OnRelease();
}

// Sets only the target, so the content glides there. The margins are allowed, and nothing snaps to
// a cell.
void MobileScroller::ScrollTo(math::vector2 position)
{
    m_x.throwing = m_y.throwing = false;
    m_x.target = m_x.ClampWithMargin(position.x);
    m_y.target = m_y.ClampWithMargin(position.y);
}

// Unlike Release, this neither snaps to a cell nor calls OnRelease.
void MobileScroller::Stop()
{
    for (Axis* axis : {&m_x, &m_y}) {
        axis->dragging = axis->throwing = false;
        axis->target = axis->Clamp(axis->target);
    }
    m_touch = -1;
    m_beforeDrag = false;
    m_wheelScrolling = false;
}

void MobileScroller::ApplyPosition()
{
    // Use whole pixels of the window, so that pictures and texts stay sharp.
    const math::vector2 scale = Gfx::Instance().GetViewScale();
    const auto toPixels = [](float value, float pixels) {
        // With 1.5 pixels per unit, 10.5 becomes 15.75, is cut to 15 pixels and gives 10.
        return pixels > 0 ? std::trunc(value * pixels) / pixels : value;
    };
    // A direction that doesn't move keeps the node's own coordinate, so other code may place it
    // there.
    const math::vector2 old = m_node->GetWorldPosition();
    const math::vector2 place = {m_x.moves ? toPixels(-m_x.position, scale.x) : old.x,
                                 m_y.moves ? toPixels(-m_y.position, scale.y) : old.y};
    if (!(place == old))
        m_node->SetWorldPosition(place);
}

void MobileScroller::UpdateScrollBars()
{
    // Don't notify: OnSliderMoved would treat the change as a drag of the bar.
    if (m_verticalBar && m_verticalBar->GetValue() != GetFractionY())
        m_verticalBar->SetValue(GetFractionY(), false);
    if (m_horizontalBar && m_horizontalBar->GetValue() != GetFractionX())
        m_horizontalBar->SetValue(GetFractionX(), false);
}

void MobileScroller::OnSliderMoved(SignalArgument slider)
{
    const auto* bar = slider.As<PanelControlSliderHor>();
    if (!bar || !m_node || (bar != m_verticalBar.Get() && bar != m_horizontalBar.Get()))
        return;
    // Stop first, or a running throw would overwrite the new target in the next frame.
    Stop();
    Axis& axis = bar == m_verticalBar.Get() ? m_y : m_x;
    // The reverse of GetFraction: with min 100 and max 300, a value of 0.25 gives 150.
    axis.target = axis.min + (axis.max - axis.min) * bar->GetValue();
    ApplyPosition();
}
