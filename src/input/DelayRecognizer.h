#pragma once

#include "input/Recognizer.h"

// Recognises a touch that is held in one place.
class DelayRecognizer : public Recognizer
{
public:
    explicit DelayRecognizer(float holdTime);

    bool IsRecognized() const override { return m_captured; }
    void Reset(int = 0) override;
    int GetResult(float* = nullptr, int = 0) const override { return -1; }
    void Update() override;
    bool IsTracking() const override { return m_touch != -1 && m_timeLeft < 0; }
    bool OwnsTouch(int touch) const override { return touch == m_touch; }
    int GetTouch() const { return m_touch; }

private:
    bool TryBeginTouch();

    int m_touch = -1;
    math::vector2 m_start;
    // The square of the distance that the touch may move.
    float m_tolerance;
    float m_holdTime;
    float m_timeLeft;
    bool m_captured = false;
};
