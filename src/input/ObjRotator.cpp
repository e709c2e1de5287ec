#include "input/ObjRotator.h"

#include "core/Timer.h"
#include "core/math/Scalar.h"
#include "input/Mouse.h"
#include "scene/Model.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <numeric>

namespace {
constexpr float PI = std::numbers::pi_v<float>;
constexpr float SLOWEST = 0.02f;
constexpr float FASTEST = 9.424778f;

float Normalize(float angle)
{
    return std::remainder(angle, 2 * PI);
}
} // namespace

ObjRotator::ObjRotator(Model* node, float startAngle)
    : m_node(node), m_angle(startAngle), m_target(startAngle)
{
    if (node)
        node->SetRotation(startAngle);
}

void ObjRotator::SetSnapStepDegrees(float degrees)
{
    m_snapStep = DegToRad(degrees);
}

void ObjRotator::SetAngleDegrees(float degrees)
{
    m_target = Normalize(DegToRad(degrees));
    m_snapping = false;
    ApplyAngle(m_target);
}

void ObjRotator::Update()
{
    if (!m_node)
        return;
    const float time = Timer::Instance().GetDeltaTime();
    if (!IsEnabled()) {
        if (m_touch != -1)
            Reset();
    } else if (m_touch == -1) {
        TryBeginTouch();
    } else if (m_mouse.IsUp(m_touch) || !m_mouse.IsTouchActive(m_touch)) {
        Reset();
    } else {
        Drag(time);
    }
    if (m_touch == -1 && !Spin(time))
        OnStopped();
}

void ObjRotator::TryBeginTouch()
{
    for (const int touch : m_mouse.GetTouchesOnModel(m_node.Get())) {
        if (!m_mouse.IsPress(touch) || !Accepts(touch))
            continue;
        m_touch = touch;
        Capture(touch, "Rotator Touch Capture\n");
        m_mouse.SelectTouch(touch);
        m_direction = m_mouse.GetRawPosition() - m_node->GetWorldPosition();
        m_direction.Normalize();
        m_samples = {};
        m_snapping = false;
        return;
    }
}

void ObjRotator::Drag(float time)
{
    m_mouse.SelectTouch(m_touch);
    math::vector2 direction = m_mouse.GetRawPosition() - m_node->GetWorldPosition();
    // Ignore the pointer while it is almost on the model's origin, because its direction isn't reliable
    // there.
    constexpr float nearest = 1;
    if (direction.LengthSquared() <= nearest * nearest || time <= 0)
        return;
    direction.Normalize();
    const math::vector2 perpendicular(m_direction.y, -m_direction.x);
    float turn = std::acos(std::clamp(m_direction.Dot(direction), -1.0f, 1.0f));
    if (perpendicular.Dot(direction) > 0)
        turn = -turn;
    m_direction = direction;

    m_sampleIndex = (m_sampleIndex + 1) % m_samples.size();
    m_samples[m_sampleIndex] = turn / time;
    m_lastStep = turn / time;
    ApplyAngle(m_angle + turn);
}

void ObjRotator::Reset(int)
{
    if (m_touch == -1) {
        ApplyAngle(m_target);
        return;
    }
    m_touch = -1;
    m_released = true;
    const float mean =
        std::accumulate(m_samples.begin(), m_samples.end(), 0.0f) / static_cast<float>(m_samples.size());
    m_samples = {};
    const bool slowsDown = m_inertia != KeepTurning;
    const bool stops = std::abs(mean) < SLOWEST || (slowsDown && m_spinDownTime <= 0);
    m_velocity = stops ? 0 : std::clamp(mean, -FASTEST, FASTEST);
    m_deceleration = slowsDown && !stops ? -m_velocity / m_spinDownTime : 0;
    m_lastStep = m_velocity;
}

// Turns the released model for one frame. Returns false once, when the model has come to rest.
bool ObjRotator::Spin(float time)
{
    if (m_velocity == 0) {
        const bool rests = m_released;
        m_released = false;
        return !rests;
    }
    const float angle = m_angle + m_velocity * time;
    float velocity = m_velocity + m_deceleration * time;
    // The spin ends if its direction would reverse. Checking for a speed below SLOWEST isn't enough: a fast
    // spin may skip all those speeds in a single frame.
    const bool ends = velocity * m_velocity <= 0;
    if (!m_snapping && (ends || std::abs(velocity) < SLOWEST) && FindSnapAngle(angle)) {
        m_snapping = true;
        m_deceleration = 0;
        velocity = std::copysign(SLOWEST, m_velocity);
    } else if (ends) {
        Stop();
        return false;
    }
    m_velocity = velocity;
    m_lastStep = velocity;
    ApplyAngle(angle);
    return true;
}

// Finds the angle ahead at which the model should come to rest. Returns false if there is none.
bool ObjRotator::FindSnapAngle(float angle)
{
    if (m_inertia == SnapToSteps) {
        m_snapAngle = GetNextStep(angle, m_velocity);
        return true;
    }
    const float toTarget = Normalize(m_target - angle);
    m_snapAngle = m_target;
    return m_inertia == SnapToTarget && std::abs(toTarget) <= m_snapStep && toTarget * m_velocity >= 0;
}

void ObjRotator::Stop()
{
    m_velocity = 0;
    m_lastStep = 0;
    m_snapping = false;
    m_released = false;
}

void ObjRotator::ApplyAngle(float angle)
{
    angle = Normalize(angle);
    if (m_snapping && Normalize(m_snapAngle - angle) * m_lastStep <= 0) {
        m_velocity = 0;
        m_lastStep = 0;
        m_snapping = false;
        angle = m_snapAngle;
    }
    m_angle = angle;
    if (m_node)
        m_node->SetRotation(angle);
}

float ObjRotator::GetNextStep(float angle, float velocity) const
{
    const float step = 2 * PI / static_cast<float>(std::max(m_snapCount, 1));
    const float steps = Normalize(angle - m_target) / step;
    // If the angle is already on a step, rounding errors must not move it to the next one.
    constexpr float rounding = 1e-4f;
    const float next = velocity <= 0 ? std::floor(steps + rounding) : std::ceil(steps - rounding);
    return Normalize(m_target + next * step);
}
