#include "adventure/actions/advItemAction.h"

#include "adventure/scene/advAdventure2.h"
#include "game/profile/Profile.h"

#include <algorithm>

namespace {
constexpr std::string_view ITEM_PREFIX = "item_";
constexpr std::string_view LOCKED_PREFIX = "lockeditem_";

bool IsLocked(const std::string& nodeName)
{
    return nodeName.find(LOCKED_PREFIX) != std::string::npos;
}

std::string GetItemOf(const std::string& nodeName)
{
    const std::string_view prefix = IsLocked(nodeName) ? LOCKED_PREFIX : ITEM_PREFIX;
    return nodeName.substr(std::min(prefix.size(), nodeName.size()));
}
} // namespace

advItemAction::advItemAction(const std::string& nodeName)
    : advActionBase(GetItemOf(nodeName), nodeName), m_locked(IsLocked(nodeName))
{
    m_cursor = CURSOR_TAKE;
}

bool advItemAction::CanExecute(const ActionParams& params)
{
    return advActionBase::CanExecute(params) &&
           (!m_locked || Profile::Instance().GetGlobalInt(GetName()) > 0);
}

bool advItemAction::IsExecuted() const
{
    return advActionBase::IsExecuted() || Profile::Instance().GetLocalInt(GetZoneName()) == STATE_ASIDE;
}

bool advItemAction::RunLogic(const ActionParams& params)
{
    const advActionParams& call = advActionParams::From(params);
    if (call.GetLevel() && call.GetZoneNode())
        call.GetLevel()->PickUpItem(call.GetZoneNode());
    return true;
}
