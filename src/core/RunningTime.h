#pragma once

#include <cstdint>

// Nanoseconds in which the program stood still as a whole, as in a machine that is paused, and those in which
// it has run. Whoever asks shows that it runs: after a second in which no thread has asked, it didn't.
std::int64_t GetStandstill();
std::int64_t GetRunningTime();
