#include "Testing/MouseRecorder.h"

#include "app/Application.h"
#include "app/IPlatformApplication.h"
#include "core/InputRecord.h"
#include "core/Timer.h"

bool MouseRecorder::StartRecording(const std::string& path)
{
    return InputRecord::StartRecording(path);
}

bool MouseRecorder::Play(const std::string& path)
{
    if (!InputRecord::StartPlaying(path))
        return false;
    while (InputRecord::IsPlaying() && Application::Current() && !App::IsQuitting()) {
        if (IPlatformApplication* platform = Application::Current()->GetPlatformApplication())
            platform->HandleEvents();
        Timer::Instance().Step();
        Application::Current()->Tick();
    }
    return true;
}

void MouseRecorder::Stop()
{
    InputRecord::Stop();
}

bool MouseRecorder::IsRecording() const
{
    return InputRecord::IsRecording();
}

bool MouseRecorder::IsPlaying() const
{
    return InputRecord::IsPlaying();
}
