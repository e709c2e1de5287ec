#include "anim/Mover.h"

#include "anim/Animator.h"
#include "core/RunSettings.h"
#include "scene/TransformNode.h"

Mover::Mover(TransformNode* node) : m_node(node)
{
    node->SetClock(nullptr);
}

Mover::~Mover()
{
    // If the node has a newer mover, leave the clock to that mover.
    if (m_node && (!m_node->GetMover() || m_node->GetMover().Get() == this))
        m_node->SetClock("time");
}

float Mover::SetBySpeed(math::vector2 start, math::vector2 target, float speed)
{
    m_speed = speed;
    return Begin(start, target, (target - start).Length() / speed);
}

float Mover::SetByTime(math::vector2 start, math::vector2 target, float time)
{
    time = Begin(start, target, time);
    // A move of length 0 has no speed: keep the previous one for Retarget.
    if (const float length = (target - start).Length(); length > 0.0f)
        m_speed = length / time;
    return m_speed;
}

float Mover::Begin(math::vector2 start, math::vector2 target, float time)
{
    constexpr float shortest = 0.001f;
    // Also use the shortest time for a speed of 0, which makes `time` infinite or NaN.
    if (!(time >= shortest) || std::isinf(time))
        time = shortest;
    m_start = start;
    m_targetPoint = target;
    if (m_node) {
        m_node->SetDuration(time);
        m_node->SetTime(0.0f);
    }
    return time;
}

void Mover::SetTimeScale(float scale, float rate)
{
    m_timeScale = scale;
    m_rampRate = rate;
}

void Mover::GetTimeScale(float& scale, float& rate) const
{
    scale = m_timeScale;
    rate = m_rampRate;
}

void Mover::RampDown(float seconds)
{
    m_rampRate = -1.0f / seconds;
}

void Mover::RampUp(float seconds)
{
    m_rampRate = 1.0f / seconds;
}

void Mover::Modulate(math::vector2 offset)
{
    const math::vector2 way = m_targetPoint - m_start;
    math::vector2 point = m_start;
    if (way.Length() >= 0.00001f)
        point += {offset.x * way.x - offset.y * way.y, offset.x * way.y + offset.y * way.x};
    if (m_node)
        m_node->SetPosition(point);
}

void Mover::Apply(float progress, TransformNode*)
{
    if (progress > 1.0f && !m_extrapolate)
        progress = 1.0f;
    m_position = progress < 0.0f    ? m_start
                 : progress == 1.0f ? m_targetPoint
                                    : m_start + (m_targetPoint - m_start) * progress;
    if (m_node)
        m_node->SetPosition(m_position);
}

void Mover::PreUpdate(float time)
{
    if (!GetRunSettings().active || !m_node || (GetOwner() && GetOwner()->IsPaused()))
        return;
    if (m_rampRate != 0.0f) {
        m_timeScale += time * m_rampRate;
        if (m_timeScale < 0.0f || m_timeScale > 1.0f) {
            m_timeScale = m_timeScale < 0.0f ? 0.0f : 1.0f;
            m_rampRate = 0.0f;
        }
    }
    const float now = m_node->GetTime() + time * m_timeScale;
    // If the node moves back, stop at time 0. In a forward move, a time below 0 is a delay before the start,
    // so keep it.
    m_node->SetTime(m_timeScale < 0.0f && now < 0.0f ? 0.0f : now);
}
