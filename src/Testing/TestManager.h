#pragma once

#include "Testing/BasicTests.h"
#include "Testing/MouseRecorder.h"
#include "core/Singleton.h"

#include <memory>
#include <string>
#include <vector>

// The automatic tests of the program: what the command line asks for, the points that a run must pass, and
// the report.
class TestManager : public Singleton<TestManager>
{
public:
    // Every switch with a value behind it is a test: "-Without Graphics". True when there is any.
    bool ParseCommandLine(const std::string& commandLine);
    bool IsTestMode() const { return !m_commandTests.empty(); }

    bool HasTest(const std::string& name, const std::string& value) const;
    bool IsTestRunning(const std::string& name, const std::string& value) const;
    void FinishTest(const std::string& name, const std::string& value);
    void FailTest(const std::string& name, const std::string& value, const std::string& message, int line,
                  const char* file);
    bool AreAllTestsFinished() const;

    // Only while the test of this switch and value runs, else null.
    tmCheckPoint* AddCheckPoint(const std::string& name, const std::string& group,
                                const std::string& testSwitch, const std::string& testValue);
    void PassCheckPoint(const std::string& name, const std::string& group);
    // The first of that name; an empty group and "ALL" stand for every group.
    tmBasicTest* FindTest(const std::string& name, const std::string& group) const;

    // Adds the tests of this run to the report, which counts all runs. False when it can't be written.
    bool WriteReport(const std::string& path);

    MouseRecorder& GetRecorder() { return m_recorder; }

private:
    tmCMDTest* FindCommandTest(const std::string& name, const std::string& value) const;
    template <class Test>
    Test* AddTest(std::unique_ptr<Test> test, const std::string& name, const std::string& group);

    std::vector<std::unique_ptr<tmBasicTest>> m_tests;
    std::vector<tmCMDTest*> m_commandTests;
    MouseRecorder m_recorder;
};
