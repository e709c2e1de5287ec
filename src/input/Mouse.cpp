#include "input/Mouse.h"

#include "core/RunSettings.h"
#include "core/Timer.h"
#include "input/Recognizer.h"
#include "input/WinMouse.h"
#include "scene/Model.h"

#include <algorithm>
#include <utility>

namespace {
const std::vector<int> THE_TOUCH{0};
const std::vector<int> NO_TOUCH;
} // namespace

Mouse* Mouse::CreateService()
{
    return new WinMouse;
}

Mouse::~Mouse() = default;

void Mouse::BeginFrame()
{
    if (!m_recognizersEnabled)
        return;
    const bool all = m_gesturesWithMouse || GetRunSettings().IsTouchScreen();
    // Use an index: an update may add recognizers, and delete any of them.
    for (std::size_t i = 0; i < m_recognizers.size(); ++i)
        if (Recognizer* recognizer = m_recognizers[i].Get();
            recognizer && (all || !recognizer->IsGestureModeOnly()))
            recognizer->Update();
    std::erase_if(m_recognizers, [](const ref<Recognizer>& recognizer) { return !recognizer; });
}

void Mouse::EndFrame()
{
    // Measure the time between clicks with the real clock, because the game's clock is slower on a slow
    // machine. A very long frame counts only in part: the game may have been loading, and couldn't handle the
    // second click before the frame ended.
    constexpr float longestFrame = 0.3f;
    const float time = Timer::Instance().GetUnclampedRawDeltaTime();
    m_clickTimer += std::min(time, longestFrame);
    // Limit how much of each frame counts. After the player has returned to the window, the first frames may
    // be long, while the click that activated the window still waits in the queue.
    constexpr float longestOfReturn = 0.05f;
    m_returnAge += std::min(time, longestOfReturn);
    // If the press has become a drag, it isn't part of a double click.
    if (IsTouchActive(0) && !IsOnSpot())
        ResetClickTimer();
    constexpr int longestAge = 3;
    std::erase_if(m_captures, [&](Capture& capture) {
        return !IsTouchActive(capture.touch) && ++capture.age >= longestAge;
    });

    if (GetRunSettings().IsTouchScreen())
        return;
    // Compare the position with the last one that counted as a movement, not with that of the last frame.
    // Otherwise, a slow pointer would never count on a fast display, or on one with small pixels.
    const math::vector2 position = GetPosition();
    m_moved = (position - m_lastPosition).LengthSquared() > 0.1f;
    if (m_moved)
        m_lastPosition = position;
}

int Mouse::GetTouchInRect(const math::rect& area) const
{
    return IsInInputArea() && area.Contains(GetPosition()) ? 0 : -1;
}

int Mouse::GetTouchOnModel(Model* model) const
{
    return model && IsInInputArea() && model->HitTest(GetPosition()) ? 0 : -1;
}

const std::vector<int>& Mouse::GetTouches() const
{
    return THE_TOUCH;
}

const std::vector<int>& Mouse::GetTouchesInRect(const math::rect& area) const
{
    return GetTouchInRect(area) < 0 ? NO_TOUCH : THE_TOUCH;
}

const std::vector<int>& Mouse::GetTouchesOnModel(Model* model) const
{
    return GetTouchOnModel(model) < 0 ? NO_TOUCH : THE_TOUCH;
}

bool Mouse::IsTouchActive(int touch) const
{
    return !IsUp(touch) || WentUp(touch) || WentDown(touch);
}

void Mouse::SetRecognizersEnabled(bool enabled)
{
    m_recognizersEnabled = enabled;
    for (std::size_t i = 0; i < m_recognizers.size(); ++i)
        if (Recognizer* recognizer = m_recognizers[i].Get())
            recognizer->SetEnabled(enabled);
}

void Mouse::CaptureTouch(int touch)
{
    if (touch != -1)
        m_captures.push_back({touch, 0});
}

void Mouse::ReleaseTouch(int touch)
{
    std::erase_if(m_captures, [touch](const Capture& capture) { return capture.touch == touch; });
}

