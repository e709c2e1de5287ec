#include "adventure/actions/advActionRegistry.h"

void advActionRegistry::AddAction(const std::string& panelName, std::unique_ptr<advActionBase> action)
{
    m_actions[panelName].push_back(std::move(action));
}

const advActionRegistry::Actions& advActionRegistry::GetActions(std::string_view panelName) const
{
    static const Actions none;
    const auto found = m_actions.find(panelName);
    return found == m_actions.end() ? none : found->second;
}
