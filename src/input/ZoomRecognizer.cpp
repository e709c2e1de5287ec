#include "input/ZoomRecognizer.h"

#include "input/Mouse.h"

#include <algorithm>

ZoomRecognizer::ZoomRecognizer(float minimum, float maximum)
    : m_minimum(std::min(minimum, maximum)), m_maximum(std::max(minimum, maximum))
{
}

void ZoomRecognizer::Reset(int toOne)
{
    m_zooming = false;
    if (toOne)
        m_zoom = 1;
}

int ZoomRecognizer::GetResult(float* out, int kind) const
{
    constexpr int centreAndZoom = 3;
    if (out && kind == centreAndZoom) {
        out[0] = m_centre.x;
        out[1] = m_centre.y;
        out[2] = m_zoom;
    }
    return 4;
}

float ZoomRecognizer::FilterStep(float step) const
{
    if ((step > 0 && m_noZoomIn) || (step < 0 && m_noZoomOut))
        return 0;
    return step * (m_maximum - m_minimum) / 2;
}

void ZoomRecognizer::Update()
{
    if (!IsEnabled() || IsSuspended() || IsBlocked())
        return;
    if (m_zoom == 1)
        m_centre = m_mouse.GetRawPosition();
    const int notches = m_mouse.GetWheel();
    m_zooming = notches != 0;
    if (!m_zooming)
        return;
    constexpr float stepCount = 20;
    const float step = (m_maximum - m_minimum) / stepCount;
    m_zoom = std::clamp(m_zoom + FilterStep(static_cast<float>(notches) * step), m_minimum, m_maximum);
}
