/*
 * Finds an exit word in a name and takes the rest of the name as the target.
 */
#include "adventure/scene/Exit.h"

#include <utility>

std::optional<Exit> Exit::Find(std::string_view name)
{
    constexpr std::pair<Kind, std::string_view> words[] = {
        {Location, "goto_"}, {CloseUp, "gomini_"}, {Minigame, "gomg_"}};
    for (const auto& [kind, word] : words) {
        for (std::size_t at = name.find(word); at != name.npos; at = name.find(word, at + 1)) {
            // In "zone_nogoto_goto_Hall" the first "goto_" follows an "o", so the second one
            // counts.
            if (at == 0 || name[at - 1] == '_')
                return Exit{kind, name.substr(at + word.size())};
        }
    }
    return std::nullopt;
}
