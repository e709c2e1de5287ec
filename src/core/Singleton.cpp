#include "core/Singleton.h"

#include <cstdlib>

namespace {
// Never freed: static objects that die after the services may still ask for one.
std::vector<void (*)()>& Callbacks()
{
    static auto* const callbacks = [] {
        std::atexit(SingletonRegistry::DestroyAll);
        return new std::vector<void (*)()>;
    }();
    return *callbacks;
}
} // namespace

void SingletonRegistry::Add(void (*destroy)())
{
    Callbacks().push_back(destroy);
}

void SingletonRegistry::DestroyAll()
{
    // A destructor may create a further service, which then is the next to go.
    auto& callbacks = Callbacks();
    while (!callbacks.empty()) {
        const auto destroy = callbacks.back();
        callbacks.pop_back();
        destroy();
    }
}
