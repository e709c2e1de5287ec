#include "input/MoveRecognizer.h"

#include "core/Timer.h"
#include "input/DragDistance.h"
#include "input/Mouse.h"
#include "scene/Model.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr float SPRING_STEP = 1.0f / 60;

ref<Model> FindOrAddMarker(TransformNode* parent, const char* name)
{
    Model* marker = parent->FindChildByPath<Model>(name);
    if (!marker) {
        marker = Model::Create(parent);
        marker->SetName(name);
    }
    return marker;
}

bool Contains(const MoveRecognizer::Area& area, math::vector2 position, bool everywhere)
{
    if (const auto* rect = std::get_if<math::rect>(&area))
        return rect->Contains(position);
    if (const auto* model = std::get_if<ref<Model>>(&area))
        return *model && model->Get()->HitTest(position);
    return everywhere;
}

bool IsGiven(float coordinate)
{
    return coordinate > MoveRecognizer::NOT_GIVEN;
}

math::vector2 Choose(math::vector2 given, math::vector2 old)
{
    return {IsGiven(given.x) ? given.x : old.x, IsGiven(given.y) ? given.y : old.y};
}
} // namespace

MoveRecognizer::MoveRecognizer(TransformNode* content, TransformNode* markerParent, math::vector2 upperLeft,
                               math::vector2 startPosition, float width, float height,
                               const math::rect& bounds)
    : m_captureDistance(GetGestureDragDistance())
{
    SetContent(content, markerParent, upperLeft, startPosition, width, height, bounds);
}

void MoveRecognizer::SetContent(TransformNode* content, TransformNode* markerParent, math::vector2 upperLeft,
                                math::vector2 startPosition, float width, float height,
                                const math::rect& bounds)
{
    if (content)
        m_content = content;
    if (markerParent) {
        m_upperLeft = FindOrAddMarker(markerParent, "__ul__");
        m_lowerRight = FindOrAddMarker(markerParent, "__dr__");
    }
    if (m_upperLeft && m_lowerRight) {
        const math::vector2 corner = Choose(upperLeft, m_upperLeft->GetPosition());
        m_size = {width > 0 ? width : m_size.x, height > 0 ? height : m_size.y};
        m_upperLeft->SetPosition(corner);
        m_lowerRight->SetPosition(corner + m_size);
    }
    if (IsGiven(bounds.left) && IsGiven(bounds.top) && IsGiven(bounds.right) && IsGiven(bounds.bottom))
        m_bounds = bounds;
    if (m_content)
        m_content->SetPosition(Choose(startPosition, m_content->GetPosition()));
    ApplyBounds();
}

void MoveRecognizer::Reset(int)
{
    m_touch = -1;
    m_moving = false;
    m_pending = false;
}

void MoveRecognizer::Update()
{
    if (!m_content)
        return;
    if (m_animating && !m_frozen)
        StepSpring(Timer::Instance().GetDeltaTime());
    if (!IsEnabled() || m_frozen || IsSuspended())
        Reset();
    else
        FollowTouch();
    ApplyBounds();
}

// --- Movement ---

void MoveRecognizer::MoveContent(math::vector2 way)
{
    m_pivot += way;
    m_content->SetPosition(m_content->GetPosition() + way);
}

void MoveRecognizer::StepSpring(float time)
{
    if (!m_smooth && !m_edgeX.active && !m_edgeY.active) {
        MoveContent(m_target - m_pivot);
        m_animating = false;
        return;
    }
    const float stiffness = m_slowSpring ? 100.0f : 200.0f;
    const float damping = m_slowSpring ? 12.5f : 25.0f;
    // Use fixed time steps, so that the spring moves in the same way at every frame rate.
    for (m_time += time; m_time >= SPRING_STEP && m_animating; m_time -= SPRING_STEP) {
        m_velocity += ((m_target - m_pivot) * stiffness - m_velocity * damping) * SPRING_STEP;
        m_animating = m_moving || m_velocity.LengthSquared() >= 1;
        MoveContent(m_velocity * SPRING_STEP);
    }
    if (!m_animating) {
        m_velocity = {};
        m_time = 0;
    }
}

math::rect MoveRecognizer::GetContentRect() const
{
    TransformNode* frame = m_content->GetParent();
    math::rect rect;
    rect.Set(m_upperLeft->GetPositionIn(frame), m_lowerRight->GetPositionIn(frame));
    return rect;
}

math::vector2 MoveRecognizer::GetExcess() const
{
    const math::rect content = GetContentRect();
    const auto excess = [](float low, float high, float frameLow, float frameHigh) {
        if (low > frameLow)
            return frameLow - low;
        return high < frameHigh ? frameHigh - high : 0.0f;
    };
    return {excess(content.left, content.right, m_bounds.left, m_bounds.right),
            excess(content.top, content.bottom, m_bounds.top, m_bounds.bottom)};
}

void MoveRecognizer::ApplyBounds()
{
    if (!m_content || !m_upperLeft || !m_lowerRight || !m_mouse.AreRecognizersEnabled() ||
        !m_mouse.HasGesturesWithMouse() || !IsEnabled() || m_locked || (m_moving && !m_free))
        return;
    if (m_free) {
        const math::vector2 excess = GetExcess();
        if (excess.LengthSquared() > 0.0025f) {
            m_content->SetPosition(m_content->GetPosition() + excess);
            m_pivot = m_target;
        }
    }
    // Move the content to the end of its current movement for a moment, to check whether it would still cover
    // the whole frame there.
    const math::vector2 position = m_content->GetPosition();
    m_content->SetPosition(position + m_target - m_pivot);
    const math::vector2 excess = GetExcess();
    m_content->SetPosition(position);
    if (excess.LengthSquared() > 0.025f) {
        m_target += excess;
        m_animating = true;
    }
}

