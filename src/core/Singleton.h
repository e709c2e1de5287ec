#pragma once

#include <vector>

// Destroys the services of the program in the reverse order of their creation.
class SingletonRegistry
{
public:
    static void Add(void (*destroy)());
    // Runs at the exit of the program; a program that closes its devices earlier calls it itself. Whatever is
    // started afterwards knows nothing of the run before.
    static void DestroyAll();
};

// For state that can't be a service, since threads or dying services ask for it. In its file:
//
//     const ResetAfterServices reset([] { language = "en"; });
struct ResetAfterServices {
    explicit ResetAfterServices(void (*reset)());
};

// Base of every service: one object for the whole program, created when it is first asked for.
// A class that is served by a derived one (another renderer, a test double) has a static operation
// `T* CreateService()`. One that static objects fill before main has a constant `SERVES_ALL_RUNS`, and is not
// destroyed with the others.
template <class T>
class Singleton
{
public:
    static T& Instance()
    {
        if (!s_instance)
            Create();
        return *s_instance;
    }

    // False before the creation, after the destruction, and while the destructor runs.
    static bool IsAlive() { return s_instance && !s_dying; }

    static void Destroy()
    {
        if (!s_instance)
            return;
        s_dying = true;
        delete s_instance;
        s_instance = nullptr;
    }

    Singleton(const Singleton&) = delete;
    Singleton& operator=(const Singleton&) = delete;

protected:
    Singleton() = default;
    ~Singleton() = default;

private:
    static void Create()
    {
        if constexpr (requires { T::CreateService(); })
            s_instance = T::CreateService();
        else
            s_instance = new T;
        s_dying = false;
        if constexpr (!requires { T::SERVES_ALL_RUNS; })
            SingletonRegistry::Add(&Destroy);
    }

    inline static T* s_instance = nullptr;
    inline static bool s_dying = false;
};
