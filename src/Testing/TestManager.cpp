/*
 * Holds the tests of a run, and merges their results into an XML report that can span several
 * runs. The command line adds its tests first, and checkpoints are only added while such a test is
 * still running. The game then completes or passes them by name, and suites run tests directly.
 * Failures for what never happened appear only when WriteReport calls Check, so the report belongs
 * at the end of the run.
 */
#include "Testing/TestManager.h"

#include "core/Log.h"
#include "core/StringUtils.h"
#include "platform/System.h"
#include "ui/PanelManager.h"

#include <tinyxml.h>

#include <algorithm>
#include <utility>

namespace {
// An empty group and "ALL" match every test, so FindTest without a group returns the first test of
// that name in any group.
bool IsInGroup(const tmBasicTest& test, std::string_view group)
{
    return group.empty() || group == "ALL" || test.GetGroup() == group;
}

// Reads the report of the earlier runs, and returns its root element. If there is no readable report, creates
// a new one.
TiXmlElement& OpenReport(TiXmlDocument& document, const std::string& path)
{
    if (!document.LoadFile(path.c_str()) || !document.RootElement()) {
        // A failed load may leave parts of the file in the document, so empty it before building
        // the new report.
        document.Clear();
        document.LinkEndChild(new TiXmlDeclaration("1.0", "", ""));
        auto* results = new TiXmlElement("unittest-results");
        for (const char* count : {"tests", "failedtests", "failures", "time"})
            results->SetAttribute(count, 0);
        document.LinkEndChild(results);
    }
    return *document.RootElement();
}

void AddToCount(TiXmlElement& results, const char* name, std::size_t count)
{
    // The total stays 0 if the attribute is missing or isn't a number, so counting then starts
    // afresh.
    int total = 0;
    results.QueryIntAttribute(name, &total);
    results.SetAttribute(name, std::to_string(total + static_cast<long long>(count)));
}

void AddToReport(TiXmlElement& results, const tmBasicTest& test)
{
    auto* element = new TiXmlElement("test");
    element->SetAttribute("suite", test.GetGroup());
    element->SetAttribute("name", test.GetName());
    element->SetAttribute("time", 0);
    // The document owns the element from here on, but the pointer stays valid for adding the
    // failures below.
    results.LinkEndChild(element);

    const bool failed = !test.HasPassed();
    AddToCount(results, "tests", 1);
    AddToCount(results, "failedtests", failed ? 1 : 0);
    // A test with two messages adds 1 to "tests", 1 to "failedtests" and 2 to "failures".
    AddToCount(results, "failures", failed ? test.GetFailures().size() : 0);
    if (!failed)
        return;
    for (const std::string& message : test.GetFailures()) {
        auto* failure = new TiXmlElement("failure");
        failure->SetAttribute("message", message);
        element->LinkEndChild(failure);
    }
}
} // namespace

// --- The tests of the command line ---

bool TestManager::ParseCommandLine(const std::string& commandLine)
{
    const std::vector<std::string> pieces = Split(commandLine, ' ');
    // "-testAUTO SE -testAUTO CE" gives two tests, both in the group "-testAUTO", with the names
    // "SE" and "CE". The piece after a switch is always its value, even if it starts with a dash
    // too. A switch at the very end has no value and is ignored.
    for (std::size_t i = 0; i + 1 < pieces.size(); ++i)
        if (pieces[i].starts_with('-')) {
            const std::string& testSwitch = pieces[i];
            const std::string& value = pieces[++i];
            // Ignore a repeated switch with the same value: FinishTest would only complete the first of the
            // two tests.
            if (!HasTest(testSwitch, value))
                m_commandTests.push_back(
                    AddTest(value, testSwitch, std::make_unique<tmCMDTest>(testSwitch, value)));
        }
    return IsTestMode();
}

tmCMDTest* TestManager::FindCommandTest(std::string_view testSwitch, std::string_view value) const
{
    const auto found = std::ranges::find_if(m_commandTests, [&](const tmCMDTest* test) {
        return test->GetSwitch() == testSwitch && test->GetValue() == value;
    });
    return found == m_commandTests.end() ? nullptr : *found;
}

bool TestManager::HasTest(std::string_view testSwitch, std::string_view value) const
{
    return FindCommandTest(testSwitch, value) != nullptr;
}

