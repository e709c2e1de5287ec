/*
 * Keeps a list of factories for each panel name, and runs them in the order of registration to
 * fill a panel. A name without factories adds nothing.
 */
#include "ui/PanelComponentCreator.h"

void PanelComponentCreator::Register(const std::string& panelName, Factory factory)
{
    m_factories[panelName].push_back(std::move(factory));
}

void PanelComponentCreator::CreateComponents(const std::string& panelName, ComponentObject& owner)
{
    const auto found = m_factories.find(panelName);
    if (found == m_factories.end())
        return;
    for (const Factory& factory : found->second) {
        if (std::unique_ptr<Component> component = factory())
            owner.AddComponent(std::move(component));
    }
}
