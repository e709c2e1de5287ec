#pragma once

#include "scene/Model.h"

// What a scene notes on its nodes.

// The node's tag; the profile keeps it under the node's name, and gives -1 for what was never set.
enum NodeState {
    // A listed object on its way from a click to its label, where it still counts.
    STATE_FLYING = -1,
    // Found, used up, or never in play again.
    STATE_GONE = 0,
    STATE_IN_PLAY = 1,
    // An object that waits for its turn, an item that has been collected.
    STATE_ASIDE = 2,
    // Added to the two above.
    STATE_LOCKED = 4,
};

// The object was chosen for a search, and hasn't been clicked yet.
inline bool IsPending(const ref<Model>& node)
{
    return node && node->GetTag() > STATE_GONE;
}

// The attribute "ZoneType": what a click on the node does.
enum ZoneType {
    ZONE_NONE = -1,
    ZONE_ITEM = 0,
    ZONE_ACTION = 1,
    ZONE_SHAPE = 2,
    ZONE_LISTED = 3,
    ZONE_PART = 4,
    ZONE_ZOOM = 5,
};

// The three kinds of search, which may run side by side.
enum SearchMode {
    SEARCH_LIST = 0,
    SEARCH_SHAPES = 1,
    SEARCH_PARTS = 2,
};
