/*
 * A lock counts as held only while the profile exists and its release count equals the one stored
 * by Acquire; otherwise Release merely forgets it.
 */
#include "game/profile/ProfileLock.h"

#include "game/profile/Profile.h"

void ProfileLock::Acquire()
{
    if (IsHeld())
        return;
    Profile& profile = Profile::Instance();
    profile.Lock(true);
    m_acquiredAt = profile.GetReleaseCount();
}

bool ProfileLock::IsHeld() const
{
    return Profile::IsAlive() && m_acquiredAt == Profile::Instance().GetReleaseCount();
}

void ProfileLock::Release()
{
    if (IsHeld())
        Profile::Instance().Lock(false);
    m_acquiredAt.reset();
}
