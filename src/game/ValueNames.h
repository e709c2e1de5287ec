#pragma once

// The players' global values that several rooms read or write. Documents spell these names out.

inline constexpr char PLAYER_SIGNED[] = "game_profile_created";
// "Play" has begun the story, and the player has left the program since.
inline constexpr char GAME_STARTED[] = "GameStarted";
inline constexpr char GAME_QUIT[] = "Game_Quit";

inline constexpr char HINT_USED_IN_ACT[] = "Hint_Use";

// 1 when the player takes the doll, 2 once he has come back to the garden.
inline constexpr char DOLL_FOUND[] = "gameplay_doll_found";
inline constexpr char MAP_FOUND[] = "gameplay_map_found";

// The last film, and any film of the story.
inline constexpr char FILM_SKIPPED[] = "CutScene_Skip";
inline constexpr char ANY_FILM_SKIPPED[] = "CutScene_SkipActivated";

// Behind the name of a search or puzzle: it was won or skipped.
inline constexpr char SUFFIX_COMPLETED[] = "_Completed";
// Behind the name of a film.
inline constexpr char SUFFIX_FILM_SEEN[] = "_completed";
inline constexpr char SUFFIX_FILM_SKIPPED[] = "_Skipped";

// Searches list all objects of their scene; a cheat sets it.
inline constexpr char SEARCHES_LIST_ALL[] = "test_HO_on";
