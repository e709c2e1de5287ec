#pragma once

#include "core/Singleton.h"
#include "ui/ComponentObject.h"

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

// Creates the components of panels. Each panel gets the components that were registered for its name.
class PanelComponentCreator : public Singleton<PanelComponentCreator>
{
public:
    // May return null.
    using Factory = std::function<std::unique_ptr<Component>()>;

    void Register(const std::string& panelName, Factory factory);
    void CreateComponents(const std::string& panelName, ComponentObject& owner);

private:
    std::map<std::string, std::vector<Factory>> m_factories;
};
