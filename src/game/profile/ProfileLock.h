#pragma once

#include <optional>

// Holds a lock of the profile (see Profile::Lock), for many frames if necessary. The destructor releases the
// lock, unless Release already has. After Profile::ReleaseLocks, Release and the destructor do nothing, so
// that they don't release a newer lock of other code.
class ProfileLock
{
public:
    ProfileLock() = default;
    ~ProfileLock() { Release(); }
    ProfileLock(const ProfileLock&) = delete;
    ProfileLock& operator=(const ProfileLock&) = delete;

    // Does nothing if the lock is already held.
    void Acquire();
    bool IsHeld() const;
    void Release();
    // Gives up the lock without releasing it: the profile stays locked until Profile::ReleaseLocks.
    void Abandon() { m_acquiredAt.reset(); }

private:
    // The value of Profile::GetReleaseCount when the lock was acquired.
    std::optional<unsigned> m_acquiredAt;
};
