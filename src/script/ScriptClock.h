#pragma once

#include <functional>

class Animator;

// Calls scripts and actions back when their waits are over. The game manager measures the time, which stops
// during a pause. Without a game manager, delayed calls are never made.
namespace ScriptClock {
using Call = std::function<void()>;

// The type of the function that makes delayed calls. src/game sets this function, because src/script can't
// access the game manager.
using Scheduler = void (*)(float seconds, Call call);
void SetScheduler(Scheduler scheduler);

void After(float seconds, Call call);
// Makes the call once, when the animator ends. If the animator is cut short, makes the call on the next
// update. Returns false, and never makes the call, if there is no end to wait for: the animator is null or
// only loops.
bool AfterAnimator(Animator* animator, Call call);
} // namespace ScriptClock
