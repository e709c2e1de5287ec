#pragma once

#include "core/Singleton.h"

#include <string>
#include <string_view>
#include <vector>

#define PRINTF_LIKE(text, first) __attribute__((__format__(__printf__, text, first)))

// Starts an empty log file at this path. Before this call, lines only go to the debugger output.
void OpenLog(const std::string& path);

// Writes one line, "seconds since the first line # message", to the log file and the debugger output.
void Log(const char* format, ...) PRINTF_LIKE(1, 2);

// Like Log, but writes only one line for each subject and format. The subject is, for example, a file name.
// Use this function for mistakes that would otherwise fill the log.
void LogOnce(std::string_view subject, const char* format, ...) PRINTF_LIKE(2, 3);

// Writes a message for developers to the debugger output, but not to the log. The text is written unchanged.
//
// The debugger output is standard error in a test run, or if the program was started under a debugger.
// Otherwise the text is discarded.
void DebugOutput(const char* text);

// Formats a text like printf. The result is valid until the same thread calls the same function again.
const char* FormatString(const char* format, ...) PRINTF_LIKE(1, 2);
const char* FormatString2(const char* format, ...) PRINTF_LIKE(1, 2);
// Like FormatString, but %s and %ls take UTF-16 texts, and %hs takes 8-bit texts.
const char16_t* FormatStringW(const char16_t* format, ...);

// Collects lines during time-critical work. Save then appends them to the log file in one go.
class DelayedLog : public Singleton<DelayedLog>
{
public:
    ~DelayedLog() { Save(); }

    void Add(const char* format, ...) PRINTF_LIKE(2, 3);
    void Save();

private:
    std::vector<std::string> m_lines;
};
