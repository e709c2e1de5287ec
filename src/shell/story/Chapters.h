#pragma once

#include "shell/story/Acts.h"

#include <algorithm>
#include <string_view>

// A place where a part of the story starts.
struct ChapterStart {
    const char* place = nullptr;
    // The value in the player's profile that is above 0 once the player has reached this part of the story,
    // and the scene to which the value belongs. Null for the first part of the story.
    const char* mark = nullptr;
    const char* markedScene = nullptr;
};

// What the code needs to know about a chapter. Everything else is in the chapter's documents.
struct Chapter {
    const char* name;
    // The chapter whose diary the player uses. Null if there is no diary yet.
    const char* book = nullptr;
    // The first page that krDiary::OpenAllPages opens.
    int firstPage = 1;
    // The texture group of pictures that stay loaded during the chapter. 0 if the chapter has no such group.
    int textureGroup = 0;
    // True if the chapter plays in a house. The player then has a map, and places sound like rooms, except
    // those with the attribute "outdoors".
    bool isHouse = false;
    // An item that the player gets on the way to the chapter, or null.
    const char* item = nullptr;
    // The act that ends with the action "OnActEnd", and the place with this action. If `lastPlace` is null,
    // the act ends in any place that has the action.
    std::string_view lastAct = {};
    const char* lastPlace = nullptr;
    // In the order of the story. The first one is where the player enters the chapter.
    ChapterStart starts[2];

    constexpr bool HasBook() const { return book && std::string_view(book) == name; }
};

// In the order of the story.
inline constexpr Chapter CHAPTERS[] = {
    {.name = "Intro", .textureGroup = 2, .starts = {{"room"}, {"door", "ShowMovie_executed", "Intro_room"}}},
    {.name = "Gate",
     .book = "Sisters",
     .textureGroup = 3,
     .starts = {{"start", "Hand_executed", "Intro_door"},
                {"garden", "zone_goto_garden_executed", "Gate_gate"}}},
    {.name = "Sisters",
     .book = "Sisters",
     .firstPage = 0,
     .textureGroup = 4,
     .isHouse = true,
     .lastAct = ACT_I,
     .starts = {{"entrance", "NewActionTMP_executed", "Gate_door_house"}}},
    {.name = "Mothers",
     .book = "Mothers",
     .textureGroup = 5,
     .isHouse = true,
     .item = "Mothers_Lighter",
     .lastAct = ACT_III,
     .lastPlace = "Table",
     .starts = {{"House_Front", "OnActEnd_executed", "Sisters_basement"}}},
    {.name = "Admissions",
     .book = "Admissions",
     .isHouse = true,
     .lastAct = ACT_BONUS,
     .starts = {{"Entrance", "OnActEnd_executed", "Mothers_Table"}}},
};

// Null for an unknown name, such as "Tests".
constexpr const Chapter* FindChapter(std::string_view name)
{
    const auto* found = std::ranges::find(CHAPTERS, name, &Chapter::name);
    return found != std::end(CHAPTERS) ? found : nullptr;
}
