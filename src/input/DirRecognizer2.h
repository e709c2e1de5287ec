#pragma once

#include "input/Recognizer.h"

#include <array>

// Recognises a swipe that begins while both the left and the right mouse button are held. This is the mouse's
// substitute for a two-finger swipe.
class DirRecognizer2 : public Recognizer
{
public:
    explicit DirRecognizer2(float threshold) : m_threshold(threshold) {}

    bool IsRecognized() const override { return m_direction != None; }
    void Reset(int = 0) override;
    int GetResult(float* = nullptr, int = 0) const override { return m_direction; }
    void Update() override;
    bool IsTracking() const override;
    bool OwnsTouch(int touch) const override { return touch == m_touches[0].id || touch == m_touches[1].id; }

private:
    struct Touch {
        int id = -1;
        math::vector2 start;
    };
    bool TryBeginTouch(Touch& touch);

    std::array<Touch, 2> m_touches;
    float m_threshold;
    int m_direction = None;
};
