#pragma once

#include <optional>

// One lock of the profile, for those who hold it over many frames. It is given back once, at the latest when
// its holder dies; and not at all after Profile::ReleaseLocks, where that would open somebody else's.
class ProfileLock
{
public:
    ProfileLock() = default;
    ~ProfileLock() { Release(); }
    ProfileLock(const ProfileLock&) = delete;
    ProfileLock& operator=(const ProfileLock&) = delete;

    // Nothing while it is held.
    void Take();
    bool IsHeld() const;
    void Release();
    // The profile stays locked until Profile::ReleaseLocks.
    void Abandon() { m_takenAt.reset(); }

private:
    // The profile's count of releases.
    std::optional<unsigned> m_takenAt;
};
