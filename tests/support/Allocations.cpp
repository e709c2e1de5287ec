#include "support/Allocations.h"

#include <cstdlib>
#include <new>

namespace {
thread_local long allocations = 0;
}

#ifdef SANITIZED_BUILD

// The sanitizers replace operator new themselves, but can call a hook at each allocation.
extern "C" int __sanitizer_install_malloc_and_free_hooks(void (*)(const volatile void*, std::size_t),
                                                         void (*)(const volatile void*));

long CountAllocations()
{
    [[maybe_unused]] static const int installed = __sanitizer_install_malloc_and_free_hooks(
        [](const volatile void*, std::size_t) { ++allocations; }, [](const volatile void*) {});
    return allocations;
}

#else

[[gnu::noinline]] void* operator new(std::size_t size)
{
    ++allocations;
    if (void* memory = std::malloc(size ? size : 1))
        return memory;
    throw std::bad_alloc();
}

[[gnu::noinline]] void operator delete(void* memory) noexcept
{
    std::free(memory);
}

[[gnu::noinline]] void operator delete(void* memory, std::size_t) noexcept
{
    std::free(memory);
}

long CountAllocations()
{
    return allocations;
}

#endif
