#pragma once

#include "input/Recognizer.h"

// Recognises a swipe of one touch. Create or reset the recognizer when the touch goes down. If the touch is
// released far enough from where it went down, GetResult returns the direction of the swipe.
class DirRecognizer : public Recognizer
{
public:
    DirRecognizer(int touch, float threshold);

    bool IsRecognized() const override { return m_direction != None; }
    // Starts to watch the given touch, unless the pointer is outside the input areas.
    void Reset(int touch = 0) override;
    int GetResult(float* = nullptr, int = 0) const override { return m_direction; }
    void Update() override;
    bool IsTracking() const override { return m_touch != -1; }
    void SetEnabled(bool enabled) override;
    bool OwnsTouch(int touch) const override { return touch == m_touch; }

private:
    int m_touch = -1;
    math::vector2 m_start;
    float m_threshold;
    int m_direction = None;
};
