#pragma once

#include "core/Log.h"

// Base class of the objects that a ref<T> can point to. When such an object is destroyed, all references to
// it become empty at once. The references form a linked list that starts at the object, so nothing is counted
// or allocated.
class ref_object
{
public:
    ref_object() = default;
    explicit ref_object(ref_object* target)
    {
        if (target)
            target->Link(this);
    }
    // A copy starts without references to it. An assignment doesn't change the references to either object.
    ref_object(const ref_object&) {}
    ref_object& operator=(const ref_object&) { return *this; }
    virtual ~ref_object()
    {
        while (m_next)
            m_next->Unlink();
    }

    // Adds a reference to the start of this object's list.
    ref_object* Link(ref_object* reference)
    {
        if (!reference || HasEnded())
            return nullptr;
        reference->m_next = m_next;
        if (m_next)
            m_next->m_prev = reference;
        reference->m_prev = this;
        m_next = reference;
        return reference;
    }

    // Removes this reference from the list of its target. Returns the previous entry of the list.
    ref_object* Unlink()
    {
        ref_object* before = m_prev;
        if (before) {
            before->m_next = m_next;
            if (m_next)
                m_next->m_prev = before;
            m_next = m_prev = nullptr;
        }
        return before;
    }

protected:
    // Call this if the object is no longer usable, but its memory is freed later. All references to the
    // object become empty, and no new ones can be made.
    void EndReferences()
    {
        while (m_next)
            m_next->Unlink();
        m_prev = this;
    }

    // For references only: true if the target still exists. m_prev is then the target, or a newer reference
    // to the same target.
    bool IsLinked() const
    {
        return m_prev != nullptr;
    }

private:
    bool HasEnded() const { return m_prev == this; }

    ref_object* m_next = nullptr;
    ref_object* m_prev = nullptr;
};

// A weak reference. It doesn't own its target, and becomes empty when the target is destroyed.
template <class T>
class ref : private ref_object
{
public:
    ref() = default;
    ref(T* target) : ref_object(target), m_target(target) {}
    ref(const ref& other) : ref(other.Get()) {}
    ~ref() override { Unlink(); }

    ref& operator=(const ref& other) { return *this = other.Get(); }
    ref& operator=(T* target)
    {
        Unlink();
        m_target = target;
        if (target)
            static_cast<ref_object*>(target)->Link(this);
        return *this;
    }

    void Reset() { Unlink(); }
    T* Get() const { return IsLinked() ? m_target : nullptr; }
    bool IsValid() const { return IsLinked(); }
    // Like Get, but writes a line to the log if the reference is empty.
    T* GetChecked() const
    {
        if (!IsLinked())
            Log("Null ptr from ref");
        return Get();
    }

    explicit operator bool() const { return IsValid(); }
    T* operator->() const { return Get(); }

private:
    T* m_target = nullptr;
};
