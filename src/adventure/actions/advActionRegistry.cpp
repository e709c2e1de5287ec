#include "adventure/actions/advActionRegistry.h"

#include "core/Log.h"

#include <algorithm>

namespace {
// Returns whether two actions of the same name use the same item on different zones. Such actions are
// alternatives for one step of the story, so it is right that both count as executed when one of them has
// run.
bool AreAlternatives(const advActionBase& one, const advActionBase& other)
{
    return !one.GetItemName().empty() && one.GetItemName() == other.GetItemName() &&
           one.GetZoneName() != other.GetZoneName();
}
} // namespace

void advActionRegistry::AddAction(const std::string& panelName, std::unique_ptr<advActionBase> action,
                                  std::string place)
{
    Actions& actions = m_actions[panelName];
    const std::string& name = action->GetName();
    const auto same = std::ranges::find_if(actions, [&](const Entry& entry) {
        return entry.action->GetName() == name && !AreAlternatives(*entry.action, *action);
    });
    if (same != actions.end() && !name.empty())
        Log("%s: %s already has an action \"%s\" (%s): once one of them has run, both count as executed",
            place.c_str(), panelName.c_str(), name.c_str(), same->place.c_str());
    actions.push_back({std::move(action), std::move(place)});
}

const advActionRegistry::Actions& advActionRegistry::GetActions(std::string_view panelName) const
{
    static const Actions none;
    const auto found = m_actions.find(panelName);
    return found == m_actions.end() ? none : found->second;
}
