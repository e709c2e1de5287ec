#pragma once

// Names of the profile's global values that several folders of src/ use. Documents contain some of them.

inline constexpr char PLAYER_HAS_NAME[] = "game_profile_created";
// GAME_STARTED: the player has begun the story with "Play". GAME_QUIT: they have quit the program since then.
inline constexpr char GAME_STARTED[] = "GameStarted";
inline constexpr char GAME_QUIT[] = "Game_Quit";

inline constexpr char HINT_USED_IN_ACT[] = "Hint_Use";

// DOLL_FOUND: 1 when the player has taken the doll, 2 once they have returned to the garden.
inline constexpr char DOLL_FOUND[] = "gameplay_doll_found";
inline constexpr char MAP_FOUND[] = "gameplay_map_found";

// FILM_SKIPPED: the player has skipped the most recent film. ANY_FILM_SKIPPED: they have skipped any film,
// not counting replays.
inline constexpr char FILM_SKIPPED[] = "CutScene_Skip";
inline constexpr char ANY_FILM_SKIPPED[] = "CutScene_SkipActivated";

// Appended to the name of a search or puzzle. The value is 1 once the player has won or skipped it.
inline constexpr char SUFFIX_COMPLETED[] = "_Completed";
// Appended to the name of a film.
inline constexpr char SUFFIX_FILM_SEEN[] = "_completed";
inline constexpr char SUFFIX_FILM_SKIPPED[] = "_Skipped";

// Above 0 while the cheat CHEAT_LIST_ALL is on: the next search then lists all objects of its scene.
inline constexpr char SEARCHES_LIST_ALL[] = "test_HO_on";
