/*
 * Keeps the clock of an animated object and the state that each animation stores on it. Progress
 * isn't stored but derived from time and duration: at a duration of 4, a time of 1 is progress
 * 0.25. States are keyed by the animation's address, at most one per animation.
 */
#include "scene/Animatable.h"

#include "core/Timer.h"

#include <cmath>

// --- The clock ---

float Animatable::GetProgress() const
{
    // Without a duration, the animation counts as finished.
    return m_duration > 0.0f ? m_time / m_duration : 1.0f;
}

void Animatable::SetProgress(float progress)
{
    m_time = m_duration * progress;
}

// With a duration of 2, a time of 5 becomes 1. Exactly 2 stays 2, and a negative time (a delayed
// start) is kept.
void Animatable::WrapTime()
{
    if (!(m_duration > 0.0f))
        m_time = 0.0f;
    else if (m_time > m_duration)
        m_time = std::fmod(m_time, m_duration);
}

void Animatable::SetClock(const char* name)
{
    m_clock = Timer::GetTimeSource(name);
}

void Animatable::TickClock()
{
    m_time = Timer::Instance().Advance(m_clock, m_time);
}

// --- State of the animations ---

AnimState* Animatable::FindAnimState(const IAnimation* animation) const
{
    for (const auto& [owner, state] : m_states) {
        if (owner == animation)
            return state.get();
    }
    return nullptr;
}

void Animatable::CreateAnimState(const IAnimation* animation, std::unique_ptr<AnimState> state)
{
    RemoveAnimState(animation);
    m_states.emplace_back(animation, std::move(state));
}

void Animatable::RemoveAnimState(const IAnimation* animation)
{
    std::erase_if(m_states, [animation](const auto& entry) { return entry.first == animation; });
}
