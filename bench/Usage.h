#pragma once

#include <unistd.h>

#include <cstdlib>
#include <ctime>
#include <fstream>

constexpr double MOST_MEGABYTES = 500;

// Returns the main memory that this process occupies.
inline double GetMegabytes()
{
    double pages = 0;
    std::ifstream("/proc/self/statm") >> pages >> pages;
    return pages * static_cast<double>(sysconf(_SC_PAGESIZE)) / 1e6;
}

inline double GetSeconds(clockid_t clock)
{
    timespec time;
    clock_gettime(clock, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) / 1e9;
}

// Returns how many seconds the work takes.
template <class Work>
double TimeClock(Work work, clockid_t clock = CLOCK_MONOTONIC)
{
    const double start = GetSeconds(clock);
    work();
    return GetSeconds(clock) - start;
}

// Returns the processor time that this thread spends on the work, in seconds. The work of other threads
// doesn't count, such as the drawing if there is no graphics card.
template <class Work>
double TimeThread(Work work)
{
    return TimeClock(work, CLOCK_THREAD_CPUTIME_ID);
}

// Simulates a sound card that plays nothing. Without any sound card, the game wouldn't read its sounds.
inline void UseSilentSoundCard()
{
    setenv("ALSOFT_DRIVERS", "null", 1);
}
