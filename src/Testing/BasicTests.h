#pragma once

#include <string>
#include <vector>

// One thing that an automatic run has to show, with what went wrong.
class tmBasicTest
{
public:
    virtual ~tmBasicTest() = default;
    // Adds the failure of what should have happened by the end of the run and didn't.
    virtual void Check() = 0;

    void AddFailure(const std::string& message, int line, const char* file);
    bool HasPassed() const { return m_failures.empty(); }
    const std::vector<std::string>& GetFailures() const { return m_failures; }

    void SetName(const std::string& name, const std::string& group)
    {
        m_name = name;
        m_group = group;
    }
    const std::string& GetName() const { return m_name; }
    const std::string& GetGroup() const { return m_group; }

private:
    std::string m_name;
    std::string m_group;
    std::vector<std::string> m_failures;
};

// A point of the story that the run must come past.
class tmCheckPoint : public tmBasicTest
{
public:
    void Check() override;
    void Pass() { m_passed = true; }

private:
    bool m_passed = false;
};

// A test asked for on the command line, as "-Switch Value".
class tmCMDTest : public tmBasicTest
{
public:
    tmCMDTest(const std::string& name, const std::string& value) : m_switch(name), m_value(value) {}
    void Check() override;

    bool Is(const std::string& name, const std::string& value) const
    {
        return m_switch == name && m_value == value;
    }
    void Complete() { m_completed = true; }
    bool IsCompleted() const { return m_completed; }

private:
    std::string m_switch;
    std::string m_value;
    bool m_completed = false;
};
