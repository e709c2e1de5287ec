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
    // By index: a recognizer may make further ones, and any of them may die meanwhile.
    for (std::size_t i = 0; i < m_recognizers.size(); ++i)
        if (Recognizer* recognizer = m_recognizers[i].Get();
            recognizer && (all || !recognizer->IsGestureModeOnly()))
            recognizer->Update();
    std::erase_if(m_recognizers, [](const ref<Recognizer>& recognizer) { return !recognizer; });
}

void Mouse::EndFrame()
{
    // How long the player has waited goes by the real clock: the game's is slower on a slow machine. A frame
    // that halts to open what he has clicked counts only in part, since he can't go on before it is there.
    constexpr float longestFrame = 0.3f;
    const float time = Timer::Instance().GetUnclampedRawDeltaTime();
    m_spotAge += std::min(time, longestFrame);
    // The first frames of a window that comes back may be long, and its click waits behind them.
    constexpr float longestOfReturn = 0.05f;
    m_returnAge += std::min(time, longestOfReturn);
    // A drag is no click.
    if (IsTouchActive(0) && !IsOnSpot())
        ForgetSpot();
    constexpr int longestAge = 3;
    std::erase_if(m_captures, [&](Capture& capture) {
        return !IsTouchActive(capture.touch) && ++capture.age >= longestAge;
    });

    if (GetRunSettings().IsTouchScreen())
        return;
    const math::vector2 position = GetPosition();
    m_moved = (position - m_lastPosition).LengthSquared() > 0.1f;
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
    m_isForTakerBefore = false;
}

bool Mouse::IsPressFor(const ref_object& who) const
{
    return !m_isForTakerBefore || GetTakerBefore() == &who || !IsOnSpot();
}

bool Mouse::IsOnSpot() const
{
    constexpr float trembling = 16;
    constexpr float fingertip = 40;
    return (GetRawPosition() - m_spot).Length() <= (GetRunSettings().IsTouchScreen() ? fingertip : trembling);
}

bool Mouse::BeginPress(int button, bool second)
{
    // A capture of the last press may be left.
    ReleaseTouch(button);
    if (button != THE_TOUCH.front())
        return true;

    constexpr float slowest = 1;
    const bool wasTaken = m_pressTaker || m_dropsSecond;
    // What nobody took has done nothing that a second press could undo.
    if (!m_mayBeDoubleClick && !wasTaken)
        ForgetSpot();
    ++m_pressNumber;
    m_isSecondPress = second;
    m_mayBeDoubleClick = (second && wasTaken) || (m_spotAge < slowest && IsOnSpot());
    m_spot = GetRawPosition();
    // In a row of quick clicks the time counts from the first one: whoever keeps clicking on a spot is heard
    // again after a second.
    if (!m_mayBeDoubleClick)
        m_spotAge = 0;
    // All further ones of the row are dropped too, but none of them is a click that has a second press.
    m_isDropped = (std::exchange(m_dropsSecond, false) || m_isDropped) && m_mayBeDoubleClick;
    m_takerBefore = std::exchange(m_pressTaker, std::nullopt);
    m_isForTakerBefore = second && m_takerBefore;
    constexpr float atOnce = 0.2f;
    if (m_returnAge < atOnce) {
        DropSecondPress();
        return false;
    }
    return !m_isDropped && (!m_isForTakerBefore || GetTakerBefore());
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

bool Mouse::MayTouch(Model& model) const
{
    return m_inputAreas.empty() || IsInsideAreas(model.GetWorldRect().GetCenter());
}

void Mouse::AddRecognizer(Recognizer* recognizer)
{
    // Hundreds may come and go within one frame, with levels that are only asked something.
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
