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
// When the story begins, and a good guess.
constexpr int CHILDS_TIME = 3 * HOUR + 10;

// In minutes.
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

// Grandfather's clock from near by. Once it has both hands, the long one follows the pointer, and takes the
// short one along. At its time the clock answers, as data says in the actions of the dial.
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
        // The player may have heard of the right time only after he had set it.
        if (ReadTime() == OPENING_TIME)
            SetTimer(ANSWER, 0.6f);
    }

    // The hand follows from the press on: a finger's click comes only when it is lifted.
    bool PressZone(Model* zone, Model* item, int touch) override
    {
        if (zone->GetName() != DIAL || !CanBeSet())
            return krStepLock::PressZone(zone, item, touch);
        m_turning = m_held = true;
        FollowPointer();
        return true;
    }

    // A player with an item in his hand hasn't pressed the dial yet: his first press was for the item.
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
            KeepTime();
        krStepLock::OnClose();
    }

    bool CanBeSet() const override { return IsActionExecuted("FitHand") && !IsActionExecuted("SetClock"); }

    // Where the long hand goes next: the right way round, and so far that this is its shorter way.
    std::optional<Step> FindNextStep() const override
    {
        constexpr int reach = 25;
        const int time = ReadTime();
        const Model* hand = FindObject("bg_clock_minutes");
        if (time == OPENING_TIME || !hand)
            return std::nullopt;
        const int way = (OPENING_TIME - time + HALF_DAY + HALF_DAY / 2) % HALF_DAY - HALF_DAY / 2;
        const float angle = DegToRad(static_cast<float>(time + std::clamp(way, -reach, reach)) / HOUR * 360);
        // A little below its tip, well on the dial.
        const math::vector2 tip = math::vector2(0.0f, hand->GetLocalRect().top * 0.85f).Rotate(angle);
        return Step{FindObject(DIAL), ConvertPoint(hand->GetPosition() + tip, hand->GetParent(), nullptr)};
    }

private:
    static constexpr char DIAL[] = "zone_dial";
    static constexpr char ANSWER[] = "answer";

    // The long hand goes the shorter way to where the pointer is, seen from its pivot.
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
        KeepTime();
        LeadOn();
        // Not at once: a player who only takes a new grip of the hand hears nothing.
        SetTimer(ANSWER, 0.6f);
    }

    void Answer()
    {
        const int time = ReadTime();
        if (time == OPENING_TIME)
            krStepLock::ActivateZone(FindObject(DIAL), nullptr, 0);
        // On the way to which a hint leads him, it has nothing to say.
        else if (!IsLed())
            ShowTutorialText(time == CHILDS_TIME ? "$ID_HINT_SISTERS_CLOCK_MY_HOUR"
                                                 : "$ID_HINT_SISTERS_CLOCK_WRONG");
    }

    void KeepTime() const
    {
        const int time = static_cast<int>(std::round(m_wanted)) % HALF_DAY;
        Profile::Instance().SetLocalInt(TIME, (time + HALF_DAY) % HALF_DAY, GetScope());
    }

    bool m_turning = false;
    // The press that began the turning still holds the hand. It may end before the hand has come to the
    // pointer.
    bool m_held = false;
    // Minutes, which may run on over twelve hours.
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
