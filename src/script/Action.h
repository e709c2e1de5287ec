#pragma once

#include "core/ref.h"
#include "loading/IData.h"

#include <memory>
#include <string>
#include <utility>

// What the caller of an action tells it; each kind of game has a record of its own.
class ActionParams
{
public:
    virtual ~ActionParams() = default;
    virtual std::unique_ptr<ActionParams> Clone() const = 0;
};

// One thing that the player can make happen. It may have to wait for what it has started.
class Action : public IData, public ref_object
{
public:
    const std::string& GetName() const { return m_name; }

    virtual bool CanExecute(const ActionParams&) { return true; }
    virtual bool Do(const ActionParams& params) = 0;

    void SetWaiting(bool waiting) { m_waiting = waiting; }
    bool IsWaiting() const { return m_waiting; }
    // What it has waited for is over.
    virtual void Resume() {}

protected:
    explicit Action(std::string name) : m_name(std::move(name)) {}

private:
    std::string m_name;
    bool m_waiting = false;
};
