#pragma once

#include "core/Singleton.h"
#include "core/math/rect.h"
#include "core/ref.h"

#include <limits>
#include <optional>
#include <utility>
#include <vector>

class Model;
class Recognizer;

// The game's pointer: a mouse, or a finger on a touch screen. Functions for touches work with both: the
// pointer is always touch 0, and -1 means no touch. Functions with the parameter `button` (0 left, 1 right, 2
// middle) also accept a touch.
class Mouse : public Singleton<Mouse>
{
public:
    static Mouse* CreateService();
    virtual ~Mouse();

    virtual void SetAux(int a, int b, int c) = 0; // nothing calls it

    // --- Button states in this frame ---

    virtual bool IsDown(int button) const = 0;
    virtual bool IsReleased(int button) const = 0;
    // True for the second press of a double click. WentDown is false for that press.
    virtual bool IsDoubleClick(int button) const = 0;
    virtual bool IsUp(int button) const = 0;
    virtual bool HasMoved() const { return m_moved; }
    virtual bool WentDown(int button) const = 0;
    virtual bool WentUp(int button) const = 0;
    // True if the button went down in this frame, also for the second press of a double click.
    bool IsPress(int button) const { return WentDown(button) || IsDoubleClick(button); }

    // --- Position, in virtual units ---

    // (0, 0) if the pointer is outside the input areas (see AddInputArea): check IsInInputArea first. Use
    // GetRawPosition for a drag or gesture that has already begun.
    virtual math::vector2 GetPosition() const = 0;
    virtual bool IsInInputArea() const = 0;
    virtual math::vector2 GetRawPosition() const = 0;
    // Also moves the system's cursor.
    virtual void SetCursorPosition(math::vector2 position) = 0;
    // Sets the position from a point of the window, in pixels.
    virtual void SetWindowPosition(math::vector2 point) = 0;

    // --- A frame ---

    virtual void EndFrame();
    // Updates the gesture recognizers.
    virtual void BeginFrame();

    // --- Touches ---

    virtual int GetTouchId(int) const { return 0; } // nothing calls it
    // Selects the touch whose position GetPosition and GetRawPosition return.
    virtual bool SelectTouch(int) { return true; }
    // Returns the touches in the area or on the model. If there is none, or if the pointer is outside the
    // input areas, returns -1 or an empty list. Only GetTouches always returns a list with touch 0.
    virtual int GetTouchInRect(const math::rect& area) const;
    virtual int GetTouchOnModel(Model* model) const;
    virtual const std::vector<int>& GetTouches() const;
    virtual const std::vector<int>& GetTouchesInRect(const math::rect& area) const;
    virtual const std::vector<int>& GetTouchesOnModel(Model* model) const;
    // True while the touch is down, and in the frame of its release. Also true for -1.
    virtual bool IsTouchActive(int touch) const;
    virtual void Refresh() {}

    virtual void SetRecognizersEnabled(bool enabled);
    bool AreRecognizersEnabled() const { return m_recognizersEnabled; }

    // The steps of the wheel in this frame: each wheel event counts as one. Positive if the wheel was turned
    // away from the player.
    virtual int GetWheel() const { return 0; }

    // --- Captures: code that uses a touch captures it, so that later code ignores the touch ---

    void CaptureTouch(int touch);
    void ReleaseTouch(int touch);
    bool IsTouchCaptured(int touch) const;
    // Call this with true while an item is dragged. Every touch then counts as captured, except on a touch
    // screen.
    void SetDragHeld(bool held) { m_dragHeld = held; }
    bool IsDragHeld() const { return m_dragHeld; }

    // --- Double clicks ---
    // A player who double-clicks means one click. What happens to the second press depends on the first:
    //
    //     no object took the first press    any object can take the second press
    //     an object took the first press    only the same object can take the second press
    //     DropSecondPress was called        the second press is dropped
    //
    // If the object that took the first press was destroyed, the second press is dropped, too.
    //
    // If the player's hand is slow or trembles, the system reports two clicks instead of a double click. The
    // second click may be meant as a separate one, so any object can take it unless it is dropped. If a
    // second click would undo the first, check MayBeDoubleClick.
    //
    // A press that moves away is a drag, and not part of a double click. The functions below describe the
    // newest press until another press begins, so you can also call them when the button is released.