bool Mouse::IsTouchCaptured(int touch) const
{
    if (m_dragHeld && !GetRunSettings().IsTouchScreen())
        return true;
    return std::ranges::any_of(m_captures,
                               [touch](const Capture& capture) { return capture.touch == touch; });
}

void Mouse::SetPressTaker(const ref<ref_object>& taker)
{
    m_pressTaker = taker;
    m_isReservedForPreviousTaker = false;
}

bool Mouse::CanTakePress(const ref_object& who) const
{
    return !m_isReservedForPreviousTaker || GetPreviousPressTaker() == &who || !IsOnSpot();
}

bool Mouse::IsOnSpot() const
{
    constexpr float trembling = 16;
    constexpr float fingertip = 40;
    return (GetRawPosition() - m_spot).Length() <= (GetRunSettings().IsTouchScreen() ? fingertip : trembling);
}

bool Mouse::BeginPress(int button, bool second)
{
    // Remove the capture of the previous press, which may not have expired yet.
    ReleaseTouch(button);
    if (button != THE_TOUCH.front())
        return true;

    constexpr float slowest = 1;
    const bool wasTaken = m_pressTaker || m_dropsSecond;
    // If the previous press was a first click and no object took it, it had no effect. So the new press
    // doesn't count as the second of a double click.
    if (!m_mayBeDoubleClick && !wasTaken)
        ResetClickTimer();
    ++m_pressNumber;
    m_isSecondPress = second;
    m_mayBeDoubleClick = (second && wasTaken) || (m_clickTimer < slowest && IsOnSpot());
    m_spot = GetRawPosition();
    // In a row of quick clicks, measure the time from the first click. Otherwise, if the player never stopped
    // clicking, no click would count as a new one.
    if (!m_mayBeDoubleClick)
        m_clickTimer = 0;
    // Drop the second press of a possible double click if DropSecondPress was called for the first. Also drop
    // all quick clicks that follow a dropped press.
    m_isDropped = (std::exchange(m_dropsSecond, false) || m_isDropped) && m_mayBeDoubleClick;
    m_previousPressTaker = std::exchange(m_pressTaker, std::nullopt);
    m_isReservedForPreviousTaker = second && m_previousPressTaker;
    constexpr float atOnce = 0.2f;
    if (m_returnAge < atOnce) {
        DropSecondPress();
        return false;
    }
    return !m_isDropped && (!m_isReservedForPreviousTaker || GetPreviousPressTaker());
}

void Mouse::ForgetPresses()
{
    m_pressTaker.reset();
    m_dropsSecond = m_isDropped = m_mayBeDoubleClick = false;
    ResetClickTimer();
}

void Mouse::AddInputArea(const math::rect& area)
{
    m_inputAreas.push_back(area);
}

bool Mouse::IsInsideAreas(math::vector2 point) const
{
    return m_inputAreas.empty() || std::ranges::any_of(m_inputAreas, [point](const math::rect& area) {
               return area.Contains(point);
           });
}

bool Mouse::IsModelInInputArea(Model& model) const
{
    return m_inputAreas.empty() || IsInsideAreas(model.GetWorldRect().GetCenter());
}

void Mouse::AddRecognizer(Recognizer* recognizer)
{
    // Remove deleted recognizers from the end. Each level has its own recognizers, and the route finder may
    // create and delete hundreds of levels in one frame, only to query their actions.
    while (!m_recognizers.empty() && !m_recognizers.back())
        m_recognizers.pop_back();
    const auto isIt = [recognizer](const ref<Recognizer>& other) { return other.Get() == recognizer; };
    if (recognizer && std::ranges::none_of(m_recognizers, isIt))
        m_recognizers.emplace_back(recognizer);
}

void Mouse::RemoveRecognizer(Recognizer* recognizer)
{
    std::erase_if(m_recognizers,
                  [recognizer](const ref<Recognizer>& other) { return other.Get() == recognizer; });
}
