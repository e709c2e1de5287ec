#include "game/level/NamedTimers.h"

#include "game/GameLevel.h"

void NamedTimers::Set(const std::string& name, float seconds)
{
    // Stop the old timer instead of erasing it: Update may be iterating over this map.
    if (const auto old = m_maps[m_current].find(name); old != m_maps[m_current].end())
        old->second = -1;
    m_maps[1 - m_current][name] = seconds;
}

void NamedTimers::Update(float time, GameLevel& level)
{
    for (m_current = 0; m_current < m_maps.size(); ++m_current) {
        for (auto& [name, left] : m_maps[m_current]) {
            if (!level.IsClosed() && CountDown(left, time))
                level.OnTimer(name);
        }
    }
    m_current = 0;
}
