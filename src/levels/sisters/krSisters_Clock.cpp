#include "audio/SoundManager.h"
#include "core/math/Scalar.h"
#include "game/GameCreator.h"
#include "game/profile/Profile.h"
#include "input/Mouse.h"
#include "levels/krStepLock.h"
#include "minigames/BoardNodes.h"

#include <cmath>

namespace {
constexpr char CLOCK[] = "Sisters_clock_top_zoom";
constexpr char TIME[] = "clock_time";
constexpr int HOUR = 60;
constexpr int HALF_DAY = 12 * HOUR;
constexpr int FIRST_TIME = 3 * HOUR;
constexpr int OPENING_TIME = 4 * HOUR + 5;
// The time at which the player woke up at the beginning of the story. They may well try this time, so there
// is a special remark for it.
constexpr int CHILDS_TIME = 3 * HOUR + 10;

// Returns the clock's time in minutes.
int ReadTime()
{
    const Profile& profile = Profile::Instance();
    if (profile.GetLocalInt("SetClock_executed", CLOCK) > 0)
        return OPENING_TIME;
    const int time = profile.GetLocalInt(TIME, CLOCK);
    return time >= 0 ? time : FIRST_TIME;
}

void ShowTime(const krAdventure& scene, float minutes)
{
    const auto turn = [&](const char* hand, float degrees) {
        if (Model* node = scene.FindObject(hand))
            node->SetRotation(DegToRad(std::fmod(degrees, 360.0f)));
    };
    turn("bg_clock_hours", minutes / HALF_DAY * 360);
    turn("bg_clock_minutes", minutes / HOUR * 360);
}

// A close-up of Grandfather's clock. Once the clock has both hands, the player can turn the minute hand,
// which moves the hour hand, too. At the right time, the clock strikes. The data defines what happens then.
class krSisters_Clock : public krStepLock
{
public:
    krSisters_Clock() : krStepLock(DIAL) {}

    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        krStepLock::Init(level, chapter, previousLevel, previousChapter);
        m_shown = m_wanted = static_cast<float>(ReadTime());
        ShowTime(*this, m_shown);
        // The clock only strikes once the player has learnt the right time. If the hands already show this
        // time by chance, the clock must strike now.
        if (ReadTime() == OPENING_TIME)
            SetTimer(ANSWER, 0.6f);
    }

    // Starts to turn the minute hand on the press. On a touch screen, the click only comes when the finger is
    // lifted, which is too late to drag the hand.
    bool PressZone(Model* zone, Model* item, int touch) override
    {
        if (zone->GetName() != DIAL || !CanBeSet())
            return krStepLock::PressZone(zone, item, touch);
        m_turning = m_held = true;
        FollowPointer();
        return true;
    }

    // Starts to turn the minute hand on the click, too. If the player holds an item, the press doesn't reach
    // the dial.
    bool OnZoneClick(Model* zone, int touch) override
    {
        return PressZone(zone, nullptr, touch) || krStepLock::OnZoneClick(zone, touch);
    }

    bool Update(float time) override
    {
        if (!krStepLock::Update(time))
            return false;
        if (m_turning)
            Turn(time);
        return !IsClosed();
    }

    void OnTimer(const std::string& name) override
    {
        if (name != ANSWER || !CanBeSet())
            krStepLock::OnTimer(name);
        else if (!m_turning)
            Answer();
    }

protected:
    void OnClose() override
    {
        if (m_turning)
            SaveTime();
        krStepLock::OnClose();
    }

    bool CanBeSet() const override { return IsActionExecuted("FitHand") && !IsActionExecuted("SetClock"); }

