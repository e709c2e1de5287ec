#pragma once

#include <optional>
#include <string_view>

// Describes the exit that a name such as "zone_goto_Hall" stands for.
struct Exit {
    // Written in the name as "goto_", "gomini_" and "gomg_".
    enum Kind { Location, CloseUp, Minigame };

    // Looks for "goto_", "gomini_" and "gomg_", in this order. Finds them only at the start of the name or
    // after an underscore.
    static std::optional<Exit> Find(std::string_view name);

    Kind kind;
    // The place: the rest of the name that was passed to Find. That name must outlive this object.
    std::string_view target;
};
