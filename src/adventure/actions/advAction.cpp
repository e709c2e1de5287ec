/*
 * Runs a scene action in two parts and passes its name to the scene, which supplies the effects
 * and the logic. Do makes the action the scene's running action before the visual part starts.
 * Each awaited effect raises a count and OnAwaitedEnd lowers it; at zero, Resume starts the logic
 * part. StopTracking resets this state when the logic part begins or the action stops.
 */
#include "adventure/actions/advAction.h"

#include "adventure/actions/advItemUseHintAction.h"
#include "adventure/scene/advAdventure2.h"
#include "anim/AnimationManager.h"
#include "script/ScriptClock.h"

#include <algorithm>

advAction::advAction(const std::string& name, const std::string& zoneName, bool once, bool important)
    : advAction(name, zoneName, std::string(), once, important, CURSOR_TAKE)
{
}

advAction::advAction(const std::string& name, const std::string& zoneName, const std::string& itemName,
                     advAdventure2& level, bool once, bool important, const HintText& withoutItem)
    : advAction(name, zoneName, itemName, once, important, CURSOR_USE)
{
    AddCompanion(level, std::make_unique<advItemUseHintAction>(name + "_Hint", *this, withoutItem));
}

advAction::advAction(const std::string& name, const std::string& zoneName, const std::string& itemName,
                     advAdventure2& level, const HintText& withoutItem)
    : advAction(name, zoneName, itemName, level, true, true, withoutItem)
{
}

advAction::advAction(const std::string& name, const std::string& zoneName, const std::string& itemName,
                     bool once, bool important, int cursor)
    : advActionBase(name, zoneName, itemName)
{
    m_once = once;
    m_important = important;
    m_cursor = cursor;
    m_autoRun = true;
}

// --- Calls to the scene ---

int advAction::GetImportanceOverride(const ActionParams& params)
{
    const advActionParams& call = advActionParams::From(params);
    return call.GetLevel() ? call.GetLevel()->GetActionImportance(GetName(), call) : IMPORTANCE_OWN;
}

bool advAction::CanExecute(const ActionParams& params)
{
    advAdventure2* level = advActionParams::From(params).GetLevel();
    return level && advActionBase::CanExecute(params) && level->IsActionAvailable(GetName());
}

bool advAction::RunVisual(const ActionParams& params)
{
    if (const advActionParams& call = advActionParams::From(params); call.GetLevel())
        call.GetLevel()->PlayActionVisual(GetName(), call);
    return true;
}

bool advAction::RunLogic(const ActionParams& params)
{
    // Tracking ends first, so that effects started by ExecuteAction can't make the action wait
    // again: AwaitEffect does nothing while m_tracked is null.
    StopTracking();
    if (const advActionParams& call = advActionParams::From(params); call.GetLevel())
        call.GetLevel()->ExecuteAction(GetName(), call);
    return true;
}

// --- Running ---

bool advAction::Do(const ActionParams& params)
{
    Stop();
    advAdventure2* level = advActionParams::From(params).GetLevel();
    // This action may start during the visual part of another action, or while another action waits. If this
    // action ends at once, the other one becomes the running action again.
    advAction* const interrupted = level ? level->GetRunningAction() : nullptr;
    // Must be set before Execute, because the visual part may lead to AwaitEffect or AwaitTimer,
    // which need it.
    m_tracked = level;
    if (level)
        level->SetRunningAction(this);

    const bool result = Execute(params);
    if (!IsWaiting())
        StopTracking();
    // The interrupted action's m_tracked is null if that action has stopped tracking meanwhile or
    // the scene is gone. Checking it first means that `level` is used only while the scene exists.
    if (interrupted && interrupted->m_tracked && !level->GetRunningAction())
        level->SetRunningAction(interrupted);
    return result;
}

void advAction::Stop()
{
    StopTracking();
    advActionBase::Stop();
}

void advAction::StopTracking()
{
    if (m_tracked && m_tracked->GetRunningAction() == this)
        m_tracked->SetRunningAction(nullptr);
    m_tracked.Reset();
    // The callbacks of earlier effects hold the old number: one made while m_run was 4 does
    // nothing once it is 5.
    ++m_run;
    m_pendingCount = 0;
    m_awaitedTimers.clear();
}

// --- Called by the scene for its running action ---

void advAction::AwaitEffect(TransformNode* panel)
{
    const auto onEnd = [action = ref<advAction>(this), run = m_run] {
        if (action && action->m_run == run)
            action->OnAwaitedEnd();
    };
    if (m_tracked && ScriptClock::AfterAnimator(AnimationManager::Instance().FindAnimator(panel), onEnd)) {
        ++m_pendingCount;
        SetWaiting(true);
    }
}

void advAction::AwaitTimer(const std::string& name)
{
    if (m_tracked)
        m_awaitedTimers.push_back(name);
}

void advAction::OnTimer(const std::string& name)
{
    if (const auto found = std::ranges::find(m_awaitedTimers, name); found != m_awaitedTimers.end()) {
        // Erase before calling OnAwaitedEnd, which may resume the action and so clear this list.
        // Only one entry is removed, so a name registered twice needs two calls.
        m_awaitedTimers.erase(found);
        OnAwaitedEnd();
    }
}

void advAction::OnAwaitedEnd()
{
    // With two panels awaited, the first end leaves 1 and the second reaches 0, which runs the
    // logic part.
    if (--m_pendingCount == 0)
        Resume();
}
