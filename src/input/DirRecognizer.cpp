#include "input/DirRecognizer.h"

#include "input/Mouse.h"

DirRecognizer::DirRecognizer(int touch, float threshold) : m_threshold(threshold)
{
    Reset(touch);
}

void DirRecognizer::Reset(int touch)
{
    m_touch = m_mouse.IsInInputArea() ? touch : -1;
    m_mouse.SelectTouch(touch);
    m_start = m_mouse.GetRawPosition();
    m_direction = None;
}

void DirRecognizer::SetEnabled(bool enabled)
{
    Recognizer::SetEnabled(enabled);
    m_direction = None;
    // Stop watching touch 0: Recognizer::SetEnabled has called Reset, which starts to watch it. Otherwise,
    // moving the mouse without a press would count as a swipe once the recognizer is enabled again.
    if (!enabled)
        m_touch = -1;
}

void DirRecognizer::Update()
{
    if (!IsEnabled() || IsSuspended() || IsBlocked() || IsRecognized())
        return;
    m_mouse.SelectTouch(m_touch);
    if (!m_mouse.IsUp(m_touch))
        return;
    m_direction = GetDirection(m_mouse.GetRawPosition() - m_start, m_threshold);
    if (IsRecognized())
        Capture(m_touch, "Dir Touch Capture\n");
    else
        m_touch = -1;
}
