/*
 * Turns clock readings into frame lengths. Step passes the time since the previous reading to
 * AddFrame, which keeps the raw value and derives the smoothed one from a ring of recent frames.
 * During playback, Step skips AddFrame, so the values from the setters stay in place. The getters
 * then read one of the two values.
 */
#include "core/Timer.h"

#include "core/RunningTime.h"
#include "platform/System.h"

#include <algorithm>
#include <cstring>
#include <numeric>

namespace {
constexpr double LONGEST_RAW_TIME = 0.08;
constexpr double LONGEST_TIME = 0.1;
constexpr double USUAL_TIME = 0.01;

double Seconds(std::int64_t nanoseconds)
{
    return static_cast<double>(nanoseconds) * 1e-9;
}
} // namespace

Timer::Timer() : m_previous(GetRunningTime())
{
    // Start with usual frames, so that the first mean isn't pulled towards 0 by empty entries.
    m_ring.fill(USUAL_TIME);
}

void Timer::Step()
{
    // Read the clock even while recorded input is played back. Otherwise, the first frame after the playback
    // would be as long as the whole playback.
    const std::int64_t now = GetRunningTime();
    if (!m_playback)
        AddFrame(Seconds(now - m_previous));
    m_previous = now;

    // This matters for a time from SetDeltaTime; a measured one is at most 0.08 already.
    m_smoothedTime = std::min(m_smoothedTime, LONGEST_TIME);
    m_phase += static_cast<float>(m_smoothedTime);
    if (m_phase >= 1.0f)
        m_phase = 0;
    // Clear the time only after the phase has advanced, so that cursors still blink while measured
    // frames are frozen.
    if (m_frozen)
        m_smoothedTime = 0;
}

void Timer::AddFrame(double seconds)
{
    m_rawTime = seconds;
    const double clamped = std::min(seconds, LONGEST_RAW_TIME);
    m_ring[m_ringIndex] = clamped;
    m_ringIndex = (m_ringIndex + 1) % m_ring.size();
    const double mean =
        std::accumulate(m_ring.begin(), m_ring.end(), 0.0) / static_cast<double>(m_ring.size());
    // A frame of 0.2 seconds after 19 frames of 0.01 counts as 0.08. The mean is 0.0135, and the
    // result is 0.04675.
    m_smoothedTime = mean * 0.5 + clamped * 0.5;
}

float Timer::GetDeltaTime()
{
    m_smoothedTime = std::min(m_smoothedTime, LONGEST_TIME);
    return static_cast<float>(m_smoothedTime);
}

float Timer::GetPausableDeltaTime() const
{
    return m_paused ? 0 : static_cast<float>(m_smoothedTime);
}

float Timer::GetRawDeltaTime() const
{
    return m_paused ? 0 : static_cast<float>(std::min(m_rawTime, LONGEST_RAW_TIME));
}

float Timer::GetUnclampedRawDeltaTime() const
{
    return static_cast<float>(m_rawTime);
}

void Timer::SetDeltaTime(double seconds)
{
    m_smoothedTime = seconds;
}

void Timer::SetRawDeltaTime(double seconds)
{
    m_rawTime = seconds;
}

void Timer::SetPlayback(bool playing)
{
    Instance().m_playback = playing;
}

void Timer::Reset()
{
    m_ring.fill(USUAL_TIME);
    m_rawTime = m_smoothedTime = USUAL_TIME;
    // The next Step measures from here, so the time before this call never enters the ring.
    m_previous = GetRunningTime();
}

void Timer::SetPaused(bool paused)
{
    m_paused = paused;
}

void Timer::SetTime(double seconds)
{
    m_time = seconds;
}

double Timer::GetTime() const
{
    return m_time;
}

void Timer::SetFrozen(bool freeze)
{
    Instance().m_frozen = freeze;
}

bool Timer::IsBlinkOn() const
{
    return m_phase <= 0.5f;
}

int Timer::GetTimeSource(const char* name)
{
    if (!name)
        return -1;
    return std::strcmp(name, "time") == 0 ? 0 : 1;
}

float Timer::Advance(int source, float time) const
{
    return source == 0 ? time + static_cast<float>(m_smoothedTime) : time;
}

void StopWatch::Start()
{
    m_start = System::GetCounter();
}

double StopWatch::GetElapsed() const
{
    return Seconds(System::GetCounter() - m_start);
}
