#pragma once

#include "Testing/BasicTests.h"
#include "Testing/MouseRecorder.h"
#include "core/Singleton.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

// The switch of the automatic play-through, and the group of its checkpoints.
inline constexpr const char* AUTOMATIC_TEST = "-testAUTO";

// The automatic tests of the program: what the command line asks for, the points that a run must pass, the
// tests that play recorded input, and the report. The group "ALL", or an empty one, stands for every group.
class TestManager : public Singleton<TestManager>
{
public:
    // --- The tests of the command line. An unknown one is passed over ---

    // Every switch with a value behind it is a test: "-Without Graphics". True when there is any.
    bool ParseCommandLine(const std::string& commandLine);
    bool IsTestMode() const { return !m_commandTests.empty(); }

    tmCMDTest* FindCommandTest(std::string_view testSwitch, std::string_view value) const;
    bool HasTest(std::string_view testSwitch, std::string_view value) const;
    bool IsTestRunning(std::string_view testSwitch, std::string_view value) const;
    void FailTest(std::string_view testSwitch, std::string_view value, const std::string& message, int line,
                  const char* file);
    void FinishTest(std::string_view testSwitch, std::string_view value);
    // The program then ends.
    bool AreAllTestsFinished() const;

    // --- Checkpoints ---

    // Only while the test of this switch and value runs, else null.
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
    // The first of that name, or null.
    tmBasicTest* FindTest(std::string_view name, std::string_view group) const;
    // One after the other, each on an empty screen.
    void RunSuite(std::string_view suite);

    // --- Recorded input ---

    // Opens the panel "SelectTest"; while a test is being recorded it ends that instead.
    void ShowSelectTest();
    // Starts the test and records its next input file.
    void RecordTest(std::string_view name, std::string_view group);
    bool IsRecordingTest() const { return m_currentTest && m_recorder.IsRecording(); }
    void StopCurrentTest();

    bool StartRecording(const std::string& path) { return m_recorder.StartRecording(path); }
    bool PlayMouse(const std::string& path) { return m_recorder.Play(path); }
    void StopMouse() { m_recorder.Stop(); }

    // --- The end ---

    // Adds the tests of this run to the report, which counts all runs. False when it can't be written.
    bool WriteReport(const std::string& path);
    // What the first test that failed has found; empty when all have passed. Known once the report is written.
    std::string GetFirstFailure() const;

private:
    std::vector<std::unique_ptr<tmBasicTest>> m_tests;
    std::vector<tmCMDTest*> m_commandTests;
    MouseRecorder m_recorder;
    // The one whose input is being recorded.
    tmBasicTest* m_currentTest = nullptr;
};
