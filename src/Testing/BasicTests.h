#pragma once

#include <string>
#include <vector>

// A test in an automatic run of the game, and its result.
class tmBasicTest
{
public:
    virtual ~tmBasicTest() = default;

    void SetName(const std::string& name, const std::string& group);
    const std::string& GetName() const { return m_name; }
    // The attribute "suite" in the report.
    const std::string& GetGroup() const { return m_group; }

    // --- Running ---

    // Brings the game into the state in which the test starts. The recording of its input also starts in this
    // state.
    virtual void Start() {}
    virtual void Run() = 0;

    // Starts to record the next input file of the test. The files are named "GROUP_NAME_1.mouse",
    // "GROUP_NAME_2.mouse" and so on. They are recorded in the folder "mouse" of the player's data, but
    // played from the folder "mouse" next to the program.
    virtual void PrepareMouseFolder();
    // Plays the next input file, and returns at its end. Adds a failure if the file can't be opened, or if
    // the program quits.
    virtual void PlayNextMouseFile();
    virtual void StopMouse();

    // --- The outcome ---

    // Adds a failure. Its message includes the file and line, unless the line is 0 or the file is null.
    void AddFailure(const std::string& message, int line, const char* file);
    void SetPassed(bool passed) { m_result.passed = passed; } // nothing calls it
    // Adds a failure if the run hasn't done what this test requires. Called when the report is written.
    virtual void Check() {}

    virtual void SetReported(bool) {}
    virtual bool IsReported() const = 0;
    bool HasPassed() const { return m_result.passed; }
    const std::vector<std::string>& GetFailures() const { return m_result.failures; }

private:
    struct tmTestResult {
        std::vector<std::string> failures;
        bool passed = true;
    };
    std::string GetMouseFileName(int number) const;

    std::string m_name;
    std::string m_group;
    int m_recordedFiles = 0;
    int m_playedFiles = 0;
    tmTestResult m_result;
};

// Base class of the game's own tests. They are only included in the report if they were run.
class tmTest : public tmBasicTest
{
public:
    void SetReported(bool reported) override { m_reported = reported; }
    bool IsReported() const override { return m_reported; }

private:
    bool m_reported = false;
};

// A point of the story that the run must reach.
class tmCheckPoint final : public tmBasicTest
{
public:
    void Run() override {}
    void Pass() { m_passed = true; }
    void Check() override;
    bool IsReported() const override { return true; }

private:
    bool m_passed = false;
};

// A test that the command line requests by "-Switch Value".
class tmCMDTest final : public tmBasicTest
{
public:
    tmCMDTest(const std::string& testSwitch, const std::string& value) : m_switch(testSwitch), m_value(value)
    {
    }
    const std::string& GetSwitch() const { return m_switch; }
    const std::string& GetValue() const { return m_value; }

    void Run() override {}
    void Complete() { m_completed = true; }
    bool IsCompleted() const { return m_completed; }
    void Check() override;
    bool IsReported() const override { return true; }

private:
    std::string m_switch;
    std::string m_value;
    bool m_completed = false;
};
