// Finds the action for the zone under the pointer, and runs it for clicks and drops.
#include "adventure/scene/advAdventure2.h"

#include "adventure/actions/advHintAction.h"
#include "adventure/scene/ItemDrop.h"
#include "adventure/travel/advGameManager.h"
#include "game/Cursors.h"
#include "input/Mouse.h"

#include <algorithm>

bool advAdventure2::IsInReach(const Model* zone) const
{
    return zone && (!GetOpenCloseUp() || zone->GetParent() == GetOpenCloseUp());
}

advActionBase* advAdventure2::FindActionUnderPointer(const Model* zone)
{
    const auto found = std::ranges::find_if(m_zoneActions, [&](advActionBase* action) {
        return action->Matches(zone, nullptr) && action->CanExecute(advActionParams(this));
    });
    return found != m_zoneActions.end() && IsInReach(zone) && !CloseUps::IsInClosedCloseUp(*zone) ? *found
                                                                                                  : nullptr;
}

bool advAdventure2::IsZoneVisible(Model* zone)
{
    return IsDragable(zone) || GetZoneType(zone) == ZONE_ZOOM || FindActionUnderPointer(zone);
}

bool advAdventure2::AnswersClick(Model* zone)
{
    const advActionBase* action = FindActionUnderPointer(zone);
    return action ? !IsSilentRemark(*action) : advAdventure::AnswersClick(zone);
}

bool advAdventure2::IsExitZone(Model* zone)
{
    const advActionBase* action = FindActionUnderPointer(zone);
    return action && action->IsMove() && action->GetCursor() >= CURSOR_DOWN;
}

float advAdventure2::GetTopOfExitBack() const
{
    constexpr float finger = 36;
    return GetTopOfBar(false) - finger;
}

bool advAdventure2::IsOnExitBack(math::vector2 point)
{
    // Return false during a search, because an object may be hidden there.
    return point.y >= GetTopOfExitBack() && !IsSearchRunning();
}

Model* advAdventure2::FindExitBack()
{
    Model* back = nullptr;
    for (const ref<Model>& zone : GetZones()) {
        // Take the lowest zone. Others with the same cursor, such as stairs, can lie further up in the
        // picture.
        if (!zone || zone->GetWorldRect().bottom < (back ? back->GetWorldRect().bottom : GetTopOfExitBack()))
            continue;
        const advActionBase* action = FindActionUnderPointer(zone.Get());
        if (action && action->IsMove() && action->GetCursor() == CURSOR_DOWN)
            back = zone.Get();
    }
    return back;
}

bool advAdventure2::UpdateZoneCursor(Model* zone, Model* item, bool over)
{
    if (item)
        return false;
    GameManager& manager = advGameManager::Instance();
    if (!over || GetRunningDrag())
        manager.SetCursor(CURSOR_PLAIN);
    else if (GetZoneType(zone) == ZONE_ZOOM)
        return advAdventure::UpdateZoneCursor(zone, nullptr, over);
    else if (IsDragable(zone))
        manager.SetCursor(CURSOR_TAKE);
    else if (const advActionBase* action = FindActionUnderPointer(zone))
        manager.SetCursor(action->GetCursor());
    else
        return false;
    return true;
}

bool advAdventure2::IsTappedAfterNeighbour(Model& zone)
{
    // AnswersClick(before) is false if the first tap has taken an object. The second tap then belongs to a
    // double tap on this object, and must not show a remark.
    auto* before = dynamic_cast<Model*>(Mouse::Instance().GetPreviousPressTaker());
    const advActionBase* action = FindActionUnderPointer(&zone);
    return before && before != &zone && before->GetParent() == zone.GetParent() && AnswersClick(before) &&
           action && IsRemark(*action) && !IsSilentRemark(*action);
}

bool advAdventure2::ActivateZone(Model* zone, Model* item, int touch)
{
    if (!IsInReach(zone))
        return false;
    const advActionParams params(item, zone, touch, this);
    const auto found = std::ranges::find_if(m_zoneActions, [&](advActionBase* action) {
        return action->Matches(zone, item) && action->CanExecute(params) && !IsSilentRemark(*action);
    });
    if (found == m_zoneActions.end())
        return false;

    advActionBase* action = *found;
    // Don't show the remark for the second press of a double click: the first press has shown it already, or
    // has done something that needs no remark.
    if (IsRemark(*action) && Mouse::Instance().MayBeDoubleClick() && !IsTappedAfterNeighbour(*zone))
        return true;
    // Drop the second press of a double click, which could take an exit that the item has just opened.
    if (item)
        Mouse::Instance().DropSecondPress();
    ClearHoverZone();
    ProfileLock lock;
    lock.Acquire();
    // Hide the visible remark, which may no longer be true after an important action.
    if (action->IsImportant(params))
        HideTutorialText();
    RunAction(action, params);
    return true;
}

bool advAdventure2::IsRemark(const advActionBase& action)
{
    // Check the class too, because a remark about a missing item shows the cursor of the action that needs
    // the item.
    return action.GetCursor() == CURSOR_QUESTION || dynamic_cast<const advHintAction*>(&action);
}

bool advAdventure2::IsSilentRemark(const advActionBase& action)
{
    const auto* remark = dynamic_cast<const advHintAction*>(&action);
    return remark && !remark->HasText();
}

bool advAdventure2::DropOnTargets(const std::vector<DropZone>& targets, DragRecord& drag)
{
    // Let OnDrop decide whether the item goes back. While input is locked, no zone responds, but an action
    // may still be using the item.
    if (IsInputLocked())
        return OnDrop(drag.item.Get(), nullptr);
    return ItemDrop(*this, targets, drag).Run();
}

bool advAdventure2::OnWrongItemUse(Model*, Model* item)
{
    EndDrag(item);
    return true;
}

void advAdventure2::CancelAllDrags(bool goBack, bool noAnimation)
{
    for (const DragRecord& drag : GetDrags()) {
        if (!drag.IsRunning())
            continue;
        if (!IsInUse(drag.item.Get()) || IsClosed()) {
            EndDrag(drag.item.Get(), goBack, noAnimation);
        } else {
            // Keep the item in the player's hand, but release the pointer: the caller needs the pointer, for
            // example for a tutorial.
            Mouse::Instance().ReleaseTouch(drag.touch);
            Mouse::Instance().SetDragHeld(false);
        }
    }
}

bool advAdventure2::RemoveDragableItem(TransformNode* node)
{
    RemoveZone(node);
    return advAdventure::RemoveDragableItem(node);
}

bool advAdventure2::RemoveDragableItemByName(const std::string& name)
{
    const std::vector<ref<TransformNode>>& items = GetDragableItems();
    const auto found = std::find_if(items.rbegin(), items.rend(), [&](const ref<TransformNode>& item) {
        return item && item->GetName() == name;
    });
    return found != items.rend() && RemoveDragableItem(found->Get());
}
