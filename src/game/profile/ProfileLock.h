#pragma once

#include <optional>

// One lock of the profile, for code that holds it over many frames. The destructor releases the lock, if
// Release hasn't. After Profile::ReleaseLocks, Release and the destructor do nothing. Otherwise, they would
// release a lock of other code.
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
