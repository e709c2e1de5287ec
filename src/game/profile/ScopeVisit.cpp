/*
 * Switches the profile to another scope and back; nested objects must end in reverse order.
 */
#include "game/profile/ScopeVisit.h"

#include "game/profile/Profile.h"

ScopeVisit::ScopeVisit(std::string_view scope) : m_before(Profile::Instance().GetLocalScope())
{
    if (!scope.empty())
        Profile::Instance().SetLocalScope(scope);
}

ScopeVisit::~ScopeVisit()
{
    Profile::Instance().SetLocalScope(m_before);
}
