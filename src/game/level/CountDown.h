#pragma once

// Counts a timer down while it is 0 or more. Returns true once, when the timer drops below 0, where it then
// stays.
inline bool CountDown(float& timer, float time)
{
    if (timer < 0)
        return false;
    timer -= time;
    return timer < 0;
}
