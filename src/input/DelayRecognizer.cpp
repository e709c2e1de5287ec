#include "input/DelayRecognizer.h"

#include "core/Timer.h"
#include "input/DragDistance.h"
#include "input/Mouse.h"

DelayRecognizer::DelayRecognizer(float holdTime)
    : m_tolerance(GetGestureDragDistance() * 0.8f), m_holdTime(holdTime), m_timeLeft(holdTime)
{
}

void DelayRecognizer::Reset(int)
{
    m_captured = false;
    m_timeLeft = m_holdTime;
    m_touch = -1;
}

bool DelayRecognizer::TryBeginTouch()
{
    if (!m_mouse.IsInInputArea())
        return false;
    for (const int touch : m_mouse.GetTouches())
        if (m_mouse.IsPress(touch)) {
            m_touch = touch;
            m_mouse.SelectTouch(touch);
            m_start = m_mouse.GetRawPosition();
            return true;
        }
    return false;
}

void DelayRecognizer::Update()
{
    if (!IsEnabled() || IsSuspended() || IsBlocked())
        return;
    if (m_touch == -1 && !TryBeginTouch())
        return;
    m_mouse.SelectTouch(m_touch);
    if (m_mouse.IsUp(m_touch) || (m_mouse.GetRawPosition() - m_start).LengthSquared() > m_tolerance) {
        Reset();
        return;
    }
    if (m_captured)
        return;
    m_timeLeft -= Timer::Instance().GetDeltaTime();
    if (m_mouse.IsTouchCaptured(m_touch)) {
        Reset();
    } else if (m_timeLeft < 0) {
        m_captured = true;
        Capture(m_touch, "Delay Touch Capture\n");
    }
}
