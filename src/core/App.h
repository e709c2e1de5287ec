#pragma once

// State of the running program that all code may use.
namespace App {
// Begins or ends a pause. Pauses can be nested: the game continues when all of them have ended. Before the
// first call, the game is paused.
void SetPause(bool pause);
bool IsPaused();

// True once the program has started to quit. Don't open windows or panels, or start sounds, from then on.
bool IsQuitting();
void SetQuitting();
// True in an automatic test run. Such a run must never wait for a player.
bool IsTestMode();
void SetTestMode(bool testMode);
// False if the program was started with "-Without Graphics". It then shows no window, plays no sound, and
// doesn't pause when it loses the focus.
bool HasGraphics();
void SetGraphics(bool graphics);
} // namespace App
