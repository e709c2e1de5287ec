#pragma once

#include "game/GameManager.h"

// While one of these exists, levels come and go without the stack of open ones knowing of it: they are only
// asked something.
class DetachedLevels
{
public:
    DetachedLevels() : m_before(m_manager.IsRegistrationSuspended())
    {
        m_manager.SetRegistrationSuspended(true);
    }
    DetachedLevels(const DetachedLevels&) = delete;
    DetachedLevels& operator=(const DetachedLevels&) = delete;
    ~DetachedLevels() { m_manager.SetRegistrationSuspended(m_before); }

private:
    GameManager& m_manager = *GameManager::Current();
    bool m_before;
};
