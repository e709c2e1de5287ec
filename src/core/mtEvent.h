#pragma once

#include <memory>

// A flag that one thread sets and another waits for.
class mtEvent
{
public:
    // If `autoReset` is true, each Set releases only one waiting thread.
    explicit mtEvent(bool autoReset = true);
    static std::unique_ptr<mtEvent> Create(); // nothing calls it
    // Releases all waiting threads.
    virtual ~mtEvent();

    virtual void Wait();
    virtual void Set(bool signalled);

private:
    struct State;
    std::shared_ptr<State> m_state;
};
