#include "levels/krDialLock.h"

#include "adventure/actions/advAction.h"
#include "audio/SoundManager.h"
#include "core/math/Random.h"
#include "game/CheatNames.h"
#include "game/Cursors.h"
#include "game/profile/Profile.h"
#include "scene/sprites/Sprite.h"
#include "shell/story/krGameManager.h"
#include "ui/PanelManager.h"

#include <algorithm>

namespace {
constexpr char OPEN_LOCK[] = "AIAction_OpenLock";
constexpr char DIAL_ZONES[] = "zone_button*";
constexpr char SCRAMBLED[] = "lock_code_generated";
constexpr float TURN_TIME = 0.15f;

bool IsDial(const std::string& name)
{
    return name.find("zone_button") != std::string::npos;
}

// Returns the value of the dial's decimal place in the code: 1, 10, 100 and so on.
long long GetPlaceValue(const Model* zone)
{
    // The code is an int, which has at most ten digits.
    constexpr int highestPlace = 9;
    long long value = 1;
    for (int place = std::min(zone->GetAttributeInt("bit"), highestPlace); place > 0; --place)
        value *= 10;
    return value;
}
} // namespace

krDialLock::krDialLock(const Lock& lock) : krStepLock(OPEN_LOCK), m_lock(lock) {}

// --- Opening ---

void krDialLock::Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
                      const std::string& previousChapter)
{
    krStepLock::Init(level, chapter, previousLevel, previousChapter);
    if (Profile::Instance().GetLocalInt(SCRAMBLED, GetScope()) <= 0)
        Scramble();
    ShowAllDials();
    if (krGameManager::Instance().IsCheatActive(CHEAT_DEBUG))
        SetCodeFound();
}

void krDialLock::Scramble()
{
    Profile::Instance().SetLocalInt(SCRAMBLED, 1, GetScope());
    // The generator has no seed, so the dials start in the same positions for every player. With four dials,
    // these are 3, 1, 1 and 6. The data must define another code. Otherwise, the dials would show the code
    // from the start.
    math::Random random;
    for (const Model* zone : GetDialZones())
        SetPosition(zone->GetName(), random.NextInt(1, 9) % (m_lock.lastPosition + 1));
}

// --- Actions ---

void krDialLock::CreateActions()
{
    for (const auto& zone : PanelManager::Instance().FindControlDescriptors(m_lock.panel, DIAL_ZONES)) {
        advAction* turn = AddZoneAction(CreateAction(zone->name, zone->name, false, false));
        turn->SetCursor(CURSOR_TAKE);
        turn->SetKindOverride(advActionBase::HIGHLIGHT_NAVIGATION);
    }
    // This action runs when the code is right, and in automatic play. The player can't click it: its node
    // isn't a click zone, and only gives hints a target.
    AddZoneAction(CreateAction(OPEN_LOCK, OPEN_LOCK, true, true));
    AddZoneAction(CreateHintAction("HintLock", m_lock.hintZone, m_lock.codeMissingText));
}

bool krDialLock::IsActionAvailable(const std::string& name)
{
    if (name == OPEN_LOCK)
        return IsCodeKnown() && HasAllDials();
    if (IsDial(name))
        return (m_lock.takesGuesses || IsCodeKnown()) && HasAllDials() && !IsUnlocked();
    if (name == "HintLock")
        return !IsCodeKnown() && !IsUnlocked();
    return krStepLock::IsActionAvailable(name);
}

bool krDialLock::PlayActionVisual(const std::string& name, const advActionParams& params)
{
    if (name == OPEN_LOCK) {
        ShowOpening();
    } else if (IsDial(name)) {
        if (Model* dial = FindDial(name); dial && m_lock.turningPosition >= 0)
            ShowDialPosition(dial, m_lock.turningPosition);
        SetTimer(name, TURN_TIME);
        PlaySoundEffect(m_lock.sound);
    } else {
        return krStepLock::PlayActionVisual(name, params);
    }
    return true;
}

bool krDialLock::ExecuteAction(const std::string& name, const advActionParams& params)
{
    if (name == OPEN_LOCK) {
        SetUnlocked();
        ShowNextStep();
        // If automatic play opens the lock, the dials haven't been turned. So set them to the code.
        if (!IsCodeRight()) {
            for (const Model* zone : GetDialZones())
                SetPosition(zone->GetName(), GetRightPosition(zone));
        }
        // The dial that the player has clicked is still turning, and OnOpened may close the scene. So show
        // the final positions now.
        ShowAllDials();
        OnOpened();
    } else if (IsDial(name)) {
        const int position = GetPosition(name);
        SetPosition(name, position < m_lock.lastPosition ? position + 1 : m_lock.firstPosition);
        if (Model* zone = FindObject(name); IsHintActive() && GetPosition(name) == GetRightPosition(zone))
            HoldDial(zone);
        if (IsCodeRight())
            RunActionByName(OPEN_LOCK, advActionParams(this));
        else
            ShowNextStep();
    } else {
        return krStepLock::ExecuteAction(name, params);
    }
    return true;
}

