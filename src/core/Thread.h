#pragma once

#include "platform/Crash.h"

#include <system_error>
#include <thread>
#include <utility>

// Starts a thread. Use this function for all threads: otherwise, a stack overflow in the thread leaves no
// crash report.
//
// If the system can't start another thread, the result isn't joinable, and the caller must manage without the
// thread.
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
