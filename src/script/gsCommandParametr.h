#pragma once

#include "core/ref.h"

#include <memory>

class gsCommandFunction;

// The context in which the commands of a script run. It holds the caller's data, and the object that one
// command passes to another.
class gsCommandParametr
{
public:
    gsCommandParametr() = default;
    gsCommandParametr(const gsCommandParametr&) = delete;
    gsCommandParametr& operator=(const gsCommandParametr&) = delete;
    virtual ~gsCommandParametr() = default;

    // The function that the commands can suspend. Null where scripts can't wait.
    gsCommandFunction* GetFunction() const { return m_function; }
    void SetFunction(gsCommandFunction* function) { m_function = function; }

    // Returns the object that an earlier command has found, usually the command whose <gsResult> contains the
    // current one. Null if there is none, if it has been destroyed, or if it has another class.
    template <class T = ref_object>
    T* GetObject() const
    {
        return dynamic_cast<T*>(m_object.Get());
    }
    void SetObject(ref_object* object) { m_object = object; }

    // Returns a copy that can be kept during a wait, after the caller has returned. The copy has no function
    // and no object.
    virtual std::unique_ptr<gsCommandParametr> Clone() const = 0;
    // False if the script's scene has closed.
    virtual bool IsSceneAlive() const { return true; }

private:
    gsCommandFunction* m_function = nullptr;
    ref<ref_object> m_object;
};
