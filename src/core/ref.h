#pragma once

#include "core/Log.h"

// Base of every object that others may look on through ref<T>. When it dies, all references to it become
// empty at once. References form a list headed by their target; nothing is counted or allocated.
class ref_object
{
public:
    ref_object() = default;
    explicit ref_object(ref_object* target)
    {
        if (target)
            target->Link(this);
    }
    // A copied object starts with no references to it, and an assignment keeps its own.
    ref_object(const ref_object&) {}
    ref_object& operator=(const ref_object&) { return *this; }
    virtual ~ref_object()
    {
        while (m_next)
            m_next->Unlink();
    }

    // Puts a reference at the head of this object's list.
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

    // Takes this reference out of its target's list; returns what stood before it.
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
    // For an object that ends before its memory goes: from now on its references are empty, and no new one
    // can be made.
    void EndReferences()
    {
        while (m_next)
            m_next->Unlink();
        m_prev = this;
    }

    // Only a reference has something before it: its target, or a newer reference to the same target.
    bool IsLinked() const
    {
        return m_prev != nullptr;
    }

private:
    bool HasEnded() const { return m_prev == this; }

    ref_object* m_next = nullptr;
    ref_object* m_prev = nullptr;
};

// A weak reference: it owns nothing, and is empty as soon as its target has died.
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
    // For callers that count on the target: its absence is worth a line in the log.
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
