#pragma once

// The names of the story's acts, which scenes pass to the game manager when an act begins or ends.
inline constexpr char ACT_I[] = "ACT I";
inline constexpr char ACT_II[] = "ACT II";
inline constexpr char ACT_III[] = "ACT III";
inline constexpr char ACT_BONUS[] = "Admissions";

// The name of the global value that stores how much of the game the player has finished. The value is a
// constant of GameOver, or below 1 until the story is finished.
inline constexpr char GAME_OVER[] = "kestrune_game_over";
enum GameOver { STORY_FINISHED = 1, BONUS_BEGUN = 2, BONUS_FINISHED = 3 };