    // Records which object takes the newest press. Call this when the button is released, or earlier.
    // Afterwards, CanTakePress is true for all objects, so also call CaptureTouch if no other code may use
    // the press.
    void SetPressTaker(const ref<ref_object>& taker);
    // Drops the next press if it may be the second of a double click. Call this if the first press has
    // already done everything that the player wanted.
    void DropSecondPress() { m_dropsSecond = true; }
    bool CanTakePress(const ref_object& who) const;
    // Returns the object that took the press before the newest one. Null if no object took it, or if that
    // object was destroyed.
    ref_object* GetPreviousPressTaker() const
    {
        return m_previousPressTaker ? m_previousPressTaker->Get() : nullptr;
    }
    // True if the system reported the newest press as the second of a double click.
    bool IsSecondPress() const { return m_isSecondPress; }
    // True if the newest press may be the second of a double click: either the system reported a double
    // click, or the press followed the first one within a second, on the same spot. False if the first press
    // had no effect, or if the pointer has moved away from the spot.
    bool MayBeDoubleClick() const { return m_mayBeDoubleClick && IsOnSpot(); }
    // The position and number of the newest press. A drag stores the number when it begins. If GetPressNumber
    // returns another number later, there has been a newer press.
    math::vector2 GetPressPosition() const { return m_spot; }
    int GetPressNumber() const { return m_pressNumber; }
    // Discards the press that begins in this frame, so that later code sees neither the press nor its
    // release.
    virtual void DiscardPress(int button) = 0;
    // Call this when the player returns to the window. If a click follows at once, it only served to activate
    // the window, and is dropped.
    void DropActivationClick() { m_returnAge = 0; }
    // Call this when a place opens. All clicks that arrive before the next frame are dropped: the player made
    // them while the place was loading, and couldn't see it yet.
    void DropWaitingClicks() { m_dropsWaiting = true; }

    // --- Input areas: if there are any, the pointer only works inside them ---

    void AddInputArea(const math::rect& area);
    void ClearInputAreas() { m_inputAreas.clear(); }
    bool HasInputAreas() const { return !m_inputAreas.empty(); }
    bool IsInsideAreas(math::vector2 point) const;
    // True if the model's centre is in an input area, or if there are no areas. Hints check this, because the
    // player can't click anything outside the areas.
    bool IsModelInInputArea(Model& model) const;

    // --- Gestures ---

    // Adds a recognizer to the list that BeginFrame updates. The mouse doesn't own the recognizer. Once
    // deleted, the recognizer is removed from the list automatically.
    void AddRecognizer(Recognizer* recognizer);
    void RemoveRecognizer(Recognizer* recognizer); // nothing calls it
    // Lets the mouse make the gestures that are meant for touch screens.
    void SetGesturesWithMouse(bool on) { m_gesturesWithMouse = on; }
    bool HasGesturesWithMouse() const { return m_gesturesWithMouse; }

protected:
    Mouse() = default;
    // Records a new press. False if the press must be dropped. `second` is true if the system reported the
    // press as the second of a double click.
    bool BeginPress(int button, bool second);
    // Returns true once after each call of DropWaitingClicks.
    bool TakeDropsWaiting() { return std::exchange(m_dropsWaiting, false); }
    // Makes sure that the next press isn't dropped, whatever the presses before it have done.
    void ForgetPresses();
    // Makes sure that the next press doesn't count as the second of a slow double click.
    void ResetClickTimer() { m_clickTimer = std::numeric_limits<float>::infinity(); }

private:
    bool IsOnSpot() const;

    struct Capture {
        int touch;
        int age;
    };

    std::vector<math::rect> m_inputAreas;
    std::vector<ref<Recognizer>> m_recognizers;
    std::vector<Capture> m_captures;
    // The objects that took the newest press and the one before it. Nullopt if no object took the press, and
    // an empty reference if the object was destroyed.
    std::optional<ref<ref_object>> m_pressTaker;
    std::optional<ref<ref_object>> m_previousPressTaker;
    // True if only the object that took the previous press may take the newest one.
    bool m_isReservedForPreviousTaker = false;
    bool m_dropsSecond = false;
    bool m_dropsWaiting = false;
    // True if the newest press was dropped because of DropSecondPress.
    bool m_isDropped = false;
    bool m_isSecondPress = false;
    bool m_mayBeDoubleClick = false;
    int m_pressNumber = 0;
    // The position of the newest press, and the seconds since the first press in the current row of quick
    // clicks.
    math::vector2 m_spot;
    float m_clickTimer = std::numeric_limits<float>::infinity();
    // Seconds since DropActivationClick.
    float m_returnAge = std::numeric_limits<float>::infinity();
    bool m_recognizersEnabled = true;
    bool m_gesturesWithMouse = false;
    bool m_dragHeld = false;
    bool m_moved = false;
    // The position at which the pointer last counted as moved.
    math::vector2 m_lastPosition;
};
