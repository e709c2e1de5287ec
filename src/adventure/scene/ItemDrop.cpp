/*
 * Decides which zone responds to a dropped item. The constructor sorts the targets into three
 * groups by closeness, and Run goes through these groups twice: first for a zone that accepts the
 * item, then for one that answers in another way. So a distant zone that accepts the item wins
 * over a close one that only has a remark. The targets are sorted just once, so an object of this
 * class serves a single drop.
 */
#include "adventure/scene/ItemDrop.h"

#include "adventure/scene/advAdventure2.h"
#include "game/Cursors.h"

#include <algorithm>

ItemDrop::ItemDrop(advAdventure2& scene, const std::vector<DropZone>& targets, DragRecord& drag)
    : m_scene(scene), m_drag(drag), m_item(drag.item->AsModel())
{
    for (const DropZone& target : targets)
        Sort(target);
}

void ItemDrop::Sort(const DropZone& target)
{
    Model* zone = target.zone.Get();
    if (!m_scene.IsInReach(zone) || CloseUps::IsInClosedCloseUp(*zone))
        return;
    const advActionParams params(m_item.Get(), zone, m_drag.touch, &m_scene);
    const std::vector<advActionBase*>& actions = m_scene.GetZoneActions();
    // An action that needs no item and isn't a move doesn't count here. Its zone goes into `all`
    // alone, where it can still give a remark.
    const auto found = std::ranges::find_if(actions, [&](advActionBase* action) {
        return action->GetZoneName() == zone->GetName() &&
               (action->IsMove() || !action->GetItemName().empty()) && action->CanExecute(params);
    });
    Group& group = m_groups[target.inside ? 0 : zone->Intersects(*m_item.Get()) ? 1 : 2];
    group.all.push_back(target);
    if (found != actions.end())
        ((*found)->IsMove() ? group.exits : group.uses).push_back(target);
}

bool ItemDrop::Run()
{
    // First, try to use the item on each zone, even if the item only touches the zone. If no zone accepts the
    // item, let a zone respond in another way.
    return Any(&ItemDrop::Use) || Any(&ItemDrop::Answer);
}

bool ItemDrop::Any(bool (ItemDrop::*step)(const Group&))
{
    return std::ranges::any_of(m_groups, [&](const Group& group) { return (this->*step)(group); });
}

bool ItemDrop::Use(const Group& group)
{
    // The qualified name calls the base class's version, even if advAdventure2 overrides it.
    return m_scene.GameLevel::DropOnTargets(group.uses, m_drag);
}

bool ItemDrop::Answer(const Group& group)
{
    const auto any = [this](const std::vector<DropZone>& targets, bool (ItemDrop::*answer)(const DropZone&)) {
        return std::ranges::any_of(targets, [&](const DropZone& target) { return (this->*answer)(target); });
    };
    // Tries all kinds of answer on one group before the next group has its turn. An exit under the
    // hold point thus comes before the too early remark of a zone that the item only touches.
    return any(group.all, &ItemDrop::ShowTooEarlyRemark) ||
           m_scene.GameLevel::DropOnTargets(group.exits, m_drag) ||
           any(group.exits, &ItemDrop::OpenPuzzleOrCloseUp) || any(group.uses, &ItemDrop::Refuse) ||
           any(group.all, &ItemDrop::Remark);
}

bool ItemDrop::ShowTooEarlyRemark(const DropZone& target)
{
    return std::ranges::any_of(m_scene.GetZoneActions(),
                               [&](const advActionBase* action) {
                                   return action->Matches(target.zone.Get(), m_item.Get()) &&
                                          !action->IsMove() && !action->IsExecuted();
                               }) &&
           Remark(target);
}

bool ItemDrop::OpenPuzzleOrCloseUp(const DropZone& exit)
{
    const advActionBase* action = m_scene.FindActionUnderPointer(exit.zone.Get());
    return action &&
           (action->GetKind() == advActionBase::KIND_MINIGAME || action->GetCursor() == CURSOR_ZOOM) &&
           Activate(*exit.zone.Get());
}

bool ItemDrop::Refuse(const DropZone& use)
{
    return m_scene.OnWrongItemUse(use.zone.Get(), m_item.Get());
}

bool ItemDrop::Remark(const DropZone& target)
{
    const advActionBase* action = m_scene.FindActionUnderPointer(target.zone.Get());
    // Activate comes last because it has an effect. The drag ends only after it succeeds, so that
    // after a failure the next zone can still be tried with the item.
    if (!action || !advAdventure2::IsRemark(*action) || advAdventure2::IsSilentRemark(*action) ||
        !Activate(*target.zone.Get()))
        return false;
    m_scene.EndDrag(m_item.Get());
    return true;
}

bool ItemDrop::Activate(Model& zone)
{
    return m_scene.OfferPress(zone, [&] { return m_scene.ActivateZone(&zone, nullptr, m_drag.touch); });
}
