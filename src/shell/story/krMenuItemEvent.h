#pragma once

#include "scene/TransformNode.h"

#include <string>

// An item has come to the bar while that may have been shut. The scene hears of it again once it is open.
struct krMenuItemEvent {
    enum Kind { GivenFromNode = 0, PickedUp = 1, Given = 2 };

    Kind kind = Given;
    // The item itself, where it lay in the scene.
    ref<TransformNode> node = {};
    std::string name = {};
    ref<TransformNode> source = {};
    float startScale = 1;
    bool bShowPanel = false;
};
