#pragma once

#include "core/ref.h"

#include <functional>
#include <memory>
#include <vector>

class ComponentObject;
class PaneObject;
class PanelControl;

// Base class of everything that can subscribe to the events of a ComponentObject.
class EventHandler
{
public:
    virtual ~EventHandler() = default;
    void InvokeRegistrators(ComponentObject& object);

protected:
    std::vector<std::function<void(ComponentObject&)>> m_registrators;
};

// Receives the events of a panel. If a component also derives from this class, it is subscribed
// automatically. Other handlers must call AddHandler.
class PanelEventHandler : public virtual EventHandler, public ref_object
{
public:
    PanelEventHandler();

    virtual void OnPanelCreated(PaneObject*) {}
    virtual void OnPanelDestroyed(PaneObject*) {}
    virtual void OnPanelAnimationComplete(PaneObject*) {}
    virtual void OnButtonPressed(PanelControl*) {}

    void AddHandler(ComponentObject& object);
};

// A part of an object's behaviour. The object owns its components.
class Component : public virtual EventHandler
{
public:
    // OnPanelCreated is called when the owner has been created, and OnPanelDestroyed while the owner is being
    // destroyed. The other two functions are only called if the component also derives from
    // PanelEventHandler. In that case, OnPanelCreated and OnPanelDestroyed may be called twice.
    virtual void OnPanelCreated(PaneObject*) {}
    virtual void OnPanelDestroyed(PaneObject*) {}
    virtual void OnPanelAnimationComplete(PaneObject*) {}
    virtual void OnButtonPressed(PanelControl*) {}

    ComponentObject* GetOwner() const { return m_owner; }

private:
    friend class ComponentObject;
    ComponentObject* m_owner = nullptr;
};

// The component that passes a panel's events to the subscribers, in the order of subscription.
class PanelBaseComponent : public Component
{
public:
    void Add(PanelEventHandler& handler) { m_handlers.push_back(&handler); }

    void DispatchPanelCreated(PaneObject* panel);
    void DispatchPanelDestroyed(PaneObject* panel);
    void DispatchAnimationComplete(PaneObject* panel);
    void DispatchButtonPressed(PanelControl* control);

private:
    template <class Argument>
    void Dispatch(void (PanelEventHandler::*event)(Argument*), Argument* argument);

    std::vector<ref<PanelEventHandler>> m_handlers;
};

// An object whose behaviour consists of components.
class ComponentObject : public virtual EventHandler
{
public:
    ComponentObject();
    ~ComponentObject() override;

    // Adds a component. If Attach has already finished, also subscribes the component and calls its
    // OnPanelCreated.
    void AddComponent(std::unique_ptr<Component> component);
    // Subscribes all event handlers, and calls OnPanelCreated of every component.
    void Attach();

    PanelBaseComponent* FindPanelBaseComponent() const;
    const std::vector<std::unique_ptr<Component>>& GetComponents() const { return m_components; }

protected:
    // Calls OnPanelDestroyed of every component, and deletes them.
    void DeleteComponents();

private:
    virtual PaneObject* AsPane() { return nullptr; }

    std::vector<std::unique_ptr<Component>> m_components;
    bool m_attached = false;
};
