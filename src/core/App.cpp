#include "core/App.h"

#include "core/IApplication.h"
#include "core/Log.h"
#include "core/RunSettings.h"
#include "core/Signal.h"
#include "core/Singleton.h"

#include <atomic>
#include <utility>

namespace {
int pauseCount = 0;
// Starts as true although the count is 0: before the first call of SetPause, the game counts as paused.
bool paused = true;
std::atomic<bool> quitting = false;
bool testMode = false;
bool graphics = true;

// These values aren't members of a service, because the log and the services' destructors use them while the
// services are destroyed.
const ResetAfterServices reset([] {
    pauseCount = 0;
    paused = true;
    quitting = false;
    testMode = false;
    graphics = true;
});
} // namespace

namespace App {
void SetPause(bool pause)
{
    pauseCount += pause ? 1 : -1;
    Log("\tApp::SetPause(%s); ref = %i\n", pause ? "true" : "false", pauseCount);
    // While the program quits, its panels close and end their pauses. Return here, so that the pause panel
    // doesn't open.
    if (quitting)
        return;

    // While the window is in the background, the game must stay paused. Show the pause panel only if nothing
    // else pauses the game. Do this before the signals are sent: otherwise, a signal would report that the
    // game continues.
    IApplication* application = IApplication::Current();
    if (application && !GetRunSettings().active) {
        if (pauseCount > 1)
            application->HidePausePanel();
        if (pauseCount <= 0)
            application->ShowPausePanel();
    }
    const bool wasPaused = std::exchange(paused, pauseCount > 0);
    if (pauseCount == 0)
        EmitSignal(SIGNAL_FADE_SCREEN, 0);
    if (paused != wasPaused)
        EmitSignal(SIGNAL_PAUSE, paused ? 1 : 0);
}

bool IsPaused()
{
    return paused;
}

bool IsQuitting()
{
    return quitting;
}

void SetQuitting()
{
    quitting = true;
}

bool IsTestMode()
{
    return testMode;
}

void SetTestMode(bool on)
{
    testMode = on;
}

bool HasGraphics()
{
    return graphics;
}

void SetGraphics(bool on)
{
    graphics = on;
}
} // namespace App
