#pragma once

#include <unistd.h>

#include <cstdlib>
#include <ctime>
#include <fstream>

constexpr double MOST_MEGABYTES = 500;

// What the process holds of the machine's memory.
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

// The seconds that some work takes.
template <class Work>
double TimeClock(Work work, clockid_t clock = CLOCK_MONOTONIC)
{
    const double start = GetSeconds(clock);
    work();
    return GetSeconds(clock) - start;
}

// The seconds that this thread alone spends on the work. Neither other programs count, nor the threads that
// draw where there is no graphics card.
template <class Work>
double TimeThread(Work work)
{
    return TimeClock(work, CLOCK_THREAD_CPUTIME_ID);
}

// A sound card that plays into the void: without any, no sound is read.
inline void UseSilentSoundCard()
{
    setenv("ALSOFT_DRIVERS", "null", 1);
}
