#pragma once

#include "scene/TransformNode.h"

#include <string>

// Notifies a scene that the player has got an item. krGameManager stores this event until the bar's drawer
// has opened, and then passes it to krAdventure::OnQueuedMenuItem.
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
