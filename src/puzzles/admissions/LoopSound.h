#pragma once

#include "audio/SoundManager.h"

#include <utility>

// A sound that continues until it is stopped or its owner is destroyed.
class LoopSound
{
public:
    explicit LoopSound(const char* name) : m_name(name) {}
    LoopSound(const LoopSound&) = delete;
    LoopSound& operator=(const LoopSound&) = delete;
    ~LoopSound() { Stop(); }

    // Does nothing if the sound is already playing.
    void Start()
    {
        if (!m_instance)
            m_instance = PlaySoundEffect(m_name);
    }

    void Stop()
    {
        if (const int instance = std::exchange(m_instance, 0); instance > 0 && SoundManager::IsAlive())
            SoundManager::Instance().Stop(instance);
    }

private:
    const char* m_name;
    int m_instance = 0;
};
