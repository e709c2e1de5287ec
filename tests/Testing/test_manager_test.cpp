/*
 * Checks how the test manager reads tests from a command line, follows their checkpoints and
 * results, and writes an XML report. A test is named by a switch and its value, such as -testAUTO
 * SE, and the later calls use the same pair. A report adds its counts to those already in the
 * file, so a case that writes twice to one path sees sums.
 */
#include "Testing/TestManager.h"
#include "support/Examples.h"
#include "support/GameTest.h"

namespace {
using testing::HasSubstr;

constexpr const char* play = AUTOMATIC_TEST;

class TestManagerTest : public GameTest
{
protected:
    TestManager m_tests;
};

// Each case needs a new TestManager, because ParseCommandLine adds to the tests of earlier calls.
TEST_F(TestManagerTest, SwitchesWithValuesAreTests)
{
    struct Case {
        const char* commandLine;
        bool testMode;
        bool hasGraphicsTest;
    };
    // The words are read as pairs of switch and value. A switch at the end has no value and a word
    // before the first switch is skipped, so neither makes a test. In the last case, -a takes
    // -Without as its value, which leaves Graphics without a switch.
    for (const Case& each :
         {Case{"", false, false}, Case{"-Without", false, false}, Case{"Graphics -Without", false, false},
          Case{"x -Without Graphics", true, true}, Case{"-a -Without Graphics", true, false}}) {
        TestManager tests;
        EXPECT_EQ(tests.ParseCommandLine(each.commandLine), each.testMode) << each.commandLine;
        EXPECT_EQ(tests.HasTest("-Without", "Graphics"), each.hasGraphicsTest) << each.commandLine;
        // A manager that has no tests at all must not count as finished either.
        EXPECT_FALSE(tests.AreAllTestsFinished()) << each.commandLine;
    }
}

TEST_F(TestManagerTest, TheReportCountsAllRuns)
{
    const std::string path = TempPath("report.xml");
    m_tests.ParseCommandLine("-testAUTO SE -Without Graphics");
    EXPECT_TRUE(m_tests.AddCheckPoint("Begin", play, play, "SE"));
    EXPECT_TRUE(m_tests.AddCheckPoint("End", play, play, "SE"));
    EXPECT_FALSE(m_tests.AddCheckPoint("Bonus", play, play, "CE"))
        << "CE isn't on the command line, so it must get no checkpoint";
    // The group ALL also passes a checkpoint that was added under another group.
    m_tests.PassCheckPoint("Begin", "ALL");
    m_tests.FinishTest("-Without", "Graphics");
    EXPECT_FALSE(m_tests.AreAllTestsFinished());
    m_tests.FailTest(play, "SE", "lost", 7, "file");
    m_tests.FinishTest(play, "SE");
    EXPECT_TRUE(m_tests.AreAllTestsFinished());
    EXPECT_THAT(m_tests.GetFirstFailure(), HasSubstr("-testAUTO SE: lost"));

    ASSERT_TRUE(m_tests.WriteReport(path));
    // The four tests are the two from the command line and the two checkpoints. The two failures
    // are the lost run and the checkpoint End, which was never passed.
    EXPECT_THAT(ReadFile(path),
                HasSubstr(R"(<unittest-results tests="4" failedtests="2" failures="2" time="0">)"));
    EXPECT_THAT(ReadFile(path), HasSubstr(R"(<test suite="-testAUTO" name="SE" time="0">)"));
    EXPECT_THAT(ReadFile(path), HasSubstr("lost (Line: 7; File: file)"));
    EXPECT_THAT(ReadFile(path),
                HasSubstr("Checkpoint End is not checked. (Line: 127; File: .\\Testing\\BasicTests)"));

    TestManager second;
    // This run is never finished, so it adds one failed test to the totals: 4 + 1 tests and 2 + 1
    // failures.
    second.ParseCommandLine("-testAUTO SE");
    second.WriteReport(path);
    EXPECT_THAT(ReadFile(path), HasSubstr(R"(tests="5" failedtests="3" failures="3")"));
    EXPECT_FALSE(second.WriteReport(TempPath("missing/report.xml")));
}

TEST_F(TestManagerTest, TheReportLooksLikeTheExampleInTheDocumentation)
{
    const std::string path = TempPath("report.xml");
    // The broken XML of an earlier report must be replaced as a whole.
    WriteFile(path, "<unittest-results tests=");
    m_tests.ParseCommandLine("-Without Graphics -testAUTO SE -Without Graphics");
    m_tests.AddCheckPoint("Begin of act 1", play, play, "SE");
    m_tests.AddCheckPoint("End of act 1", play, play, "SE");
    m_tests.FinishTest("-Without", "Graphics");
    m_tests.PassCheckPoint("Begin of act 1", play);
    m_tests.PassCheckPoint("End of act 1", "another group");
    m_tests.FailTest(play, "SE", "AutoPlay Dead lock. Stopped at locations Sisters_yard", 884, ".\\krAdventure");
    m_tests.FinishTest(play, "SE");
    m_tests.WriteReport(path);
    EXPECT_EQ(ReadFile(path),
              "<?xml version=\"1.0\" ?>\n" + GetExamples("unittest-results", "testing.md").at(0));
}

TEST_F(TestManagerTest, CountsThatAReportLacksStartAtZero)
{
    const std::string path = TempPath("report.xml");
    WriteFile(path, "<unittest-results failures='7'/>");
    m_tests.ParseCommandLine("-testAUTO SE");
    m_tests.WriteReport(path);
    // The 7 becomes 8 and keeps its place, while the two new counts start at 0 and follow it.
    EXPECT_THAT(ReadFile(path), HasSubstr(R"(failures="8" tests="1" failedtests="1")"));
}
} // namespace
