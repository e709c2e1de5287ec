#pragma once

// Returns how far the pointer must move before a press becomes a drag. The distance is longer on mobile
// devices, because a finger is less exact than a mouse.
float GetGestureDragDistance();
// Returns how far a finger may be from an object and still hit it. -1 without a touch screen.
float GetTouchThreshold();
