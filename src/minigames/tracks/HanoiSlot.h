#pragma once

#include "minigames/Track.h"

#include <vector>

class Model;
struct HanoiPath;

// A place where tracks meet. A piece can stay on a dockable slot, but can only pass over the other slots.
struct HanoiSlot {
    Model* node = nullptr;
    // In the coordinates of the game panel, like the tracks.
    math::vector2 centre;
    std::vector<HanoiPath*> paths;
    bool dockable = false;
    bool occupied = false;

    bool CanDock() const { return dockable && !occupied; }
};

// The track between two slots.
struct HanoiPath {
    HanoiSlot* from;
    HanoiSlot* to;
    Track track;

    bool Touches(const HanoiSlot* slot) const { return slot == from || slot == to; }
    HanoiSlot* GetOtherEnd(const HanoiSlot* end) const { return end == from ? to : from; }
    HanoiSlot* GetNearerEnd(float progress) const { return progress > 0.5f ? to : from; }
    float GetProgressAt(const HanoiSlot* end) const { return end == from ? 0.0f : 1.0f; }
};

// Returns the route over free slots that has the fewest paths. Empty if there is no route. The list starts
// with the last path of the route.
std::vector<HanoiPath*> FindRoute(HanoiSlot* from, HanoiSlot* to);
