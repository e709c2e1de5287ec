/*
 * Saves the profile's current scope before selecting another one, and restores it even if none was
 * selected.
 */
#include "game/profile/TemporaryScope.h"

#include "game/profile/Profile.h"

TemporaryScope::TemporaryScope(std::string_view scope) : m_before(Profile::Instance().GetLocalScope())
{
    if (!scope.empty())
        Profile::Instance().SetLocalScope(scope);
}

TemporaryScope::~TemporaryScope()
{
    Profile::Instance().SetLocalScope(m_before);
}
