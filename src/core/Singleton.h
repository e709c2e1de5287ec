#pragma once

#include <vector>

// Destroys the services of the program in the reverse order of their creation.
class SingletonRegistry
{
public:
    static void Add(void (*destroy)());
    // Runs at the exit of the program; a program that closes its devices earlier calls it itself.
    static void DestroyAll();
};

// Base of every service: one object for the whole program, created when it is first asked for.
// A class that is served by a derived one (another renderer, a test double) has a static operation
// `T* CreateService()`.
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
        SingletonRegistry::Add(&Destroy);
    }

    inline static T* s_instance = nullptr;
    inline static bool s_dying = false;
};
