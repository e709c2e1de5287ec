#pragma once

#include <string>
#include <vector>

// One thing that an automatic run has to show, with what went wrong.
class tmBasicTest
{
public:
    virtual ~tmBasicTest() = default;

    void SetName(const std::string& name, const std::string& group);
    const std::string& GetName() const { return m_name; }
    // The "suite" of the report.
    const std::string& GetGroup() const { return m_group; }

    // --- Running ---

    // Brings the game to where the test, and the recording of its input, begins.
    virtual void Start() {}
    virtual void Run() = 0;

    // Its input files are numbered from 1, "GROUP_NAME_1.mouse". They are recorded into the folder "mouse" of
    // the player's data, and played from the one beside the program.
    virtual void PrepareMouseFolder();
    // Returns when the file has been played; one that is missing is a failure.
    virtual void PlayNextMouseFile();
    virtual void StopMouse();

    // --- The outcome ---

    // The place is left out without a line above 0 and a file.
    void AddFailure(const std::string& message, int line, const char* file);
    void SetPassed(bool passed) { m_result.passed = passed; } // nothing calls it
    // Adds the failure of what should have happened by the end of the run and didn't.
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

// Base of the game's own tests: such a test stands in the report once it has been run.
class tmTest : public tmBasicTest
{
public:
    void SetReported(bool reported) override { m_reported = reported; }
    bool IsReported() const override { return m_reported; }

private:
    bool m_reported = false;
};

// A point of the story that the run must come past.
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

// A test asked for on the command line, as "-Switch Value".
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
