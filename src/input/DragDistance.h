#pragma once

// Returns how far the pointer must move before a press becomes a drag. The distance is longer on mobile
// devices, because a finger is less precise than a mouse.
float GetGestureDragDistance();
// Returns the distance from an object at which a finger still touches it. -1 without a touch screen.
float GetTouchThreshold();
