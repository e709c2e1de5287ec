#include "core/Log.h"

#include "core/App.h"
#include "platform/System.h"

#include <algorithm>
#include <atomic>
#include <cstdarg>
#include <cstdint>
#include <cstdio>
#include <cstring>
#include <mutex>
#include <set>
#include <string_view>
#include <type_traits>

namespace {
constexpr std::size_t LINE_SIZE = 512;
constexpr std::size_t WIDE_SIZE = 1024;

// Not closed at exit: services still log while they are destroyed.
std::atomic<std::FILE*> logFile = nullptr;
// True if the log file couldn't be opened. failedPath then contains its path. Only the thread that clears the
// flag may use this path.
std::atomic<bool> hasOpenFailed = false;
std::string& failedPath = *new std::string;

// Create the DelayedLog when the program starts. It is then destroyed after the services whose destructors
// write to it.
[[maybe_unused]] DelayedLog& delayedLog = DelayedLog::Instance();

// The time of the first log line, from System::GetCounter. 0 before that line.
std::atomic<std::int64_t> firstLine = 0;

double SecondsSinceFirstLine()
{
    const std::int64_t now = System::GetCounter();
    std::int64_t first = 0;
    const bool isFirst = firstLine.compare_exchange_strong(first, now);
    // If two threads log the first line at the same time, `first` may be the later of the two times. Don't
    // return a negative number.
    return isFirst || now < first ? 0 : static_cast<double>(now - first) * 1e-9;
}

// The subject and format of each line that LogOnce has already written.
struct LoggedOnce {
    std::mutex lock;
    std::set<std::string> lines;
};

LoggedOnce& GetLoggedOnce()
{
    // Never destroyed: services still log at the end of the program.
    static LoggedOnce& logged = *new LoggedOnce;
    return logged;
}

const ResetAfterServices reset([] {
    firstLine = 0;
    GetLoggedOnce().lines.clear();
});

// Writes the text to an unbuffered file in one go. So lines of different threads never mix, and no line is
// lost if the program crashes.
void WriteWhole(std::FILE* file, const char* text, std::size_t length)
{
    std::fwrite(text, 1, length, file);
}

// Returns the log file. If OpenLog couldn't open it, tries again: a full disk may have free space by now.
std::FILE* FindLogFile()
{
    if (hasOpenFailed.exchange(false))
        OpenLog(std::string(failedPath));
    return logFile;
}

// Prints only in a test run or under a debugger. When a player runs the game, the terminal shows only serious
// errors.
void WriteDebugOutput(const char* text, std::size_t length)
{
    static const bool debugged = System::IsDebuggerAttached();
    if (debugged || App::IsTestMode())
        WriteWhole(stderr, text, length);
}

// Formats the text in a separate buffer first, because the arguments may point into `buffer`.
template <std::size_t SIZE>
const char* FormatInto(char (&buffer)[SIZE], const char* format, va_list arguments)
{
    char text[SIZE];
    const int length = std::vsnprintf(text, SIZE, format, arguments);
    if (length < 0)
        text[0] = '\0';
    std::memcpy(buffer, text,
                std::min<std::size_t>(static_cast<std::size_t>(std::max(length, 0)), SIZE - 1) + 1);
    return buffer;
}

// Builds a UTF-16 text. Drops characters that don't fit.
class WideText
{
public:
    void Add(char16_t unit, std::size_t count = 1)
    {
        for (; count > 0 && m_length < WIDE_SIZE - 1; --count)
            m_units[m_length++] = unit;
    }
    // Works like %s of printf: pads the text to the width, and cuts it to the precision. A precision of -1
    // means no limit.
    template <class Char>
    void AddText(const Char* text, std::size_t width, int precision, bool left)
    {
        std::size_t length = 0;
        while (text && length != static_cast<std::size_t>(precision) && text[length])
            ++length;
        const std::size_t fill = width - std::min(width, length);
        if (!left)
            Add(u' ', fill);
        for (std::size_t i = 0; i < length; ++i)
            Add(static_cast<std::make_unsigned_t<Char>>(text[i]));
        if (left)
            Add(u' ', fill);
    }
    void CopyTo(char16_t* buffer)
    {
        m_units[m_length] = 0;
        std::copy_n(m_units, m_length + 1, buffer);
    }

private:
    char16_t m_units[WIDE_SIZE];
    std::size_t m_length = 0;
};

// One conversion in a format of FormatStringW: %[flags][width][.precision][size]type.
struct Conversion {
    std::string narrow = "%"; // the same conversion for the 8-bit printf
    bool left = false;
    int width = 0;
    int precision = -1;
    std::string size;
    char16_t type = 0;

    // Reads the conversion after the '%', and moves p to the character that follows the conversion.
    explicit Conversion(const char16_t*& p)
    {
        const auto isOneOf = [&](std::u16string_view units) {
            return *p && units.find(*p) != std::u16string_view::npos;
        };
        const auto readNumber = [&] {
            int number = 0;
            for (; isOneOf(u"0123456789"); narrow += static_cast<char>(*p++))
                number = std::min(number * 10 + (*p - u'0'), static_cast<int>(WIDE_SIZE));
            return number;
        };
        for (; isOneOf(u"-+ #0"); narrow += static_cast<char>(*p++))
            left = left || *p == u'-';
        width = readNumber();
        if (*p == u'.') {
            narrow += static_cast<char>(*p++);
            precision = readNumber();
        }
        while (isOneOf(u"hljzt"))
            size += static_cast<char>(*p++);
        if (*p)
            type = *p++;
        narrow += size + static_cast<char>(type);
    }
};
} // namespace

