#pragma once

#include <cstdint>

// GetSuspendedTime returns the nanoseconds for which the whole program was suspended, for example together
// with a virtual machine. GetRunningTime returns System::GetCounter without that time.
//
// If no thread calls either function for more than a second, the program counts as suspended for that time.
// So call one of them regularly.
std::int64_t GetSuspendedTime();
std::int64_t GetRunningTime();
