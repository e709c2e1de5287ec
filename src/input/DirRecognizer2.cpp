#include "input/DirRecognizer2.h"

#include "input/Mouse.h"

#include <algorithm>

void DirRecognizer2::Reset(int)
{
    m_touches = {};
    m_direction = None;
}

bool DirRecognizer2::IsTracking() const
{
    return !IsRecognized() && m_touches[0].id != -1 && m_touches[1].id != -1;
}

bool DirRecognizer2::TryBeginTouch(Touch& touch)
{
    if (touch.id != -1) {
        if (!m_mouse.IsUp(touch.id))
            return true;
        Reset();
        return false;
    }
    if (!m_mouse.IsDown(0) || !m_mouse.IsDown(1) || !m_mouse.IsInInputArea())
        return false;
    m_mouse.SelectTouch(0);
    touch = {0, m_mouse.GetRawPosition()};
    return true;
}

void DirRecognizer2::Update()
{
    if (IsSuspended()) {
        Reset();
        return;
    }
    if (!IsEnabled() || IsRecognized() || !TryBeginTouch(m_touches[0]) || !TryBeginTouch(m_touches[1]))
        return;

    math::vector2 ways[2];
    for (std::size_t i = 0; i < 2; ++i) {
        m_mouse.SelectTouch(m_touches[i].id);
        const math::vector2 position = m_mouse.GetRawPosition();
        if (position.x < 0) {
            Reset();
            return;
        }
        ways[i] = position - m_touches[i].start;
    }
    const float first = ways[0].Length();
    const float second = ways[1].Length();
    if (first <= 1 || second <= 0)
        return;
    // The movements of the two touches must be about equally long, with an angle of less than 90 degrees
    // between them.
    const float ratio = std::max(first, second) / std::min(first, second);
    const float agreement = ways[0].Dot(ways[1]) / (first + second);
    if (agreement <= 0.9f || ratio >= 1.3f)
        return;
    m_direction = GetDirection(ways[0], m_threshold);
    if (!IsRecognized())
        return;
    Capture(m_touches[0].id, "Dir2 Touch Capture\n");
    m_mouse.CaptureTouch(m_touches[1].id);
}
