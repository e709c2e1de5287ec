#pragma once

#include <optional>
#include <string_view>

// Where a name like "zone_goto_Hall" says that it leads.
struct Way {
    // "goto_", "gomini_", "gomg_"
    enum Kind { Location, CloseUp, Minigame };

    // The first of the three words that stands anywhere in the name, with the lead right before it.
    static std::optional<Way> Find(std::string_view name, std::string_view lead);

    Kind kind;
    // The rest of that name.
    std::string_view target;
};
