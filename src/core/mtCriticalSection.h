/*
 * Hides the platform's mutex behind an interface; Create gives the caller ownership, and lock and
 * unlock forward to the virtual functions.
 */
#pragma once

#include <memory>

// A recursive mutex.
class mtCriticalSection
{
public:
    static std::unique_ptr<mtCriticalSection> Create();
    virtual ~mtCriticalSection() = default;

    virtual void Lock() = 0;
    virtual void Unlock() = 0;
    // For std::lock_guard.
    void lock() { Lock(); }
    void unlock() { Unlock(); }
};
