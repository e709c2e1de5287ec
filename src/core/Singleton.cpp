#include "core/Singleton.h"

#include <cstdlib>

namespace {
using Callbacks = std::vector<void (*)()>;

void DestroyServices();

// Never freed: static objects that die after the services may still ask for one.
Callbacks& GetServices()
{
    static auto* const callbacks = [] {
        std::atexit(DestroyServices);
        return new Callbacks;
    }();
    return *callbacks;
}

void DestroyServices()
{
    // A destructor may create a further service, which then is the next to go.
    Callbacks& callbacks = GetServices();
    while (!callbacks.empty()) {
        const auto destroy = callbacks.back();
        callbacks.pop_back();
        destroy();
    }
}

Callbacks& GetResets()
{
    static Callbacks resets;
    return resets;
}
} // namespace

void SingletonRegistry::Add(void (*destroy)())
{
    GetServices().push_back(destroy);
}

void SingletonRegistry::DestroyAll()
{
    DestroyServices();
    // Not at the exit of the program: by then some of that state is gone.
    for (const auto reset : GetResets())
        reset();
}

ResetAfterServices::ResetAfterServices(void (*reset)())
{
    GetResets().push_back(reset);
}
