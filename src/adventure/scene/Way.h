#pragma once

#include <optional>
#include <string_view>

// Where a name like "zone_goto_Hall" says that it leads. Clicks, hints, the map and scripts all ask here.
struct Way {
    // "goto_", "gomini_", "gomg_"
    enum Kind { Location, CloseUp, Minigame };

    // The first of the three words that begins the name or follows an underscore.
    static std::optional<Way> Find(std::string_view name);

    Kind kind;
    // The rest of that name.
    std::string_view target;
};
