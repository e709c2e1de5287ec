#pragma once

// Runs a timer down while it is 0 or more. True once, when it has just gone below 0; there it rests.
inline bool CountDown(float& timer, float time)
{
    if (timer < 0)
        return false;
    timer -= time;
    return timer < 0;
}
