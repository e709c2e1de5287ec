/*
 * Plays a scene without a player, with at most one new target in each call of Step. Optional
 * actions come first, and when none is left, the route supplies the next target. Play turns the
 * target into a direct action, a click on a zone, or a click with an item in hand. A failed target
 * is remembered so that its messages aren't logged again, and the time spent on failures adds up
 * until a step succeeds or the scene is told of a deadlock.
 */
#include "adventure/scene/AutoPlayer.h"

#include "adventure/actions/advItemUseHintAction.h"
#include "adventure/inventory/advInventory.h"
#include "adventure/map/Route.h"
#include "adventure/scene/advAdventure2.h"
#include "core/Timer.h"
#include "ui/PanelManager.h"

#include <algorithm>

namespace {
constexpr float DEADLOCK_TIME = 30;

// The optional action that was chosen most recently. If the same action is chosen again, the click on its
// zone has had no effect. The action is then run directly.
ref<advActionBase> lastSideAction;

// Returns the remark that the player gets for trying the action without its item.
std::string GetTaskText(const advActionBase& use, const std::vector<advActionBase*>& actions)
{
    for (const advActionBase* action : actions) {
        const auto* companion = dynamic_cast<const advItemUseHintAction*>(action);
        if (!companion || companion->GetParent() != &use || !companion->HasText())
            continue;
        const HintText& text = companion->GetText();
        // Drops the first character of the id. If there are several texts, the first one is used:
        // "#KEY" with a count of 3 gives "KEY_0", and with a count of 1 "KEY".
        const std::string key = text.id.substr(1) + (text.count > 1 ? "_0" : "");
        PanelManager& texts = PanelManager::Instance();
        return texts.HasText(key) ? WideToNarrow(texts.GetText(key)) : "";
    }
    return {};
}
} // namespace

void AutoPlayer::Step()
{
    advActionBase* sideAction = ChooseSideAction();
    // Test this after the choice, because ChooseSideAction can run an action, and the scene may
    // not be ready for another one afterwards.
    if (!IsFree())
        return;
    Target target;
    if (sideAction)
        target = {sideAction->GetZoneName(), sideAction->GetItemName()};
    // `isMove` is ignored, because an exit is clicked like any other zone.
    if (bool isMove = true; target.zone.empty())
        FindNextAction(m_scene.GetChapter(), m_scene.GetLevelName(), target.zone, target.item, isMove);

    // Nothing is left to do from here, so the close-up is left. A running search is not closed,
    // and counts as idle time instead.
    if (target.zone.empty() && m_scene.IsOverlay() && !m_scene.IsSearchRunning()) {
        Log("AutoPlay: Close Zoom");
        m_scene.Close(false);
    } else if (target.zone.empty() || !Play(target, sideAction)) {
        // Set this only after Play, which compares the new target with the previous failure.
        m_failed = target;
        Idle();
        return;
    }
    m_failed = {};
    m_idleTime = 0;
}

bool AutoPlayer::IsFree() const
{
    return m_scene.IsCurrent() && m_scene.CanAutoPlay();
}

advActionBase* AutoPlayer::ChooseSideAction()
{
    const advActionParams params(&m_scene);
    for (advActionBase* action : m_scene.GetAllActions()) {
        // Important actions and moves are left to FindNextAction. This function only picks up what
        // the route doesn't count.
        if (action->IsImportant(params) || action->IsMove() || action->IsExecuted() ||
            !action->CanExecute(params))
            continue;
        if (action == lastSideAction.Get()) {
            m_scene.OnAutoPlayRepeat(action);
            action->Do(params);
            // The action may have changed the state of the scene. The result is then null, and
            // Step stops at its own test.
            if (!IsFree())
                break;
            // The repeated action has been run, so look for another one in the same step.
            continue;
        }
        const std::string& item = action->GetItemName();
        // An action whose item isn't in the inventory is passed over for now, and can be chosen in
        // a later step.
        if (!advAdventure2::IsSilentRemark(*action) &&
            (item.empty() || advInventory::Instance().FindItemObject(item))) {
            lastSideAction = action;
            return action;
        }
    }
    return nullptr;
}

bool AutoPlayer::Play(const Target& target, advActionBase* sideAction)
{
    const bool isNew = target != m_failed;
    if (isNew)
        Log("AutoPlay: Zone: %s, Item: %s", target.zone.c_str(), target.item.c_str());
    // The target can name an action instead of a zone. Such an action is run directly, without a
    // click.
    if (NamesAction(target.zone)) {
        advActionBase* action = m_scene.FindAction(target.zone);
        if (action)
            action->Do(advActionParams(&m_scene));
        return action != nullptr;
    }

    Model* zone = m_scene.FindObject(target.zone);
    if (!zone) {
        if (isNew)
            Log("ERROR! There is no zone for action (ActionName: %s; ZoneName: %s; Location: %s; Chapter: "
                "%s)",
                sideAction ? sideAction->GetName().c_str() : "Unknown", target.zone.c_str(),
                m_scene.GetLevelName().c_str(), m_scene.GetChapter().c_str());
        // Without a zone, the action can't be clicked. Marking it as executed makes
        // ChooseSideAction pass it over, so that the other actions get their turn.
        if (sideAction)
            sideAction->MarkExecuted();
        return false;
    }
    if (target.item.empty())
        return m_scene.ActivateZone(zone, nullptr, 0);
    if (isNew)
        LogTask(target);
    Model* item = TakeItem(target.item);
    return item && m_scene.ActivateZone(zone, item, 0);
}

void AutoPlayer::LogTask(const Target& target) const
{
    const std::vector<advActionBase*> actions = m_scene.GetAllActions();
    const auto use = std::ranges::find_if(actions, [&](advActionBase* action) {
        // Several actions can share a zone and an item, so take one that is possible now.
        return action->GetZoneName() == target.zone && action->GetItemName() == target.item &&
               action->CanExecute(advActionParams(&m_scene));
    });
    if (use == actions.end())
        return;
    const char* chapter = m_scene.GetChapter().c_str();
    const char* level = m_scene.GetLevelName().c_str();
    const char* name = (*use)->GetName().c_str();
    // Line breaks in the remark become spaces, so that the entry stays on one line with its fields
    // separated by semicolons.
    Log(";__ItemAction__;%s;%s;%s;ID_TASK_%s_%s_%s;%s", chapter, level, name, chapter, level, name,
        ReplaceAll(GetTaskText(**use, actions), "\n", " ").c_str());
}

// Returns the item once it is being dragged, or null if it isn't in the inventory or the drag
// can't start. An item that is already held is used as it is, and a different one is put down
// first.
Model* AutoPlayer::TakeItem(const std::string& name)
{
    if (TransformNode* held = m_scene.GetDraggedNode()) {
        if (held->GetName() == name)
            return held->AsModel();
        m_scene.EndDrag(held);
    }
    advInventoryItem* object = advInventory::Instance().FindItemObject(name);
    return object && m_scene.TryStartDrag(object, 0, false) ? object : nullptr;
}

void AutoPlayer::Idle()
{
    // Only failed steps add time. A step that ends early because the scene isn't free neither adds
    // to the sum nor resets it.
    m_idleTime += Timer::Instance().GetDeltaTime();
    if (m_idleTime > DEADLOCK_TIME && !m_scene.IsClosed())
        m_scene.OnAutoPlayDeadlock();
}
