#pragma once

#include "core/math/vector2.h"
#include "core/ref.h"

class Mouse;

// Decides which touches a recognizer may take.
class TouchFilter
{
public:
    virtual bool Accepts(int touch) = 0;

protected:
    ~TouchFilter() = default;
};

// Base class of the gesture recognizers. A recognizer watches the touches, and takes those that belong to its
// gesture. The constructor registers it with the mouse, which doesn't own it.
class Recognizer : public ref_object
{
public:
    // Directions of swipes.
    enum Direction { None = -1, Up = 0, Right = 1, Down = 2, Left = 3 };

    Recognizer();

    // True if the gesture is complete and has a result.
    virtual bool IsRecognized() const = 0;
    // Ends the current gesture. The argument's meaning depends on the class.
    virtual void Reset(int argument = 0) = 0;
    // DirRecognizer and DirRecognizer2 return the direction of the swipe. ZoomRecognizer writes its result to
    // `out`. No code uses the other return values.
    virtual int GetResult(float* out = nullptr, int kind = 0) const = 0;
    // Called once a frame by the mouse.
    virtual void Update() = 0;
    // True while the gesture is being made.
    virtual bool IsTracking() const = 0;
    virtual void SetEnabled(bool enabled);
    virtual bool IsBlocked() const { return false; }
    // True while a pause of the game stops this gesture.
    virtual bool IsSuspended() const;
    virtual void SetStopsOnPause(bool stops) { m_stopsOnPause = stops; } // nothing calls it
    virtual bool OwnsTouch(int touch) const = 0;

    bool IsEnabled() const { return m_enabled; }
    void SetEnabledFlag(bool enabled) { m_enabled = enabled; }      // nothing calls it
    void SetTouchFilter(TouchFilter* filter) { m_filter = filter; } // nothing calls it
    // If true, the gesture only works on a touch screen, or while Mouse::HasGesturesWithMouse is true.
    bool IsGestureModeOnly() const { return m_gestureModeOnly; }
    void SetGestureModeOnly(bool only) { m_gestureModeOnly = only; }

protected:
    bool Accepts(int touch) const { return !m_filter || m_filter->Accepts(touch); }
    // Returns the main direction of the movement `way`. None if the movement isn't longer than the threshold
    // in that direction.
    static int GetDirection(math::vector2 way, float threshold);
    static void Capture(int touch, const char* trace);

    Mouse& m_mouse;

private:
    TouchFilter* m_filter = nullptr;
    bool m_enabled;
    bool m_gestureModeOnly = true;
    bool m_stopsOnPause = true;
};
