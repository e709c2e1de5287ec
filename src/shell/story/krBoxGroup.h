#pragma once

#include "scene/Model.h"

#include <string>
#include <vector>

// A drawer, crate or cupboard that the player opens and shuts as often as he likes.
struct krBoxGroup {
    ref<Model> openZone;
    ref<Model> closeZone;
    // The zones of other boxes that are in the way of this one while they stand open.
    std::vector<ref<Model>> blockingZones;
    std::vector<ref<Model>> lockedItems;
    // The pictures of its two states.
    ref<Model> openNode;
    ref<Model> closeNode;
    // The player's value that says that it is open; empty for a box without zones, which stays shut.
    std::string factName;
    bool bBlocked = false;
};
