#pragma once

#include "Testing/BasicTests.h"
#include "Testing/MouseRecorder.h"
#include "core/Singleton.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

// The command-line switch that starts the automatic play-through. The group of its checkpoints has the same
// name.
inline constexpr const char* AUTOMATIC_TEST = "-testAUTO";

// Manages the automatic tests of the program: the tests that the command line requests, the checkpoints that
// a run must reach, the tests that play recorded input, and the report. As the name of a group, "ALL" or an
// empty text means all groups.
class TestManager : public Singleton<TestManager>
{
public:
    // --- The tests of the command line. These functions ignore unknown tests ---

    // Adds a test for each switch that is followed by a value, such as "-Without Graphics". True if there are
    // any tests.
    bool ParseCommandLine(const std::string& commandLine);
    bool IsTestMode() const { return !m_commandTests.empty(); }

    tmCMDTest* FindCommandTest(std::string_view testSwitch, std::string_view value) const;
    bool HasTest(std::string_view testSwitch, std::string_view value) const;
    bool IsTestRunning(std::string_view testSwitch, std::string_view value) const;
    void FailTest(std::string_view testSwitch, std::string_view value, const std::string& message, int line,
                  const char* file);
    void FinishTest(std::string_view testSwitch, std::string_view value);
    // Once this is true, the program ends.
    bool AreAllTestsFinished() const;

    // --- Checkpoints ---

    // Adds the checkpoint only while the test with this switch and value is running. Otherwise returns null.
    tmCheckPoint* AddCheckPoint(const std::string& name, const std::string& group,
                                std::string_view testSwitch, std::string_view value);
    void PassCheckPoint(std::string_view name, std::string_view group);

    // --- Tests of any kind ---

    template <class Test>
    Test* AddTest(const std::string& name, const std::string& group, std::unique_ptr<Test> test)
    {
        test->SetName(name, group);
        return static_cast<Test*>(m_tests.emplace_back(std::move(test)).get());
    }
    // Returns the group's first test with this name, or null.
    tmBasicTest* FindTest(std::string_view name, std::string_view group) const;
    // Runs the tests of this group one after another, and closes all panels after each test.
    void RunSuite(std::string_view suite);

    // --- Recorded input ---

    // Opens the panel "SelectTest". If a test is being recorded, ends the recording instead.
    void ShowSelectTest();
    // Calls the test's Start, and then records the test's next input file.
    void RecordTest(std::string_view name, std::string_view group);
    bool IsRecordingTest() const { return m_currentTest && m_recorder.IsRecording(); }
    void StopCurrentTest();

    bool StartRecording(const std::string& path) { return m_recorder.StartRecording(path); }
    bool PlayMouse(const std::string& path) { return m_recorder.Play(path); }
    void StopMouse() { m_recorder.Stop(); }

    // --- The end ---

    // Adds the results of this run to the report file, which also contains those of earlier runs. False if
    // the file can't be written.
    bool WriteReport(const std::string& path);
    // Returns the first failure of this run. Empty if all tests have passed. Call WriteReport first, because
    // it checks the tests.
    std::string GetFirstFailure() const;

private:
    std::vector<std::unique_ptr<tmBasicTest>> m_tests;
    std::vector<tmCMDTest*> m_commandTests;
    MouseRecorder m_recorder;
    // The test whose input is being recorded.
    tmBasicTest* m_currentTest = nullptr;
};
