#pragma once

// The acts of the story, as the scenes that begin and end them name them to the game manager.
inline constexpr char ACT_I[] = "ACT I";
inline constexpr char ACT_II[] = "ACT II";
inline constexpr char ACT_III[] = "ACT III";
inline constexpr char ACT_BONUS[] = "Admissions";

// The player's value that tells how far he has come; below 1 the story isn't over.
inline constexpr char GAME_OVER[] = "kestrune_game_over";
enum GameOver { STORY_FINISHED = 1, BONUS_BEGUN = 2, BONUS_FINISHED = 3 };
