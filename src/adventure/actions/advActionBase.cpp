#include "adventure/actions/advActionBase.h"

#include "adventure/map/Route.h"
#include "adventure/scene/Exit.h"
#include "adventure/scene/advAdventure2.h"
#include "adventure/travel/advGameManager.h"
#include "game/InputHold.h"
#include "game/profile/Profile.h"
#include "game/profile/ProfileLock.h"
#include "game/profile/TemporaryScope.h"

#include <utility>

namespace {
// Returns whether the player can still do something at the zone without an item. Remarks don't count.
bool HasActionWithoutItem(const advActionParams& call)
{
    const Model* zone = call.GetZoneNode();
    const advActionBase* action =
        zone && call.GetLevel() ? call.GetLevel()->FindActionUnderPointer(zone) : nullptr;
    return action && !advAdventure2::IsRemark(*action);
}

// Decides what happens to an item after its use. If the current scene has another use for the item, it stays
// in the player's hand. Otherwise, the item returns to the bar, or is removed if no place needs it any more.
//
// If `tooEarly` is set, the zone has refused the item, because the player must do something else there first.
// Such an item never stays in the player's hand: the zone would only refuse it again.
void SettleUsedItem(const std::string& name, Model* item, bool tooEarly)
{
    auto* current = dynamic_cast<advAdventure*>(GameManager::CurrentLevel());
    const advAdventure* main = current ? advGameManager::Instance().GetTopAdventure() : nullptr;
    if (!main || !item)
        return;
    if (!tooEarly &&
        CountActionsNeedingItem(current->GetChapter(), current->GetLevelName(), name, NoCloseUps) > 0)
        return;
    const bool needed = CountActionsNeedingItem(main->GetChapter(), main->GetLevelName(), name, 0) > 0;
    current->EndDrag(item, needed, false, !needed);
}

void EndUse(Model* item)
{
    if (item && advAdventure::IsInUse(item))
        advAdventure::SetInUse(item, false);
}
} // namespace

// The parameters and locks of an action that waits. They are kept until the logic part has run.
struct advActionBase::Wait {
    explicit Wait(const ActionParams& given)
        : params(given.Clone()), input(advActionParams::From(given).GetLevel())
    {
        lock.Acquire();
    }

    std::unique_ptr<ActionParams> params;
    InputHold input;
    ProfileLock lock;
};

advActionBase::advActionBase(std::string name, std::string zoneName, std::string itemName)
    : Action(std::move(name)), m_zoneName(std::move(zoneName)), m_itemName(std::move(itemName)),
      m_executedKey(GetName() + "_executed")
{
}

advActionBase::~advActionBase() = default;

// --- Properties ---

int advActionBase::GetKind() const
{
    if (const std::optional<Exit> exit = Exit::Find(m_zoneName); exit && exit->kind == Exit::Minigame)
        return KIND_MINIGAME;
    return m_zoom ? KIND_CLOSE_UP : KIND_PLAIN;
}

std::string advActionBase::GetTarget() const
{
    const std::optional<Exit> exit = Exit::Find(m_zoneName);
    return std::string(exit ? exit->target : "");
}

void advActionBase::SetCursor(int cursor)
{
    m_cursor = cursor;
    if (m_companion)
        m_companion->SetCursor(cursor);
}

void advActionBase::AddCompanion(advAdventure2& level, std::unique_ptr<advActionBase> companion)
{
    advActionBase* added = level.AddZoneAction(std::move(companion));
    // m_companion must belong to the scene that the player sees. A scene without a panel was only created to
    // query its actions, so its companion must not replace the stored one.
    if (level.GetGamePanel() || !m_companion)
        m_companion = added;
}

bool advActionBase::IsImportant(const ActionParams& params)
{
    const int importance = GetImportanceOverride(params);
    if (importance == IMPORTANT || importance == NOT_IMPORTANT)
        return importance == IMPORTANT;
    return m_important && (m_alwaysImportant || !IsExecuted());
}

// --- Running ---

bool advActionBase::Matches(const Model* zone, const Model* item) const
{
    if (!zone || zone->GetName() != m_zoneName)
        return false;
    // The player can enter a close-up with any item in hand.
    if (IsMove() && m_zoom)
        return true;
    return item ? item->GetName() == m_itemName : m_itemName.empty();
}

bool advActionBase::CanExecute(const ActionParams&)
{
    return !m_once || !IsExecuted();
}

bool advActionBase::Do(const ActionParams& params)
{
    Stop();
    return Execute(params);
}

void advActionBase::Resume()
{
    if (m_wait)
        Execute(*m_wait->params);
}

bool advActionBase::Execute(const ActionParams& params)
{
    if (IsWaiting())
        return Complete(params);

    const advAdventure2* level = advActionParams::From(params).GetLevel();
    LogStart(params);
    m_scope = level ? level->GetScope() : Profile::Instance().GetLocalScope();
    RunVisual(params);
    if (!IsWaiting())
        return Complete(params);

    if (level && level->IsClosed())
        Stop();
    else
        m_wait = std::make_unique<Wait>(params);
    return false;
}

void advActionBase::LogStart(const ActionParams& params)
{
    const advAdventure2* level = advActionParams::From(params).GetLevel();
    Log("AdvAction ;%s;%s;%s;%s;%s", GetName().c_str(), IsImportant(params) ? "Important" : "not important",
        IsMove() ? "Move" : "Action", level ? level->GetChapter().c_str() : "",
        level ? level->GetLevelName().c_str() : "");
}

bool advActionBase::Complete(const ActionParams& params)
{
    // Clear m_wait before the logic part runs. If the logic part closes the scene, the scene must not stop
    // this run.
    const std::unique_ptr<Wait> wait = std::move(m_wait);
    SetWaiting(false);
    const advActionParams& call = advActionParams::From(params);
    const std::string scope = m_scope;

    bool result = false;
    {
        const TemporaryScope temporaryScope(scope);
        result = RunLogic(params);
    }
    {
        // Select the scope again. If the logic part has opened another level, that level has selected its own
        // scope.
        const TemporaryScope temporaryScope(scope);
        MarkExecuted();
    }
    GameManager::Current()->SelectCurrentScope();
    if (!m_itemName.empty())
        SettleUsedItem(m_itemName, call.GetDraggedItem(), !m_important && HasActionWithoutItem(call));
    EndUse(call.GetDraggedItem());

    if (wait) {
        wait->lock.Release();
        if (advAdventure2* level = call.GetLevel(); level && level->IsCurrent())
            level->OnActionEnd(this);
    }
    return result;
}

void advActionBase::Stop()
{
    SetWaiting(false);
    if (const std::unique_ptr<Wait> wait = std::move(m_wait))
        EndUse(advActionParams::From(*wait->params).GetDraggedItem());
}

void advActionBase::StopIfWaitingIn(const advAdventure2* level)
{
    if (m_wait && advActionParams::From(*m_wait->params).GetLevel() == level)
        Stop();
}

void advActionBase::MarkExecuted()
{
    Profile::Instance().SetLocalInt(m_executedKey, 1);
}

bool advActionBase::IsExecuted() const
{
    return Profile::Instance().GetLocalInt(m_executedKey) > 0;
}
