#include "game/profile/ProfileLock.h"

#include "game/profile/Profile.h"

void ProfileLock::Take()
{
    if (IsHeld())
        return;
    Profile& profile = Profile::Instance();
    profile.Lock(true);
    m_takenAt = profile.GetReleaseCount();
}

bool ProfileLock::IsHeld() const
{
    return Profile::IsAlive() && m_takenAt == Profile::Instance().GetReleaseCount();
}

void ProfileLock::Release()
{
    if (IsHeld())
        Profile::Instance().Lock(false);
    m_takenAt.reset();
}
