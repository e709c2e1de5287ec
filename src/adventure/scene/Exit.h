#pragma once

#include <optional>
#include <string_view>

// Describes the exit that a name such as "zone_goto_Hall" stands for.
struct Exit {
    // Written in the name as "goto_", "gomini_" and "gomg_".
    enum Kind { Location, CloseUp, Minigame };

    // Returns the exit if the name contains "goto_", "gomini_" or "gomg_", at its start or after an
    // underscore. If it contains several of them, the first in this order counts.
    static std::optional<Exit> Find(std::string_view name);

    Kind kind;
    // The name of the place, such as "Hall". Points into the name that was passed to Find, which must outlive
    // this object.
    std::string_view target;
};
