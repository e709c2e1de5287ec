#pragma once

#include <string>
#include <string_view>

// Selects another scope of the profile while this object exists. The destructor selects the previous scope
// again. If levels may open or close in between, call GameManager::SelectCurrentScope afterwards.
class ScopeVisit
{
public:
    // If the scope is empty, the constructor selects nothing.
    explicit ScopeVisit(std::string_view scope = {});
    ~ScopeVisit();
    ScopeVisit(const ScopeVisit&) = delete;
    ScopeVisit& operator=(const ScopeVisit&) = delete;

private:
    std::string m_before;
};
