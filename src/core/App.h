#pragma once

// What every room may ask of the running program.
namespace App {
// Counted: the game stands still while more pauses were begun than ended. It starts paused.
void SetPause(bool pause);
bool IsPaused();

// The program is leaving: no new windows, panels or sounds.
bool IsQuitting();
void SetQuitting();
// An automatic run: nothing may wait for a click.
bool IsTestMode();
void SetTestMode(bool testMode);
// False under "-Without Graphics": no window, no sound, and changes of focus don't count.
bool HasGraphics();
void SetGraphics(bool graphics);
} // namespace App
