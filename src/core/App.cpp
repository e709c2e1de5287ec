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
// Starts as true although the count is 0: the game is paused until the first call of SetPause.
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
    // Stop here if the program is quitting. Panels end their pauses when they close, and this must not open
    // the pause panel.
    if (quitting)
        return;

    // While the window is in the background, the pause panel must be open whenever nothing else pauses the
    // game. Open it before the signals are sent: it pauses the game again, so no signal reports that the game
    // continues.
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
