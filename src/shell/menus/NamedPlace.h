#pragma once

#include <optional>
#include <string>

// A scene or puzzle, read from a button's name "CHAPTER_LOCATION".
struct NamedPlace {
    // Empty for a name without "_".
    static std::optional<NamedPlace> Parse(const std::string& name)
    {
        const std::size_t mark = name.find('_');
        if (mark == std::string::npos)
            return std::nullopt;
        return NamedPlace{name.substr(0, mark), name.substr(mark + 1)};
    }

    std::string chapter;
    std::string location;
};
