#pragma once

#include <string>
#include <string_view>

// Selects a scope for the profile's local values while this object exists. The destructor selects the
// previous scope again. If levels may open or close during that time, call GameManager::SelectCurrentScope
// afterwards.
class TemporaryScope
{
public:
    // If the scope is empty, the constructor selects nothing.
    explicit TemporaryScope(std::string_view scope = {});
    ~TemporaryScope();
    TemporaryScope(const TemporaryScope&) = delete;
    TemporaryScope& operator=(const TemporaryScope&) = delete;

private:
    std::string m_before;
};
