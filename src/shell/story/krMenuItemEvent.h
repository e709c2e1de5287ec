#pragma once

#include "scene/TransformNode.h"

#include <string>

// An item that the player got while the bar's drawer may have been closed. Once the drawer is open, the scene
// receives this event in OnQueuedMenuItem.
struct krMenuItemEvent {
    enum Kind { GivenFromNode = 0, PickedUp = 1, Given = 2 };

    Kind kind = Given;
    // For PickedUp, the item's own node in the scene. For GivenFromNode, the same node as `source`.
    ref<TransformNode> node = {};
    std::string name = {};
    ref<TransformNode> source = {};
    float startScale = 1;
    bool bShowPanel = false;
};
