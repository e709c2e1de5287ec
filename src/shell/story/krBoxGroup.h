#pragma once

#include "scene/Model.h"

#include <string>
#include <vector>

// A drawer, crate or cupboard that the player can open and close as often as they like.
struct krBoxGroup {
    ref<Model> openZone;
    ref<Model> closeZone;
    // Zones of other boxes. While one of these boxes is open, the player can't open this box.
    std::vector<ref<Model>> blockingZones;
    std::vector<ref<Model>> lockedItems;
    // The pictures of the open and the closed box.
    ref<Model> openNode;
    ref<Model> closeNode;
    // The name of the global value that is above 0 while the box is open. Empty for a box without zones,
    // which stays closed.
    std::string factName;
    bool bBlocked = false;
};
