/*
 * Starts and stops a scene's looping sounds by name, and plays its ambient sounds after random
 * delays. Each ambient sound has its own countdown, which Update advances and then sets anew.
 */
#include "adventure/scene/Ambience.h"

#include "adventure/scene/RandomChoice.h"
#include "adventure/travel/advGameManager.h"
#include "audio/SoundManager.h"
#include "game/level/CountDown.h"

#include <algorithm>

namespace {
// With delays from 5 to 15 and a random number of 0.4, the result is 5 + 0.4 * 10 = 9.
void SetRandomDelay(advAmbientSound& sound)
{
    sound.timeLeft =
        sound.shortestDelay + MakeRandom().NextFloat() * (sound.longestDelay - sound.shortestDelay);
}
} // namespace

void Ambience::AddLoop(const std::string& name, float volume)
{
    m_loops.push_back(name);
    advGameManager::Instance().AddSound(name, volume);
}

void Ambience::StopLoop(const std::string& name, bool keep)
{
    advGameManager::Instance().StopSound(name);
    // Removes one entry at most, so a loop that was added twice stays in the list once. The sound
    // is stopped even if it isn't listed.
    if (const auto found = std::ranges::find(m_loops, name); found != m_loops.end() && !keep)
        m_loops.erase(found);
}

void Ambience::StopLoops()
{
    for (const std::string& name : m_loops)
        advGameManager::Instance().StopSound(name);
    m_loops.clear();
}

void Ambience::AddAmbient(advAmbientSound sound)
{
    RemoveAmbient(sound.name);
    // Decode the sound now. Otherwise, the game would stutter when the sound first plays.
    SoundManager::Instance().Prepare(sound.name);
    SetRandomDelay(m_ambient.emplace_back(std::move(sound)));
}

void Ambience::RemoveAmbient(const std::string& name)
{
    if (const auto found = std::ranges::find(m_ambient, name, &advAmbientSound::name);
        found != m_ambient.end())
        m_ambient.erase(found);
}

void Ambience::Update(float time)
{
    for (advAmbientSound& sound : m_ambient) {
        if (!CountDown(sound.timeLeft, time))
            continue;
        // A sound with `once` stays in the list after it has played, and its countdown goes on
        // silently.
        if (!sound.once || !sound.played)
            PlaySoundEffect(sound.name, sound.volume);
        sound.played = true;
        SetRandomDelay(sound);
    }
}