    // Returns the next position of the minute hand on the way to the right time. This position is less than
    // half an hour away, so that the hand turns in the right direction when the player points there.
    std::optional<Step> FindNextStep() const override
    {
        constexpr int reach = 25;
        const int time = ReadTime();
        const Model* hand = FindObject("bg_clock_minutes");
        if (time == OPENING_TIME || !hand)
            return std::nullopt;
        const int way = (OPENING_TIME - time + HALF_DAY + HALF_DAY / 2) % HALF_DAY - HALF_DAY / 2;
        const float angle = DegToRad(static_cast<float>(time + std::clamp(way, -reach, reach)) / HOUR * 360);
        // A little closer to the middle of the clock than the hand's tip, so that the point lies well inside
        // the dial.
        const math::vector2 tip = math::vector2(0.0f, hand->GetLocalRect().top * 0.85f).Rotate(angle);
        return Step{FindObject(DIAL), ConvertPoint(hand->GetPosition() + tip, hand->GetParent(), nullptr)};
    }

private:
    static constexpr char DIAL[] = "zone_dial";
    static constexpr char ANSWER[] = "answer";

    // Makes the minute hand turn towards the pointer, in the shorter direction.
    void FollowPointer()
    {
        constexpr float deaf = 12;
        const Model* hand = FindObject("bg_clock_minutes");
        if (!hand)
            return;
        const math::vector2 way =
            ConvertPoint(Mouse::Instance().GetPosition(), nullptr, hand->GetParent()) - hand->GetPosition();
        if (way.Length() < deaf)
            return;
        const float pointed = RadToDeg(std::atan2(way.x, -way.y)) / 360 * HOUR;
        m_wanted += std::remainder(pointed - m_wanted, static_cast<float>(HOUR));
    }

    void Turn(float time)
    {
        constexpr float speed = 2 * HOUR;
        constexpr float notch = 5;
        constexpr float tick = 15;
        m_held = m_held && Mouse::Instance().IsDown(0);
        if (m_held)
            FollowPointer();
        else
            m_wanted = notch * std::round(m_wanted / notch);

        const float before = m_shown;
        m_shown += std::clamp(m_wanted - m_shown, -speed * time, speed * time);
        ShowTime(*this, m_shown);
        if (std::floor(before / tick) != std::floor(m_shown / tick))
            PlaySoundEffect("Sisters_Bed_Lock_Turn");
        if (!m_held && m_shown == m_wanted)
            Rest();
    }

    void Rest()
    {
        m_turning = false;
        SaveTime();
        ShowNextStep();
        // Wait a moment before the clock responds, because the player may go on turning the hand.
        SetTimer(ANSWER, 0.6f);
    }

    void Answer()
    {
        const int time = ReadTime();
        if (time == OPENING_TIME)
            krStepLock::ActivateZone(FindObject(DIAL), nullptr, 0);
        // While a hint leads the player to the right time, don't comment on wrong times.
        else if (!IsHintActive())
            ShowTutorialText(time == CHILDS_TIME ? "$ID_HINT_SISTERS_CLOCK_MY_HOUR"
                                                 : "$ID_HINT_SISTERS_CLOCK_WRONG");
    }

    void SaveTime() const
    {
        const int time = static_cast<int>(std::round(m_wanted)) % HALF_DAY;
        Profile::Instance().SetLocalInt(TIME, (time + HALF_DAY) % HALF_DAY, GetScope());
    }

    bool m_turning = false;
    // True while the player holds the mouse button or finger down. After the release, the minute hand may
    // still be moving, so m_turning stays true for longer.
    bool m_held = false;
    // The time that the hands show, and the time to which they turn. In minutes, which can be below 0 or
    // above twelve hours.
    float m_shown = 0;
    float m_wanted = 0;
};

class krSisters_LivingRoom : public krAdventure
{
public:
    void RunAutoActions() override
    {
        krAdventure::RunAutoActions();
        ShowTime(*this, static_cast<float>(ReadTime()));
    }
};

const RegisterLevel<krSisters_Clock> clock("clock_top_zoom", "Sisters");
const RegisterLevel<krSisters_LivingRoom> livingRoom("living_room", "Sisters");
} // namespace
