#pragma once

// How far a pointer moves before a press becomes a drag; a finger needs more room than a mouse.
float GetGestureDragDistance();
// How far beside a thing a finger still touches it; -1 without a touch screen.
float GetTouchThreshold();