void krDialLock::OnOpened()
{
    krGameManager::Instance().CloseZoomLevel(this);
}

bool krDialLock::ActivateZone(Model* zone, Model* item, int touch)
{
    if (item || !zone || zone != m_heldDial.Get() || GetLevelTime() > m_heldUntil)
        return krStepLock::ActivateZone(zone, item, touch);
    HoldDial(zone);
    return true;
}

void krDialLock::HoldDial(Model* zone)
{
    constexpr float pause = 1;
    m_heldDial = zone;
    m_heldUntil = GetLevelTime() + pause;
}

ref_object& krDialLock::GetPressTaker(Model& zone)
{
    if (IsDial(zone.GetName()))
        return *this;
    return krStepLock::GetPressTaker(zone);
}

void krDialLock::OnTimer(const std::string& name)
{
    if (const Model* zone = IsDial(name) ? FindObject(name) : nullptr)
        ShowDial(zone);
    else
        krStepLock::OnTimer(name);
}

// --- What the player has done ---

bool krDialLock::IsCodeFound() const
{
    return Profile::Instance().GetChapterInt(m_lock.codeFound, GetChapter()) > 0;
}

void krDialLock::SetCodeFound()
{
    Profile::Instance().SetChapterInt(m_lock.codeFound, 1, GetChapter());
}

bool krDialLock::IsUnlocked() const
{
    return Profile::Instance().GetChapterInt(m_lock.unlocked, GetChapter()) > 0;
}

void krDialLock::SetUnlocked()
{
    Profile::Instance().SetChapterInt(m_lock.unlocked, 1, GetChapter());
}

bool krDialLock::IsCodeKnown() const
{
    return IsCodeFound() || krGameManager::Instance().IsCheatActive(CHEAT_ADD_ITEMS);
}

// --- The dials ---

std::vector<Model*> krDialLock::GetDialZones() const
{
    return FindObjects(DIAL_ZONES);
}

Model* krDialLock::FindDial(const std::string& zone) const
{
    return FindObject("bg_" + zone.substr(std::string_view("zone_").size()));
}

int krDialLock::GetPosition(const std::string& zone) const
{
    return Profile::Instance().GetLocalInt("lock_digit_" + zone, GetScope());
}

void krDialLock::SetPosition(const std::string& zone, int position)
{
    Profile::Instance().SetLocalInt("lock_digit_" + zone, position, GetScope());
}

bool krDialLock::IsCodeRight() const
{
    long long code = 0;
    for (const Model* zone : GetDialZones())
        code += GetPosition(zone->GetName()) * GetPlaceValue(zone);
    return code == GetGamePanel()->GetAttributeInt("controlValue");
}

int krDialLock::GetRightPosition(const Model* zone) const
{
    return static_cast<int>(GetGamePanel()->GetAttributeInt("controlValue") / GetPlaceValue(zone) % 10);
}

Model* krDialLock::FindWrongDial() const
{
    std::vector<Model*> zones = GetDialZones();
    std::ranges::sort(zones, {}, &Model::GetName);
    const auto wrong = std::ranges::find_if(
        zones, [this](const Model* zone) { return GetPosition(zone->GetName()) != GetRightPosition(zone); });
    return wrong != zones.end() ? *wrong : nullptr;
}

bool krDialLock::CanBeSet() const
{
    return IsCodeKnown() && HasAllDials() && !IsUnlocked();
}

std::optional<krStepLock::Step> krDialLock::FindNextStep() const
{
    Model* zone = FindWrongDial();
    return zone ? std::optional<Step>({zone, FindClickPoint(*zone)}) : std::nullopt;
}

void krDialLock::ShowAllDials()
{
    for (const Model* zone : GetDialZones())
        ShowDial(zone);
}

void krDialLock::ShowDial(const Model* zone)
{
    if (Model* dial = FindDial(zone->GetName()))
        ShowDialPosition(dial, GetPosition(zone->GetName()));
}

void krDialLock::ShowDialPosition(Model* dial, int position)
{
    for (int index = 0; index < dial->GetSpriteCount(); ++index) {
        Sprite* sprite = dial->GetSprite(index);
        sprite->SetColor(sprite->GetSort() % 10 == position ? 0xFFFFFFFF : 0x00FFFFFF);
    }
}
