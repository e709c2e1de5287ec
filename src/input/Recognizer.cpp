#include "input/Recognizer.h"

#include "core/App.h"
#include "core/Log.h"
#include "input/Mouse.h"

#include <cmath>

Recognizer::Recognizer() : m_mouse(Mouse::Instance()), m_enabled(m_mouse.AreRecognizersEnabled())
{
    m_mouse.AddRecognizer(this);
}

void Recognizer::SetEnabled(bool enabled)
{
    m_enabled = enabled;
    if (!enabled)
        Reset();
}

bool Recognizer::IsSuspended() const
{
    return m_stopsOnPause && App::IsPaused();
}

int Recognizer::GetDirection(math::vector2 way, float threshold)
{
    if (std::abs(way.y) < std::abs(way.x)) {
        if (way.x < -threshold)
            return Left;
        return way.x > threshold ? Right : None;
    }
    if (way.y < -threshold)
        return Up;
    return way.y > threshold ? Down : None;
}

void Recognizer::Capture(int touch, const char* trace)
{
    DebugOutput(trace);
    Mouse::Instance().CaptureTouch(touch);
}
