/*
 * Provides a clock that leaves out long gaps between its readings.
 */
#include "core/RunningTime.h"

#include "platform/System.h"

#include <mutex>

namespace {
constexpr std::int64_t LONGEST_TIME_BETWEEN_CALLS = 1'000'000'000;

struct Moment {
    std::int64_t now;
    std::int64_t suspendedTime;
};

Moment ReadClock()
{
    static std::mutex lock;
    static Moment last{System::GetCounter(), 0};
    const std::lock_guard guard(lock);
    const std::int64_t now = System::GetCounter();
    // A gap of 1.5 seconds counts in full, not just the half second above the limit.
    if (now - last.now > LONGEST_TIME_BETWEEN_CALLS)
        last.suspendedTime += now - last.now;
    last.now = now;
    return last;
}
} // namespace

std::int64_t GetSuspendedTime()
{
    return ReadClock().suspendedTime;
}

std::int64_t GetRunningTime()
{
    // Both numbers must come from the same reading.
    const Moment moment = ReadClock();
    return moment.now - moment.suspendedTime;
}
