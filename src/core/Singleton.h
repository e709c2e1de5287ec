#pragma once

#include <vector>

// Destroys the services of the program (see Singleton) in the reverse order of their creation.
class SingletonRegistry
{
public:
    static void Add(void (*destroy)());
    // Destroys all services, and then runs all resets (see ResetAfterServices), so that a new run can start
    // in the same process. Without this call, the services are still destroyed at exit, but the resets don't
    // run.
    static void DestroyAll();
};

// Resets state that isn't part of a service. SingletonRegistry::DestroyAll does this last, because threads
// and destructors may use the state until then. Write this in the file that contains the state:
//
//     const ResetAfterServices reset([] { language = "en"; });
struct ResetAfterServices {
    explicit ResetAfterServices(void (*reset)());
};

// Base class of services. A service is a single object for the whole program, created on first use.
//
// If a class has a static function `T* CreateService()`, that function creates the object. It can return an
// object of a derived class, such as another renderer or a test double.
//
// If static objects add data to a service before main, the service's class needs a constant
// `SERVES_ALL_RUNS`. The service is then not destroyed with the others.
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

    // False before the service is created, while its destructor runs, and after that.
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
