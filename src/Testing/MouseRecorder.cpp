/*
 * Starts recordings and playbacks with the mouse buttons reset, after ending whatever ran before.
 * A recording goes on after the call returns, while Play runs the program's passes itself and
 * returns only when the playback is over. The state lives in InputRecord, so destroying one
 * recorder also stops what another has started.
 */
#include "Testing/MouseRecorder.h"

#include "app/Application.h"
#include "app/IPlatformApplication.h"
#include "core/App.h"
#include "core/InputRecord.h"
#include "core/Log.h"
#include "input/WinMouse.h"

namespace {
WinMouse* GetMouse()
{
    return Mouse::IsAlive() ? static_cast<WinMouse*>(&Mouse::Instance()) : nullptr;
}

// Resets the mouse buttons, so that a recording and its playback start in the same state. Otherwise, the
// click that starts the recording could leave a button pressed.
void ResetMouseButtons()
{
    if (WinMouse* mouse = GetMouse())
        mouse->Reset();
}
} // namespace

bool MouseRecorder::StartRecording(const std::string& path)
{
    Stop();
    if (!InputRecord::StartRecording(path)) {
        Log("Can't write the input record %s: nothing is recorded", path.c_str());
        return false;
    }
    ResetMouseButtons();
    return true;
}

bool MouseRecorder::IsRecording() const
{
    return InputRecord::IsRecording();
}

bool MouseRecorder::Play(const std::string& path)
{
    Stop();
    if (!InputRecord::StartPlaying(path)) {
        Log("Can't open the input record %s: nothing is played", path.c_str());
        return false;
    }
    ResetMouseButtons();
    const Application* application = Application::Current();
    IPlatformApplication* platform = application ? application->GetPlatformApplication() : nullptr;
    while (platform && IsPlaying() && !App::IsQuitting())
        platform->RunPass();
    // Still playing here means that the program is quitting, or that there is no platform to run
    // passes.
    if (IsPlaying())
        Stop();
    return !App::IsQuitting();
}

bool MouseRecorder::IsPlaying() const
{
    return InputRecord::IsPlaying();
}

void MouseRecorder::Stop()
{
    // This must come before InputRecord::Stop, while IsPlaying can still tell a playback from a
    // recording. Otherwise, buttons that the playback pressed could stay down.
    if (WinMouse* mouse = GetMouse(); mouse && IsPlaying())
        mouse->ReleaseButtons();
    InputRecord::Stop();
}