void OpenLog(const std::string& path)
{
    if (std::FILE* emptied = std::fopen(path.c_str(), "w"))
        std::fclose(emptied);
    std::FILE* file = std::fopen(path.c_str(), "a");
    if (file)
        std::setvbuf(file, nullptr, _IONBF, 0);
    if (std::FILE* previous = logFile.exchange(file))
        std::fclose(previous);
    failedPath = path;
    hasOpenFailed = !file && !path.empty();
}

void Log(const char* format, ...)
{
    char line[LINE_SIZE + 1];
    const int prefix = std::snprintf(line, LINE_SIZE, "%.3f # ", SecondsSinceFirstLine());
    va_list arguments;
    va_start(arguments, format);
    std::vsnprintf(line + prefix, LINE_SIZE - static_cast<std::size_t>(prefix), format, arguments);
    va_end(arguments);

    const std::size_t length = std::strlen(line);
    line[length] = '\n';
    if (std::FILE* file = FindLogFile())
        WriteWhole(file, line, length + 1);
    WriteDebugOutput(line, length + 1);
}

void LogOnce(std::string_view subject, const char* format, ...)
{
    LoggedOnce& logged = GetLoggedOnce();
    if (const std::lock_guard guard(logged.lock); !logged.lines.insert(std::string(subject) + format).second)
        return;

    char text[LINE_SIZE];
    va_list arguments;
    va_start(arguments, format);
    std::vsnprintf(text, LINE_SIZE, format, arguments);
    va_end(arguments);
    Log("%s", text);
}

void DebugOutput(const char* text)
{
    WriteDebugOutput(text, std::strlen(text));
}

const char* FormatString(const char* format, ...)
{
    thread_local char buffer[LINE_SIZE];
    va_list arguments;
    va_start(arguments, format);
    const char* text = FormatInto(buffer, format, arguments);
    va_end(arguments);
    return text;
}

const char* FormatString2(const char* format, ...)
{
    thread_local char buffer[LINE_SIZE];
    va_list arguments;
    va_start(arguments, format);
    const char* text = FormatInto(buffer, format, arguments);
    va_end(arguments);
    return text;
}

// The standard library's wide printf needs wchar_t, whose size differs from char16_t. So this function reads
// the format itself, and uses the 8-bit printf only for numbers.
const char16_t* FormatStringW(const char16_t* format, ...)
{
    thread_local char16_t buffer[WIDE_SIZE];
    WideText text;
    va_list arguments;
    va_start(arguments, format);
    const char16_t* p = format;
    while (*p) {
        if (*p != u'%') {
            text.Add(*p++);
            continue;
        }
        const Conversion conversion(++p);
        const auto addNumber = [&](auto value) {
            char digits[WIDE_SIZE];
            std::snprintf(digits, sizeof digits, conversion.narrow.c_str(), value);
            text.AddText(digits, 0, -1, false);
        };
        const auto addText = [&](const auto* value) {
            text.AddText(value, static_cast<std::size_t>(conversion.width), conversion.precision,
                         conversion.left);
        };
        switch (conversion.type) {
        case u's':
            if (conversion.size == "h")
                addText(va_arg(arguments, const char*));
            else
                addText(va_arg(arguments, const char16_t*));
            break;
        case u'c': {
            const char16_t unit[] = {static_cast<char16_t>(va_arg(arguments, int)), 0};
            addText(unit);
            break;
        }
        case u'd':
        case u'i':
        case u'u':
        case u'x':
        case u'X':
        case u'o':
            if (conversion.size.empty() || conversion.size[0] == 'h')
                addNumber(va_arg(arguments, int));
            else
                addNumber(va_arg(arguments, long));
            break;
        case u'f':
        case u'F':
        case u'e':
        case u'E':
        case u'g':
        case u'G':
            addNumber(va_arg(arguments, double));
            break;
        default:
            text.Add(conversion.type);
        }
    }
    va_end(arguments);
    text.CopyTo(buffer);
    return buffer;
}

void DelayedLog::Add(const char* format, ...)
{
    char text[LINE_SIZE];
    va_list arguments;
    va_start(arguments, format);
    if (std::vsnprintf(text, sizeof text, format, arguments) >= 0)
        m_lines.emplace_back(text);
    va_end(arguments);
}

void DelayedLog::Save()
{
    std::FILE* file = FindLogFile();
    if (m_lines.empty() || !file)
        return;
    std::string text = "DelayedLog: Saving records...\n\n";
    for (const std::string& line : m_lines)
        text += line + "\n";
    text += "DelayedLog: Saving records done...\n\n";
    WriteWhole(file, text.data(), text.size());
    m_lines.clear();
}