bool TestManager::IsTestRunning(std::string_view testSwitch, std::string_view value) const
{
    const tmCMDTest* test = FindCommandTest(testSwitch, value);
    // A failure doesn't end a test: it counts as running until FinishTest is called. A test that
    // wasn't requested never runs.
    return test && !test->IsCompleted();
}

void TestManager::FailTest(std::string_view testSwitch, std::string_view value, const std::string& message,
                           int line, const char* file)
{
    if (tmCMDTest* test = FindCommandTest(testSwitch, value))
        test->AddFailure(message, line, file);
}

void TestManager::FinishTest(std::string_view testSwitch, std::string_view value)
{
    if (tmCMDTest* test = FindCommandTest(testSwitch, value))
        test->Complete();
}

bool TestManager::AreAllTestsFinished() const
{
    // all_of is also true for an empty list, so the list alone couldn't tell a run without command
    // tests from a finished one.
    return IsTestMode() && std::ranges::all_of(m_commandTests, &tmCMDTest::IsCompleted);
}

// --- Checkpoints ---

tmCheckPoint* TestManager::AddCheckPoint(const std::string& name, const std::string& group,
                                         std::string_view testSwitch, std::string_view value)
{
    // A checkpoint that is added but never passed becomes a failure in the report. So add it only
    // while the command test that should reach it is running; otherwise, the caller gets null.
    return IsTestRunning(testSwitch, value) ? AddTest(name, group, std::make_unique<tmCheckPoint>())
                                            : nullptr;
}

void TestManager::PassCheckPoint(std::string_view name, std::string_view group)
{
    // The cast gives null if nothing is found, or if the first match is a test of another kind. In
    // both cases, nothing happens.
    if (auto* checkPoint = dynamic_cast<tmCheckPoint*>(FindTest(name, group)))
        checkPoint->Pass();
}

// --- Tests of any kind ---

tmBasicTest* TestManager::FindTest(std::string_view name, std::string_view group) const
{
    for (const auto& test : m_tests)
        if (test->GetName() == name && IsInGroup(*test, group))
            return test.get();
    return nullptr;
}

void TestManager::RunSuite(std::string_view suite)
{
    // Use an index, because a test may add other tests to the list.
    for (std::size_t i = 0; i < m_tests.size(); ++i) {
        // Refer to the test itself, not to its entry in the list: the entry may move when Run adds
        // tests.
        tmBasicTest& test = *m_tests[i];
        if (!IsInGroup(test, suite))
            continue;
        test.Start();
        test.Run();
        test.SetReported(true);
        // Close the panels that the test has left open, so that the next test doesn't start with
        // them.
        PanelManager::Instance().CloseAllPanels(false);
    }
}

// --- Recorded input ---

void TestManager::ShowSelectTest()
{
    if (IsRecordingTest())
        StopCurrentTest();
    else
        PanelManager::Instance().AddPanel("SelectTest");
}

void TestManager::RecordTest(std::string_view name, std::string_view group)
{
    if (tmBasicTest* test = FindTest(name, group)) {
        m_currentTest = test;
        // Start comes before the recording, so the input file only holds what happens after the
        // test's initial state is reached.
        test->Start();
        test->PrepareMouseFolder();
    }
}

void TestManager::StopCurrentTest()
{
    // Clears the pointer first, so a second call does nothing.
    if (tmBasicTest* test = std::exchange(m_currentTest, nullptr))
        test->StopMouse();
}

// --- The end ---

bool TestManager::WriteReport(const std::string& path)
{
    // Call this once per run. Each call adds all reported tests to the file again, and Check would
    // add its failures a second time.
    TiXmlDocument document;
    TiXmlElement& results = OpenReport(document, path);
    for (const auto& test : m_tests)
        if (test->IsReported()) {
            // Check may add a failure, so it must run before the result is read.
            test->Check();
            AddToReport(results, *test);
        }

    TiXmlPrinter text;
    document.Accept(&text);
    const bool written = System::ReplaceFile(path, text.CStr(), text.Size());
    if (!written)
        Log("Can't write the test report %s", path.c_str());
    return written;
}

std::string TestManager::GetFirstFailure() const
{
    // Before WriteReport has called Check, this misses tests that weren't completed and
    // checkpoints that weren't reached. Afterwards, the text may start with "-testAUTO SE: the
    // test is not completed".
    for (const auto& test : m_tests)
        if (test->IsReported() && !test->GetFailures().empty())
            return test->GetGroup() + " " + test->GetName() + ": " + test->GetFailures().front();
    return "";
}
