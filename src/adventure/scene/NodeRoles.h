#pragma once

#include "scene/Model.h"

// The states and types that a scene stores in its nodes.

// The state of a node. The scene stores it as the node's tag and, in the profile, under the node's name.
enum NodeState {
    // Clicked by the player, and still flying to its label in the list. The label still counts the object.
    //
    // An object without a saved state also has this tag at first. When SearchList adds such an object to the
    // list, the tag becomes STATE_ASIDE.
    STATE_FLYING = -1,
    // Found, used up, or out of play for good.
    STATE_GONE = 0,
    STATE_IN_PLAY = 1,
    // An object that was chosen for a search but can't be found yet, or an item that was picked up.
    STATE_ASIDE = 2,
    // A flag that is added to STATE_IN_PLAY or STATE_ASIDE while the object's word is locked.
    STATE_LOCKED = 4,
};

// True if the object was chosen for a search and hasn't been clicked yet.
inline bool IsPending(const ref<Model>& node)
{
    return node && node->GetTag() > STATE_GONE;
}

// What a click on the node does. Stored in the attribute "ZoneType".
enum ZoneType {
    ZONE_NONE = -1,
    ZONE_ITEM = 0,
    ZONE_ACTION = 1,
    ZONE_SHAPE = 2,
    ZONE_LISTED = 3,
    ZONE_PART = 4,
    ZONE_ZOOM = 5,
};

// The three kinds of search. They can run at the same time.
enum SearchMode {
    SEARCH_LIST = 0,
    SEARCH_SHAPES = 1,
    SEARCH_PARTS = 2,
};
