#pragma once

#include "core/Singleton.h"

#include <array>
#include <cstdint>

// The time of a frame, smoothed so that things move evenly, and clamped so that a stall is no leap.
class Timer : public Singleton<Timer>
{
public:
    Timer();

    // Once a frame, from the main loop.
    void Step();

    // The last frame, for all that moves or waits.
    float GetDeltaTime();
    float GetPausableDeltaTime() const;
    // The last frame as it was measured: clamped only, or not even that, for films that keep up with their
    // sound.
    float GetRawDeltaTime() const;
    float GetUnclampedRawDeltaTime() const;

    // The playback of recorded input and tests with a fixed clock give the times themselves.
    void SetDeltaTime(double seconds);
    void SetRawDeltaTime(double seconds);
    // While set, Step measures the counter but leaves the times alone.
    static void SetPlayback(bool playing);

    // After long work: no frame counts it, and the next ones are not taken for slow.
    void Reset();

    // Nothing calls these four.
    void SetPaused(bool paused);
    void SetTime(double seconds);
    double GetTime() const;
    static void SetFrozen(bool frozen);

    // Half a second on, half a second off, for text cursors.
    bool IsBlinkOn() const;

    // -1 without a name, 0 for "time", 1 for any other; animated objects keep the number.
    static int GetTimeSource(const char* name);
    // `time` with the last frame added, if the source is 0.
    float Advance(int source, float time) const;

    // The part of Step behind the counter: one more frame of this length.
    void AddFrame(double seconds);

private:
    bool m_playback = false;
    bool m_frozen = false;
    bool m_paused = false;
    double m_time = 0;
    double m_rawTime = 0;
    double m_smoothedTime = 0;
    std::array<double, 20> m_ring;
    std::size_t m_ringIndex = 0;
    float m_phase = 0;
    std::int64_t m_previous;
};

// Seconds since Start, on any thread.
class StopWatch
{
public:
    void Start();
    double GetElapsed() const;

private:
    std::int64_t m_start = 0;
};
