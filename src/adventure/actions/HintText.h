#pragma once

#include <string>

// A remark that is shown to the player. If `count` is above 1, the remark has several variants. For the id
// "$ID_HINT_DOOR", the ids of the variants are "$ID_HINT_DOOR_0", "$ID_HINT_DOOR_1" and so on.
struct HintText {
    // Empty if there is no remark.
    std::string id;
    int count = 1;
    // If true, the first variant is shown again after the last one. If false, each variant is shown only once
    // a session.
    bool cycle = true;
};
