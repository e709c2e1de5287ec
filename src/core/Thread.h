#pragma once

#include "platform/Crash.h"

#include <thread>
#include <utility>

// How the program starts its threads: so that even an overflow of their stack leaves a crash report.
template <class Work>
std::thread StartThread(Work work)
{
    return std::thread([work = std::move(work)]() mutable {
        Crash::PrepareThread();
        work();
    });
}
