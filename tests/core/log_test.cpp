/*
 * Checks the log, the delayed log and the text formatter, mostly against files in a temporary
 * folder. A file test opens a log, writes to it and reads the file back, and it compares patterns
 * where a line begins with a time. The open log belongs to the whole process, so the order of
 * OpenLog, the writes and the read decides what a test sees.
 */
#include "core/Log.h"

#include "core/App.h"
#include "support/TempFolder.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <thread>

using testing::EndsWith;
using testing::MatchesRegex;

namespace {
// Returns only the lines that end with a newline. For "a\nb" the result is just "a", so an
// unfinished last line shows up as a wrong count.
std::vector<std::string> Lines(const std::string& text)
{
    std::vector<std::string> lines;
    std::size_t begin = 0;
    for (std::size_t end; (end = text.find('\n', begin)) != text.npos; begin = end + 1)
        lines.push_back(text.substr(begin, end - begin));
    return lines;
}

TEST(Log, EmptiesTheFileAndWritesTimedLines)
{
    const TempFolder folder;
    OpenLog(folder.Write("a.log", "the last run\n"));
    Log("%s", "100%s");
    Log("%s", std::string(600, 'x').c_str());

    const std::vector<std::string> lines = Lines(folder.Read("a.log"));
    ASSERT_EQ(lines.size(), 2u);
    EXPECT_THAT(lines[0], MatchesRegex("0\\.[0-9]{3} # 100%s"));
    // The limit includes the time. After eight characters such as "0.012 # ", 503 of the 600
    // letters remain.
    EXPECT_EQ(lines[1].size(), 511u);
    OpenLog("");
}

TEST(Log, BeginsAsSoonAsItsFolderIsThere)
{
    const TempFolder folder;
    OpenLog(folder.Path("later/a.log"));
    Log("lost");
    std::filesystem::create_directory(folder.Path("later"));
    Log("kept");
    Log("kept");
    EXPECT_EQ(Lines(folder.Read("later/a.log")).size(), 2u);
    OpenLog("");
}

TEST(Log, OnlyATestRunWritesToTheTerminal)
{
    // The loop ends with true, so the test mode stays on for the tests that run later in this
    // process.
    for (const bool testRun : {false, true}) {
        App::SetTestMode(testRun);
        testing::internal::CaptureStderr();
        Log("a line");
        DebugOutput("a trace");
        EXPECT_THAT(testing::internal::GetCapturedStderr(),
                    MatchesRegex(testRun ? ".* # a line\na trace" : ""));
    }
}

TEST(Log, LinesOfSeveralThreadsAreNotMixed)
{
    const TempFolder folder;
    OpenLog(folder.Path("a.log"));
    std::vector<std::thread> threads;
    for (const char letter : {'a', 'b', 'c', 'd'}) {
        // The letter is captured by value, because the loop variable is gone before the thread
        // ends.
        threads.emplace_back([letter] {
            for (int i = 0; i < 200; ++i)
                Log("%s", FormatString("<%s>", std::string(50, letter).c_str()));
        });
    }
    for (std::thread& thread : threads)
        thread.join();

    const std::vector<std::string> lines = Lines(folder.Read("a.log"));
    EXPECT_EQ(lines.size(), 800u);
    for (const std::string& line : lines)
        EXPECT_THAT(line, MatchesRegex("[0-9.]+ # <(a{50}|b{50}|c{50}|d{50})>"));
    OpenLog("");
}

TEST(Log, DelayedLinesAreAppendedOnce)
{
    const TempFolder folder;
    DelayedLog::Instance().Add("%i", 1); // there is no file yet, so the line is kept
    DelayedLog::Instance().Save();
    OpenLog(folder.Path("a.log"));
    DelayedLog::Instance().Add("%i", 2);
    DelayedLog::Instance().Save();
    // The second call has nothing left to write, so neither the lines nor the header may appear
    // again.
    DelayedLog::Instance().Save();
    EXPECT_EQ(folder.Read("a.log"),
              "DelayedLog: Saving records...\n\n1\n2\nDelayedLog: Saving records done...\n\n");
    OpenLog("");
}

TEST(Format, AResultCanBeAnArgumentOfTheNextCall)
{
    EXPECT_STREQ(FormatString("<%s>", FormatString("<%s>", "a")), "<<a>>");
    EXPECT_EQ(std::string(FormatString("%s", std::string(600, 'x').c_str())).size(), 511u);
    // Both pointers are in use at the same time, so the second call must not overwrite the first
    // result.
    const char* const first = FormatString("%i", 1);
    const char* const second = FormatString2("%i", 2);
    EXPECT_EQ(std::string(first) + second, "12");
}

TEST(Format, WideTexts)
{
    const auto format = [](auto... arguments) { return std::u16string(FormatStringW(arguments...)); };
    EXPECT_EQ(format(u"%s has %i of %02d %%", u"\u0416\u20AC", 7, 9), u"\u0416\u20AC has 7 of 09 %");
    EXPECT_EQ(format(u"%hs|%5s|%-4ls|%.2s", "old", u"ab", u"c", u"xyz"), u"old|   ab|c   |xy");
    EXPECT_EQ(format(u"%.1f %c %X %ld", 2.25, u'\u00E9', 255, 1L << 40), u"2.2 \u00E9 FF 1099511627776");
    // A null text prints nothing, and neither does a lone percent sign at the end of the format.
    EXPECT_EQ(format(u"%s%", static_cast<const char16_t*>(nullptr)), u"");
    EXPECT_EQ(format(u"%s", std::u16string(2000, u'x').c_str()).size(), 1023u);
}
} // namespace
