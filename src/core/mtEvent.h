#pragma once

#include <memory>

// A flag that one thread sets and another waits for.
class mtEvent
{
public:
    // With auto-reset, each Set releases one Wait.
    explicit mtEvent(bool autoReset = true);
    static std::unique_ptr<mtEvent> Create(); // nothing calls it
    // Releases whoever still waits.
    virtual ~mtEvent();

    virtual void Wait();
    virtual void Set(bool signalled);

private:
    struct State;
    std::shared_ptr<State> m_state;
};
