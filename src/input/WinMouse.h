#pragma once

#include "input/Mouse.h"
#include "render/IPointer.h"

#include <array>
#include <deque>

struct Event;
class Window;

// The mouse of a desktop computer. Button events of the window are queued, and each frame applies only one,
// at the position where the button was pressed or released. So the game notices even the shortest click, and
// a click can't miss its target because the previous frame took long.
class WinMouse : public Mouse, private IPointer
{
public:
    WinMouse();
    ~WinMouse() override;

    // The window whose cursor SetCursorPosition moves; null for none.
    void SetWindow(Window* window) { m_window = window; }

    // Handles the event if it concerns the mouse. True if other code may handle the event.
    bool HandleMessage(const Event& event);
    void QueueEvent(int button, bool down, bool doubleClick);
    // Call this once per pass of the main loop, before the frame.
    void ApplyQueuedEvent();
    // Resets all buttons, and clears the queue.
    void Reset();

    // Sets how a point of the window is converted to virtual units: (point - offset) * scale.
    void SetRecalculateParams(float scaleX, float scaleY, float offsetX, float offsetY) override;
    math::vector2 WindowToVirtual(math::vector2 point) const;
    math::vector2 VirtualToWindow(math::vector2 position) const;

    void SetButtonDown(int button);
    void SetButtonUp(int button);
    void ReleaseButtons();
    void SetDoubleClick(int button);
    void AddWheelNotch(int delta) { m_wheel += delta > 0 ? 1 : -1; }
    void SetEnabled(bool enabled) { m_enabled = enabled; }
    bool IsEnabled() const { return m_enabled; }

    void SetAux(int a, int b, int c) override { m_aux = {a, b, c}; }
    bool IsDown(int button) const override { return button >= 0 && m_buttons[Index(button)].down; }
    bool IsReleased(int button) const override { return button >= 0 && m_buttons[Index(button)].released; }
    bool IsDoubleClick(int button) const override
    {
        return button >= 0 && m_buttons[Index(button)].doubleClick;
    }
    bool IsUp(int button) const override { return button >= 0 && !m_buttons[Index(button)].down; }
    bool WentDown(int button) const override;
    bool WentUp(int button) const override;
    math::vector2 GetPosition() const override;
    bool IsInInputArea() const override { return IsInsideAreas(m_position); }
    math::vector2 GetRawPosition() const override { return m_position; }
    void DiscardPress(int button) override { m_buttons[Index(button)] = {}; }
    void SetCursorPosition(math::vector2 position) override;
    void SetWindowPosition(math::vector2 point) override { SetPosition(WindowToVirtual(point)); }
    void EndFrame() override;
    int GetWheel() const override { return m_wheel; }

private:
    struct Button {
        bool down = false;
        bool previousDown = false;
        bool released = false;
        bool doubleClick = false;
    };
    struct ButtonEvent {
        int button;
        bool down;
        bool doubleClick;
        math::vector2 position;
    };
    void ResetHeldButtons();
    void DropQueuedClicks();
    void SetPosition(math::vector2 position);
    static std::size_t Index(int button) { return static_cast<std::size_t>(button) & 3; }

    std::deque<ButtonEvent> m_queue;
    std::array<Button, 4> m_buttons;
    // The latest position of the pointer, and the position that the current frame uses.
    math::vector2 m_pointer;
    math::vector2 m_position;
    std::array<int, 3> m_aux{};
    int m_wheel = 0;
    bool m_enabled = true;
    math::vector2 m_scale{1, 1};
    math::vector2 m_offset;
    Window* m_window = nullptr;
};
