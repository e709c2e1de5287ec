#include "core/Singleton.h"

#include <cstdlib>

namespace {
using Callbacks = std::vector<void (*)()>;

void DestroyServices();

// Never freed: static objects that are destroyed after the services may still add a new service.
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
    // A destructor may create another service, which is then destroyed next.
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
    // Don't run the resets in DestroyServices. It is also called at exit, when some of the variables that the
    // resets use are already destroyed.
    for (const auto reset : GetResets())
        reset();
}

ResetAfterServices::ResetAfterServices(void (*reset)())
{
    GetResets().push_back(reset);
}
