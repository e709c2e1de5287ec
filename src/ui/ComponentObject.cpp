#include "ui/ComponentObject.h"

#include "ui/PaneObject.h"
#include "ui/controls/PanelControl.h"

void EventHandler::InvokeRegistrators(ComponentObject& object)
{
    for (const auto& registrator : m_registrators)
        registrator(object);
}

PanelEventHandler::PanelEventHandler()
{
    m_registrators.push_back([this](ComponentObject& object) { AddHandler(object); });
}

void PanelEventHandler::AddHandler(ComponentObject& object)
{
    if (PanelBaseComponent* base = object.FindPanelBaseComponent())
        base->Add(*this);
}

template <class Argument>
void PanelBaseComponent::Dispatch(void (PanelEventHandler::*event)(Argument*), Argument* argument)
{
    // Copy the list, because a handler may destroy other handlers or subscribe new ones.
    const std::vector<ref<PanelEventHandler>> handlers = m_handlers;
    const ref<Argument> alive(argument);
    for (const ref<PanelEventHandler>& handler : handlers) {
        if (handler && alive)
            (handler.Get()->*event)(argument);
    }
}

void PanelBaseComponent::DispatchPanelCreated(PaneObject* panel)
{
    Dispatch(&PanelEventHandler::OnPanelCreated, panel);
}

void PanelBaseComponent::DispatchPanelDestroyed(PaneObject* panel)
{
    Dispatch(&PanelEventHandler::OnPanelDestroyed, panel);
}

void PanelBaseComponent::DispatchAnimationComplete(PaneObject* panel)
{
    Dispatch(&PanelEventHandler::OnPanelAnimationComplete, panel);
}

void PanelBaseComponent::DispatchButtonPressed(PanelControl* control)
{
    Dispatch(&PanelEventHandler::OnButtonPressed, control);
}

ComponentObject::ComponentObject()
{
    AddComponent(std::make_unique<PanelBaseComponent>());
}

ComponentObject::~ComponentObject() = default;

void ComponentObject::AddComponent(std::unique_ptr<Component> component)
{
    Component& added = *component;
    added.m_owner = this;
    m_components.push_back(std::move(component));
    if (m_attached) {
        added.InvokeRegistrators(*this);
        added.OnPanelCreated(AsPane());
    }
}

void ComponentObject::Attach()
{
    // Use indices, because a component may add another one.
    const size_t count = m_components.size();
    for (size_t i = 0; i < count; ++i)
        m_components[i]->InvokeRegistrators(*this);
    InvokeRegistrators(*this);
    for (size_t i = 0; i < count; ++i)
        m_components[i]->OnPanelCreated(AsPane());
    m_attached = true;
}

PanelBaseComponent* ComponentObject::FindPanelBaseComponent() const
{
    for (const std::unique_ptr<Component>& component : m_components) {
        if (auto* base = dynamic_cast<PanelBaseComponent*>(component.get()))
            return base;
    }
    return nullptr;
}

void ComponentObject::DeleteComponents()
{
    std::vector<std::unique_ptr<Component>> components = std::move(m_components);
    m_components.clear();
    for (const std::unique_ptr<Component>& component : components)
        component->OnPanelDestroyed(AsPane());
}
