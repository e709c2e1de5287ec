#pragma once

#include "core/Singleton.h"

#include <string>
#include <string_view>
#include <vector>

#define PRINTF_LIKE(text, first) __attribute__((__format__(__printf__, text, first)))

// Empties the log file at this path; until then lines only reach the debugger output.
void OpenLog(const std::string& path);

// Writes one line, "seconds since the first line # message", to the log file and the debugger output.
void Log(const char* format, ...) PRINTF_LIKE(1, 2);

// For a mistake that many run into: of the lines of one format, only the first about each subject is written.
void LogOnce(std::string_view subject, const char* format, ...) PRINTF_LIKE(2, 3);

// Messages for developers that don't belong into the log; written as they stand. The debugger output is
// standard error, in a test run or when the program was started under a debugger; else it goes nowhere.
void DebugOutput(const char* text);

// printf into a buffer that lasts until the same thread's next call of the same function.
const char* FormatString(const char* format, ...) PRINTF_LIKE(1, 2);
const char* FormatString2(const char* format, ...) PRINTF_LIKE(1, 2);
// %s and %ls take UTF-16 texts, %hs 8-bit ones.
const char16_t* FormatStringW(const char16_t* format, ...);

// Collects lines while time is short, and appends them to the log file in one go.
class DelayedLog : public Singleton<DelayedLog>
{
public:
    ~DelayedLog() { Save(); }

    void Add(const char* format, ...) PRINTF_LIKE(2, 3);
    void Save();

private:
    std::vector<std::string> m_lines;
};
