#include "core/RunningTime.h"

#include "platform/System.h"

#include <mutex>

namespace {
constexpr std::int64_t LONGEST_SILENCE = 1'000'000'000;

struct Moment {
    std::int64_t now;
    std::int64_t standstill;
};

Moment Look()
{
    static std::mutex lock;
    static Moment last{System::GetCounter(), 0};
    const std::lock_guard guard(lock);
    const std::int64_t now = System::GetCounter();
    if (now - last.now > LONGEST_SILENCE)
        last.standstill += now - last.now;
    last.now = now;
    return last;
}
} // namespace

std::int64_t GetStandstill()
{
    return Look().standstill;
}

std::int64_t GetRunningTime()
{
    const Moment moment = Look();
    return moment.now - moment.standstill;
}
