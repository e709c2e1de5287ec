#pragma once

#include <functional>

class Animator;

// Tells scripts and actions when what they wait for is over. The time is the game manager's: it stands still
// in a pause, and without a manager no wait ends.
namespace ScriptClock {
using Call = std::function<void()>;

// How the game above this room makes a call later.
using Scheduler = void (*)(float seconds, Call call);
void SetScheduler(Scheduler scheduler);

void After(float seconds, Call call);
// Calls once: when the animator ends, or in the first update after it was cut short. False, and no call, when
// there is no end to wait for: no animator, or one that only loops.
bool AfterAnimator(Animator* animator, Call call);
} // namespace ScriptClock
