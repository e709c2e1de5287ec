#include "input/WinMouse.h"

#include "core/InputRecord.h"
#include "core/Log.h"
#include "platform/Events.h"
#include "platform/Window.h"
#include "render/Gfx.h"
#include "render/GfxSettings.h"

#include <algorithm>

WinMouse::WinMouse()
{
    Gfx::SetPointer(this);
}

WinMouse::~WinMouse()
{
    Gfx::SetPointer(nullptr);
}

bool WinMouse::HandleMessage(const Event& event)
{
    if (!m_enabled)
        return true;
    // Ignore the event: a recording is being played, and controls the mouse.
    if (InputRecord::IsPlaying())
        return false;
    // During a recording, turn double clicks into normal presses, and release the buttons if the pointer
    // leaves the window: a recording only stores whether a button is held.
    const bool recording = InputRecord::IsRecording();
    switch (event.type) {
    case Event::Type::PointerMoved: {
        const GfxSettings& settings = GetGfxSettings();
        SetWindowPosition({static_cast<float>(event.x) * settings.mouseScale.x + settings.mouseOffset.x,
                           static_cast<float>(event.y) * settings.mouseScale.y + settings.mouseOffset.y});
        return false;
    }
    case Event::Type::ButtonDown:
        QueueEvent(event.button, true, false);
        return false;
    case Event::Type::ButtonUp:
        QueueEvent(event.button, false, false);
        return false;
    case Event::Type::DoubleClick:
        QueueEvent(event.button, recording, !recording);
        return false;
    case Event::Type::Wheel:
        AddWheelNotch(event.wheel);
        return false;
    case Event::Type::PointerLeft:
        if (recording) {
            QueueEvent(0, false, false);
            QueueEvent(1, false, false);
        } else {
            ResetHeldButtons();
        }
        return false;
    default:
        return true;
    }
}

void WinMouse::QueueEvent(int button, bool down, bool doubleClick)
{
    m_queue.push_back({button, down, doubleClick, m_pointer});
}

void WinMouse::ApplyQueuedEvent()
{
    if (TakeDropsWaiting())
        DropQueuedClicks();
    if (m_queue.empty())
        return;
    const ButtonEvent event = m_queue.front();
    m_queue.pop_front();
    m_position = event.position;
    if (event.doubleClick)
        SetDoubleClick(event.button);
    else if (event.down)
        SetButtonDown(event.button);
    else
        SetButtonUp(event.button);
}

// Resets the buttons that are held when the pointer leaves the window, because no event will report their
// release. A complete click that is still in the queue keeps its effect.
void WinMouse::ResetHeldButtons()
{
    for (std::size_t i = 0; i < m_buttons.size(); ++i) {
        const auto newest = std::find_if(m_queue.rbegin(), m_queue.rend(),
                                         [i](const ButtonEvent& event) { return Index(event.button) == i; });
        if (newest == m_queue.rend())
            m_buttons[i] = {};
        else if (newest->down || newest->doubleClick)
            m_queue.erase(std::next(newest).base());
    }
}

// Removes all presses and their releases from the queue. If a button was held before, its release stays in
// the queue: the game has noticed the press, and waits for the release.
void WinMouse::DropQueuedClicks()
{
    std::array<bool, std::tuple_size_v<decltype(m_buttons)>> dropped{};
    const std::size_t count = std::erase_if(m_queue, [&dropped](const ButtonEvent& event) {
        bool& isDropped = dropped[Index(event.button)];
        isDropped |= event.down || event.doubleClick;
        return isDropped;
    });
    if (count > 0)
        ForgetPresses();
}

void WinMouse::Reset()
{
    m_buttons = {};
    m_queue.clear();
    ResetClickTimer();
}

void WinMouse::SetRecalculateParams(float scaleX, float scaleY, float offsetX, float offsetY)
{
    m_scale = {scaleX, scaleY};
    m_offset = {offsetX, offsetY};
    Log("Clip Cursor(SetRecalculateParams): Sx:%.4f Sy:%.4f Dx:%.2f Dy:%.2f", static_cast<double>(scaleX),
        static_cast<double>(scaleY), static_cast<double>(offsetX), static_cast<double>(offsetY));
}

math::vector2 WinMouse::WindowToVirtual(math::vector2 point) const
{
    return {(point.x - m_offset.x) * m_scale.x, (point.y - m_offset.y) * m_scale.y};
}

math::vector2 WinMouse::VirtualToWindow(math::vector2 position) const
{
    return {position.x / m_scale.x + m_offset.x, position.y / m_scale.y + m_offset.y};
}

void WinMouse::SetButtonDown(int button)
{
    Button& state = m_buttons[Index(button)];
    if (state.down || BeginPress(button, false))
        state.down = true;
}

void WinMouse::SetButtonUp(int button)
{
    Button& state = m_buttons[Index(button)];
    state.released = state.down;
    state.down = false;
}

void WinMouse::ReleaseButtons()
{
    SetButtonUp(0);
    SetButtonUp(1);
}

void WinMouse::SetDoubleClick(int button)
{
    Button& state = m_buttons[Index(button)];
    if (state.down || BeginPress(button, true))
        state.down = state.previousDown = state.doubleClick = true;
}

bool WinMouse::WentDown(int button) const
{
    return button >= 0 && m_buttons[Index(button)].down && !m_buttons[Index(button)].previousDown;
}

bool WinMouse::WentUp(int button) const
{
    return button >= 0 && !m_buttons[Index(button)].down && m_buttons[Index(button)].previousDown;
}

math::vector2 WinMouse::GetPosition() const
{
    return IsInInputArea() ? m_position : math::vector2();
}

void WinMouse::SetPosition(math::vector2 position)
{
    m_pointer = position;
    m_position = position;
}

void WinMouse::SetCursorPosition(math::vector2 position)
{
    SetPosition(position);
    if (!m_window)
        return;
    // Apply the reverse of the conversion in HandleMessage. The system will report the new position in an
    // event, and HandleMessage must convert it to the same position again.
    const GfxSettings& settings = GetGfxSettings();
    int width = 0;
    int height = 0;
    Gfx::Instance().GetResolution(width, height);
    const math::vector2 point = VirtualToWindow({std::clamp(position.x, 0.0f, static_cast<float>(width)),
                                                 std::clamp(position.y, 0.0f, static_cast<float>(height))});
    m_window->MoveCursor(static_cast<int>((point.x - settings.mouseOffset.x) / settings.mouseScale.x),
                         static_cast<int>((point.y - settings.mouseOffset.y) / settings.mouseScale.y));
}

void WinMouse::EndFrame()
{
    Mouse::EndFrame();
    for (Button& button : m_buttons) {
        button.previousDown = button.down;
        button.released = false;
        button.doubleClick = false;
    }
    m_position = m_pointer;
    m_wheel = 0;
}