// --- Dragging ---

bool MoveRecognizer::IsInAreas(math::vector2 position) const
{
    return Contains(m_allowed, position, true) && !Contains(m_excluded, position, false);
}

void MoveRecognizer::TryBeginTouch()
{
    if (!m_mouse.IsInInputArea())
        return;
    for (const int touch : m_mouse.GetTouches()) {
        m_mouse.SelectTouch(touch);
        const math::vector2 position = m_mouse.GetRawPosition();
        if (!m_mouse.IsPress(touch) || m_mouse.IsTouchCaptured(touch) || !IsInAreas(position))
            continue;
        m_touch = touch;
        m_start = m_target = m_pivot = position;
        m_slowSpring = false;
        m_edgeX = m_edgeY = {};
        return;
    }
}

void MoveRecognizer::FollowTouch()
{
    if (m_touch == -1) {
        TryBeginTouch();
        return;
    }
    m_mouse.SelectTouch(m_touch);
    const math::vector2 position = m_mouse.GetRawPosition();
    if (position.x < 0 || !IsInAreas(position)) {
        Reset();
        return;
    }
    if (m_moving) {
        m_target = position;
        m_animating = true;
    } else if ((position - m_start).Length() > m_captureDistance) {
        // Measure from the press, instead of adding up the steps of all frames. On a fast display, the steps
        // of a trembling finger would soon be enough for a drag, and its tap would be lost.
        BeginMove(position);
    }
    if (m_touch != -1 && m_mouse.IsUp(m_touch))
        Reset();
}

void MoveRecognizer::BeginMove(math::vector2 position)
{
    if (m_mouse.IsTouchCaptured(m_touch)) {
        Reset();
        return;
    }
    const bool down = m_mouse.IsDown(m_touch);
    // Wait one frame, so that other code can capture this touch first.
    if (down && !m_pending) {
        m_pending = true;
        return;
    }
    m_target = position;
    if (down) {
        m_pivot = position;
        m_time = 0;
    }
    m_moving = true;
    m_animating = true;
    Capture(m_touch, "Move Touch Capture\n");
}

// --- Keeping something in view ---

float MoveRecognizer::Axis::GetScroll() const
{
    if (from < frameLow)
        return std::min(frameLow - from, std::max(frameLow - contentLow, 0.0f));
    if (to > frameHigh)
        return std::max(frameHigh - to, std::min(frameHigh - contentHigh, 0.0f));
    return 0;
}

void MoveRecognizer::Edge::Push(float scroll, float way)
{
    constexpr float enough = 15;
    // Only count movements that take the dragged item further out of the frame: they are opposite to the
    // direction of the scroll.
    if (scroll * way < 0)
        pushed += std::abs(way);
    if (pushed >= enough)
        active = true;
}

bool MoveRecognizer::GetWatchedRect(TransformNode* node, math::vector2 margin, math::rect& out) const
{
    out.SetEmpty();
    if (node) {
        if (Model* model = node->AsModel())
            out = model->GetWorldRect();
        else
            out.AddPoint(node->GetWorldPosition());
        out.Offset(margin * 2);
    } else {
        for (const int touch : m_mouse.GetTouches()) {
            if (!m_mouse.IsDown(touch))
                continue;
            m_mouse.SelectTouch(touch);
            out.AddPoint(m_mouse.GetRawPosition());
        }
    }
    if (out.IsEmpty())
        return false;
    constexpr float room = 50;
    const float border = room + GetTouchThreshold();
    out = {out.left - border, out.top - border, out.right + border, out.bottom + border};
    return true;
}

bool MoveRecognizer::ScrollToShow(TransformNode* node, math::vector2 margin, bool dryRun)
{
    math::rect seen;
    if (!m_content || !m_upperLeft || !m_lowerRight || !m_mouse.AreRecognizersEnabled() ||
        !m_mouse.HasGesturesWithMouse() || !GetWatchedRect(node, margin, seen))
        return false;

    const math::rect content = GetContentRect();
    const Axis x{seen.left, seen.right, m_bounds.left, m_bounds.right, content.left, content.right};
    const Axis y{seen.top, seen.bottom, m_bounds.top, m_bounds.bottom, content.top, content.bottom};
    const bool inside = seen.left >= m_bounds.left && seen.right <= m_bounds.right &&
                        seen.top >= m_bounds.top && seen.bottom <= m_bounds.bottom;
    if (inside) {
        m_edgeX.active = m_edgeY.active = true;
        return false;
    }
    if (node && !dryRun) {
        const math::vector2 way = node->GetWorldPosition() - m_watched;
        m_watched = node->GetWorldPosition();
        m_edgeX.Push(x.GetScroll(), way.x);
        m_edgeY.Push(y.GetScroll(), way.y);
    }
    const math::vector2 scroll(m_edgeX.active ? x.GetScroll() : 0.0f, m_edgeY.active ? y.GetScroll() : 0.0f);
    if (scroll.LengthSquared() <= 1)
        return false;
    if (!dryRun) {
        // Replace the old target instead of adding to it: during a drag, this function is called in every
        // frame.
        m_target = m_pivot + scroll;
        m_animating = true;
        ApplyBounds();
    }
    return true;
}

void MoveRecognizer::WatchDrag(TransformNode* node)
{
    m_smooth = true;
    m_edgeX = m_edgeY = {};
    if (node)
        m_watched = node->GetWorldPosition();
}
