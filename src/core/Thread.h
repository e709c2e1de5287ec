#pragma once

#include "platform/Crash.h"

#include <system_error>
#include <thread>
#include <utility>

// How the program starts its threads: so that even an overflow of their stack leaves a crash report. The
// machine may have none left: then it gives one that isn't joinable, and whoever asked does without.
template <class Work>
std::jthread StartThread(Work work)
{
    try {
        return std::jthread([work = std::move(work)]() mutable {
            Crash::PrepareThread();
            work();
        });
    } catch (const std::system_error&) {
        return {};
    }
}
