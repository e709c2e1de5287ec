#pragma once

#include "core/ref.h"

#include <memory>

class gsCommandFunction;

// The context in which the commands of a script run: what its caller knows, and what they hand to each other.
class gsCommandParametr
{
public:
    gsCommandParametr() = default;
    gsCommandParametr(const gsCommandParametr&) = delete;
    gsCommandParametr& operator=(const gsCommandParametr&) = delete;
    virtual ~gsCommandParametr() = default;

    // The function that a command may make wait; null where nothing can wait.
    gsCommandFunction* GetFunction() const { return m_function; }
    void SetFunction(gsCommandFunction* function) { m_function = function; }

    // What a command has looked up for its result command. Null when there is none, it has died, or it is
    // of another class.
    template <class T = ref_object>
    T* GetObject() const
    {
        return dynamic_cast<T*>(m_object.Get());
    }
    void SetObject(ref_object* object) { m_object = object; }

    // For the time of a wait: a context that needs nothing of its caller, without function and object.
    virtual std::unique_ptr<gsCommandParametr> Clone() const = 0;
    // False when the scene that the script plays in has closed meanwhile.
    virtual bool IsSceneAlive() const { return true; }

private:
    gsCommandFunction* m_function = nullptr;
    ref<ref_object> m_object;
};
