#pragma once

#include <string>

// A remark for the player: "$ID_HINT_DOOR", or with several variants "$ID_HINT_DOOR_0" and on.
struct HintText {
    // Empty for no remark.
    std::string id;
    int count = 1;
    // After the last variant the first one comes again; otherwise nothing more is said.
    bool cycle = true;
};
