#pragma once

#include "core/ref.h"

#include <functional>
#include <memory>
#include <vector>

class ComponentObject;
class PaneObject;
class PanelControl;

// Something that wants to be told when a component object comes to life, and subscribes itself there.
class EventHandler
{
public:
    virtual ~EventHandler() = default;
    void InvokeRegistrators(ComponentObject& object);

protected:
    std::vector<std::function<void(ComponentObject&)>> m_registrators;
};

// Hears what happens to a panel. A component that also derives from this class subscribes by itself; others
// call AddHandler.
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

// A piece of behaviour that belongs to one object and dies with it.
class Component : public virtual EventHandler
{
public:
    // The object has come to life; later, it is about to die.
    virtual void OnPanelCreated(PaneObject*) {}
    virtual void OnPanelDestroyed(PaneObject*) {}
    virtual void OnPanelAnimationComplete(PaneObject*) {}
    virtual void OnButtonPressed(PanelControl*) {}

    ComponentObject* GetOwner() const { return m_owner; }

private:
    friend class ComponentObject;
    ComponentObject* m_owner = nullptr;
};

// The component through which a panel tells its subscribers what happens, in the order of subscription.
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

// An object whose behaviour is made of components.
class ComponentObject : public virtual EventHandler
{
public:
    ComponentObject();
    ~ComponentObject() override;

    // A component added after Attach starts at once.
    void AddComponent(std::unique_ptr<Component> component);
    // Connects all handlers and starts the components.
    void Attach();

    PanelBaseComponent* FindPanelBaseComponent() const;
    const std::vector<std::unique_ptr<Component>>& GetComponents() const { return m_components; }

protected:
    // Tells every component that its object ends, and deletes it.
    void DeleteComponents();

private:
    virtual PaneObject* AsPane() { return nullptr; }

    std::vector<std::unique_ptr<Component>> m_components;
    bool m_attached = false;
};
