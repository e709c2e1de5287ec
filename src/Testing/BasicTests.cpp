/*
 * Names the recordings of a test, hands recording and playback on to the TestManager, and collects
 * failure messages. Recording and playback count their files separately, so a test must play its
 * files in the order in which it recorded them. Checkpoints and command tests fail only in Check,
 * which looks at a flag that the run should have set by then.
 */
#include "Testing/BasicTests.h"

#include "Testing/TestManager.h"
#include "app/Application.h"
#include "app/IPlatformApplication.h"
#include "core/RunSettings.h"

namespace {
// The source file and lines that failures report. Reports of different runs are compared as text, so don't
// change these values when the code moves.
constexpr const char* PLACE = ".\\Testing\\BasicTests";
constexpr int CHECK_POINT_LINE = 127;
constexpr int COMMAND_TEST_LINE = 118;
} // namespace

void tmBasicTest::SetName(const std::string& name, const std::string& group)
{
    m_name = name;
    m_group = group;
}

// --- Recorded input ---

std::string tmBasicTest::GetMouseFileName(int number) const
{
    return m_group + "_" + m_name + "_" + std::to_string(number) + ".mouse";
}

void tmBasicTest::PrepareMouseFolder()
{
    const Application* application = Application::Current();
    IPlatformApplication* platform = application ? application->GetPlatformApplication() : nullptr;
    if (!platform)
        return;
    const std::string folder = GetRunSettings().appDataPath + "/mouse";
    if (!platform->DirectoryExists(folder))
        platform->CreateDirectory(folder);
    // The number is only used up here, so a call without a platform leaves no gap in the file
    // names.
    TestManager::Instance().StartRecording(folder + "/" + GetMouseFileName(++m_recordedFiles));
}

void tmBasicTest::PlayNextMouseFile()
{
    const std::string path = "mouse/" + GetMouseFileName(++m_playedFiles);
    // The number counts even if the playback fails, so the next call goes on to the following
    // file.
    if (!TestManager::Instance().PlayMouse(path))
        AddFailure("the recording " + path + " was not played", 0, nullptr);
}

void tmBasicTest::StopMouse()
{
    TestManager::Instance().StopMouse();
}

// --- The outcome ---

void tmBasicTest::AddFailure(const std::string& message, int line, const char* file)
{
    m_result.passed = false;
    m_result.failures.push_back(
        line > 0 && file ? message + " (Line: " + std::to_string(line) + "; File: " + file + ")" : message);
}

void tmCheckPoint::Check()
{
    if (!m_passed)
        AddFailure("Checkpoint " + GetName() + " is not checked.", CHECK_POINT_LINE, PLACE);
}

void tmCMDTest::Check()
{
    if (!m_completed)
        AddFailure("the test is not completed", COMMAND_TEST_LINE, PLACE);
}
