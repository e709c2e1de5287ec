#pragma once

#include "core/ref.h"
#include "loading/IData.h"

#include <memory>
#include <string>
#include <utility>

// Base class of the parameters with which an action is called.
class ActionParams
{
public:
    virtual ~ActionParams() = default;
    virtual std::unique_ptr<ActionParams> Clone() const = 0;
};

// Something that can happen in the game, such as opening a door. An action may have to wait for the effects
// that it has started.
class Action : public IData, public ref_object
{
public:
    const std::string& GetName() const { return m_name; }

    virtual bool CanExecute(const ActionParams&) { return true; }
    virtual bool Do(const ActionParams& params) = 0;

    void SetWaiting(bool waiting) { m_waiting = waiting; }
    bool IsWaiting() const { return m_waiting; }
    // Continues the action after a wait.
    virtual void Resume() {}

protected:
    explicit Action(std::string name) : m_name(std::move(name)) {}

private:
    std::string m_name;
    bool m_waiting = false;
};
