#pragma once

#include "core/Singleton.h"

#include <array>
#include <cstdint>

// Measures the length of each frame. Smooths it, so that things move evenly, and limits it, so that nothing
// jumps after a delay.
class Timer : public Singleton<Timer>
{
public:
    Timer();

    // Called once a frame by the main loop.
    void Step();

    // The smoothed length of the last frame in seconds, for most things that move or wait.
    float GetDeltaTime();
    float GetPausableDeltaTime() const;
    // The measured length of the last frame, without smoothing. GetRawDeltaTime returns at most 0.08 seconds.
    // Films use the unclamped time, because they must keep up with their sound.
    float GetRawDeltaTime() const;
    float GetUnclampedRawDeltaTime() const;

    // Both functions override the measured times, for input playback and tests with a fixed clock.
    void SetDeltaTime(double seconds);
    void SetRawDeltaTime(double seconds);
    // If `playing` is true, Step no longer measures the times, so the times set by the two functions above
    // stay valid.
    static void SetPlayback(bool playing);

    // Call this after a long operation, so that the operation doesn't count as part of a frame.
    void Reset();

    // Nothing calls the next four functions.
    void SetPaused(bool paused);
    void SetTime(double seconds);
    double GetTime() const;
    static void SetFrozen(bool frozen);

    // True for half a second, then false for half a second, for text cursors.
    bool IsBlinkOn() const;

    // Returns the clock's number for Advance: 0 for "time", 1 for any other name, -1 for null. Only clock 0
    // runs.
    static int GetTimeSource(const char* name);
    // Returns `time`, plus the length of the last frame if `source` is 0.
    float Advance(int source, float time) const;

    // Adds a frame of this length. Step calls it with the measured time.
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

// Measures the seconds since Start. Works on any thread.
class StopWatch
{
public:
    void Start();
    double GetElapsed() const;

private:
    std::int64_t m_start = 0;
};
