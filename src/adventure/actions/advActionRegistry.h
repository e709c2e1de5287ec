#pragma once

#include "adventure/actions/advActionBase.h"
#include "core/Singleton.h"

#include <map>
#include <memory>
#include <string_view>
#include <vector>

// Owns all actions that are described in documents, grouped by the name of their scene's panel. Scenes only
// keep pointers to them.
class advActionRegistry : public Singleton<advActionRegistry>
{
public:
    struct Entry {
        std::unique_ptr<advActionBase> action;
        // The document and line that describe the action, for the log.
        std::string place;
    };
    using Actions = std::vector<Entry>;

    void AddAction(const std::string& panelName, std::unique_ptr<advActionBase> action, std::string place);
    // Returns the actions in the order in which they were read.
    const Actions& GetActions(std::string_view panelName) const;

private:
    std::map<std::string, Actions, std::less<>> m_actions;
};
