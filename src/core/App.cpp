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
// The first pause brings the flag in line with the count.
bool paused = true;
std::atomic<bool> quitting = false;
bool testMode = false;
bool graphics = true;

// The log and dying services ask for these values to the last, so they are no members of a service.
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
    // While the program leaves, panels that close must not open others.
    if (quitting)
        return;

    // A window in the background shows the pause panel exactly while nothing else pauses the game. That panel
    // pauses it too, so it comes before anybody hears that the game goes on.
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
