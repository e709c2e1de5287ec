#pragma once

#include "core/Singleton.h"
#include "core/math/rect.h"
#include "core/ref.h"

#include <limits>
#include <optional>
#include <vector>

class Model;
class Recognizer;

// The pointer of the game, told as touches so that the same code serves mice and touch screens. A touch is a
// number: the pointer is touch 0, -1 is none. Buttons are numbered alike: 0 left, 1 right, 2 middle.
class Mouse : public Singleton<Mouse>
{
public:
    static Mouse* CreateService();
    virtual ~Mouse();

    virtual void SetAux(int a, int b, int c) = 0; // nothing calls it

    // --- Buttons, as they are in this frame ---

    virtual bool IsDown(int button) const = 0;
    virtual bool IsReleased(int button) const = 0;
    // The second press of a double click: the button is down, without WentDown.
    virtual bool IsDoubleClick(int button) const = 0;
    virtual bool IsUp(int button) const = 0;
    virtual bool HasMoved() const { return m_moved; }
    virtual bool WentDown(int button) const = 0;
    virtual bool WentUp(int button) const = 0;
    // It goes down in this frame, be it for the first or the second time.
    bool IsPress(int button) const { return WentDown(button) || IsDoubleClick(button); }

    // --- Position, in units of the virtual screen ---

    // (0, 0) outside the input areas: ask IsInInputArea first, or use the raw position for what already runs.
    virtual math::vector2 GetPosition() const = 0;
    virtual bool IsInInputArea() const = 0;
    virtual math::vector2 GetRawPosition() const = 0;
    // Moves the cursor on the screen too.
    virtual void SetCursorPosition(math::vector2 position) = 0;
    // From a point of the window, in pixels.
    virtual void SetWindowPosition(math::vector2 point) = 0;

    // --- Frame ---

    virtual void EndFrame();
    // Updates the gesture recognizers.
    virtual void BeginFrame();

    // --- Touches; outside the input areas none is found ---

    virtual int GetTouchId(int) const { return 0; } // nothing calls it
    // Makes a touch the one that the position is asked for.
    virtual bool SelectTouch(int) { return true; }
    virtual int GetTouchInRect(const math::rect& area) const;
    virtual int GetTouchOnModel(Model* model) const;
    virtual const std::vector<int>& GetTouches() const;
    virtual const std::vector<int>& GetTouchesInRect(const math::rect& area) const;
    virtual const std::vector<int>& GetTouchesOnModel(Model* model) const;
    // Down, or went up or down in this frame.
    virtual bool IsTouchActive(int touch) const;
    virtual void Refresh() {}

    virtual void SetRecognizersEnabled(bool enabled);
    bool AreRecognizersEnabled() const { return m_recognizersEnabled; }

    // Net notches of this frame, positive away from the player.
    virtual int GetWheel() const { return 0; }

    // --- Captures: whoever takes a touch says so, and everybody else skips it ---

    void CaptureTouch(int touch);
    void ReleaseTouch(int touch);
    bool IsTouchCaptured(int touch) const;
    // While an item is dragged, every touch of a mouse counts as captured.
    void SetDragHeld(bool held) { m_dragHeld = held; }
    bool IsDragHeld() const { return m_dragHeld; }

    // --- Double clicks ---
    // Whoever double-clicks means one click. What came of its first press decides about the second one:
    //
    //     nobody took it                 the second is for everybody, like a first one
    //     a control, zone or puzzle did  the second is for that taker alone; it never comes if that has gone
    //     DropSecondPress was called     the second never comes
    //
    // To the system, the double click of a slow or trembling hand is two clicks. The second may be meant as a
    // click of its own, and so is for everybody, but never comes once it was dropped. Whoever would undo with
    // it what the first one has done asks MayBeDoubleClick.
    //
    // A press that moves away is a drag, and no part of a double click. The operations below tell about the
    // newest press until the next one begins, and so about its release too.

    // To be called by whoever takes a press, at the latest when it ends. A second one is no longer kept from
    // the others then: only CaptureTouch does that.
    void SetPressTaker(const ref<ref_object>& taker);
    // For a press that has done all that its click was meant for.
    void DropSecondPress() { m_dropsSecond = true; }
    bool IsPressFor(const ref_object& who) const;
    // Who took the press before the newest one; null when nobody did, or that taker has gone.
    ref_object* GetTakerBefore() const { return m_takerBefore ? m_takerBefore->Get() : nullptr; }
    // The system takes this press for the second one of a double click.
    bool IsSecondPress() const { return m_isSecondPress; }
    // The newest press came within a second after one that somebody took, and on the same spot.
    bool MayBeDoubleClick() const { return m_mayBeDoubleClick && IsOnSpot(); }
    // Where the newest press was, and its number: a drag knows by that whether it has begun with it.
    math::vector2 GetPressPosition() const { return m_spot; }
    int GetPressNumber() const { return m_pressNumber; }
    // Takes the press that begins in this frame away from everybody, and its release too.
    virtual void ForgetPress(int button) = 0;
    // For a window that comes back: the click that has brought it follows at once, and means nothing else.
    void DropPressThatFollows() { m_returnAge = 0; }

    // --- Input areas: with any, the pointer only counts inside them ---

    void AddInputArea(const math::rect& area);
    void ClearInputAreas() { m_inputAreas.clear(); }
    bool HasInputAreas() const { return !m_inputAreas.empty(); }
    bool IsInsideAreas(math::vector2 point) const;
    // The pointer counts at the model's middle. A tutorial that waits for one thing leaves the player no
    // other.
    bool MayTouch(Model& model) const;

    // --- Gestures ---

    // Whoever made a recognizer deletes it; it then leaves the list by itself.
    void AddRecognizer(Recognizer* recognizer);
    void RemoveRecognizer(Recognizer* recognizer); // nothing calls it
    // Lets a mouse drive the recognizers that are meant for touch screens.
    void SetGesturesWithMouse(bool on) { m_gesturesWithMouse = on; }
    bool HasGesturesWithMouse() const { return m_gesturesWithMouse; }

protected:
    Mouse() = default;
    // For a button that goes down. False when nobody is to hear of it.
    bool BeginPress(int button, bool second);
    // Whatever is pressed next is no second half of a slow double click.
    void ForgetSpot() { m_spotAge = std::numeric_limits<float>::infinity(); }

private:
    bool IsOnSpot() const;

    struct Capture {
        int touch;
        int age;
    };

    std::vector<math::rect> m_inputAreas;
    std::vector<ref<Recognizer>> m_recognizers;
    std::vector<Capture> m_captures;
    // Who has taken the newest press, and the one before. An empty reference is a taker that has gone.
    std::optional<ref<ref_object>> m_pressTaker;
    std::optional<ref<ref_object>> m_takerBefore;
    // Nobody else may take the newest press.
    bool m_isForTakerBefore = false;
    bool m_dropsSecond = false;
    // The newest press never came.
    bool m_isDropped = false;
    bool m_isSecondPress = false;
    bool m_mayBeDoubleClick = false;
    int m_pressNumber = 0;
    // Where the newest press was, and the seconds since the newest first one.
    math::vector2 m_spot;
    float m_spotAge = std::numeric_limits<float>::infinity();
    // Seconds since DropPressThatFollows.
    float m_returnAge = std::numeric_limits<float>::infinity();
    bool m_recognizersEnabled = true;
    bool m_gesturesWithMouse = false;
    bool m_dragHeld = false;
    bool m_moved = false;
    math::vector2 m_lastPosition;
};
