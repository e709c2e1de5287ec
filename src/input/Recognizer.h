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

// Base of the gestures: watches the touches of every frame and takes those that belong to its gesture.
// It joins the mouse when it is made; whoever made it deletes it.
class Recognizer : public ref_object
{
public:
    // Directions of swipes.
    enum Direction { None = -1, Up = 0, Right = 1, Down = 2, Left = 3 };

    Recognizer();

    // The gesture has produced its result.
    virtual bool IsRecognized() const = 0;
    // Forgets the touch and the unfinished gesture.
    virtual void Reset(int argument = 0) = 0;
    // The direction of a swipe, or a constant of the class.
    virtual int GetResult(float* out = nullptr, int kind = 0) const = 0;
    // Once a frame, by the mouse.
    virtual void Update() = 0;
    // A gesture is under way.
    virtual bool IsTracking() const = 0;
    virtual void SetEnabled(bool enabled);
    virtual bool IsBlocked() const { return false; }
    // Held back by a pause of the game.
    virtual bool IsSuspended() const;
    virtual void SetStopsOnPause(bool stops) { m_stopsOnPause = stops; } // nothing calls it
    virtual bool OwnsTouch(int touch) const = 0;

    bool IsEnabled() const { return m_enabled; }
    void SetEnabledFlag(bool enabled) { m_enabled = enabled; }      // nothing calls it
    void SetTouchFilter(TouchFilter* filter) { m_filter = filter; } // nothing calls it
    // Without a touch screen the gesture only works while Mouse::HasGesturesWithMouse.
    bool IsGestureModeOnly() const { return m_gestureModeOnly; }
    void SetGestureModeOnly(bool only) { m_gestureModeOnly = only; }

protected:
    bool Accepts(int touch) const { return !m_filter || m_filter->Accepts(touch); }
    // The direction of a way at least this long; the longer axis decides.
    static int GetDirection(math::vector2 way, float threshold);
    static void Capture(int touch, const char* trace);

    Mouse& m_mouse;

private:
    TouchFilter* m_filter = nullptr;
    bool m_enabled;
    bool m_gestureModeOnly = true;
    bool m_stopsOnPause = true;
};
