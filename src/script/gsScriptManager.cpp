/*
 * Finds the factory registered under a name and calls it; the caller owns the result. Names are
 * listed in sorted order.
 */
#include "script/gsScriptManager.h"

std::unique_ptr<gsBaseCommand> gsScriptManager::CreateCommand(std::string_view name) const
{
    const auto found = m_factories.find(name);
    return found == m_factories.end() ? nullptr : found->second();
}

std::vector<std::string> gsScriptManager::GetCommandNames() const
{
    std::vector<std::string> names;
    for (const auto& entry : m_factories)
        names.push_back(entry.first);
    return names;
}
