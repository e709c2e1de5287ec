#include "Testing/BasicTests.h"

#include "core/Log.h"

namespace {
// Reports of many runs are compared by their texts: place and number stay as they are, wherever the code
// moves.
constexpr const char* place = ".\\Testing\\BasicTests";
constexpr int checkPointLine = 127;
constexpr int commandLine = 118;
} // namespace

void tmBasicTest::AddFailure(const std::string& message, int line, const char* file)
{
    m_failures.push_back(
        line > 0 && file ? FormatString("%s (Line: %i; File: %s)", message.c_str(), line, file) : message);
}

void tmCheckPoint::Check()
{
    if (!m_passed)
        AddFailure("Checkpoint " + GetName() + " is not checked.", checkPointLine, place);
}

void tmCMDTest::Check()
{
    if (!m_completed)
        AddFailure("the test is not completed", commandLine, place);
}
