#pragma once

// Subtracts `time` from a running timer. A timer runs while it is 0 or more. Returns true only in the call
// that takes the timer below 0.
inline bool CountDown(float& timer, float time)
{
    if (timer < 0)
        return false;
    timer -= time;
    return timer < 0;
}
