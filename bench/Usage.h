#pragma once

#include <unistd.h>

#include <ctime>
#include <fstream>

// What the process holds of the machine's memory.
inline double GetMegabytes()
{
    double pages = 0;
    std::ifstream("/proc/self/statm") >> pages >> pages;
    return pages * static_cast<double>(sysconf(_SC_PAGESIZE)) / 1e6;
}

// The seconds that this thread spends on some work. Neither other programs count, nor the threads that draw
// where there is no graphics card.
template <class Work>
double TimeThread(Work work)
{
    timespec start;
    timespec end;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &start);
    work();
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &end);
    return static_cast<double>(end.tv_sec - start.tv_sec) +
           static_cast<double>(end.tv_nsec - start.tv_nsec) / 1e9;
}
