#pragma once

#include "game/GameManager.h"

// Keeps new levels off the stack of open levels while this object exists. Use this class to create a level
// that is only queried and then deleted.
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
