#pragma once

#include <string>
#include <string_view>

// Selects another scope of the profile for a while, and brings back the one that was current before. Whoever
// may open or close levels meanwhile calls GameManager::SelectCurrentScope afterwards.
class ScopeVisit
{
public:
    // An empty scope selects none yet.
    explicit ScopeVisit(std::string_view scope = {});
    ~ScopeVisit();
    ScopeVisit(const ScopeVisit&) = delete;
    ScopeVisit& operator=(const ScopeVisit&) = delete;

private:
    std::string m_before;
};
