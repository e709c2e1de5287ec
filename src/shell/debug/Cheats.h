#pragma once

#include "game/CheatNames.h"

// The names of the cheats that only the shell uses.

// Shows the main menu's button for the debug panel, as CHEAT_DEBUG does.
inline constexpr char CHEAT_DEBUG_PANEL[] = "DEBUG_PANEL";
// Unlocks the whole bonus section.
inline constexpr char CHEAT_BONUS[] = "KEVLA";
// CHEAT_ALL_FACTS adds the facts to the diary, CHEAT_ALL_CLUES the clues.
inline constexpr char CHEAT_ALL_FACTS[] = "MIRGO";
inline constexpr char CHEAT_ALL_CLUES[] = "TANDU";
// Opens the list of tests whose input can be recorded.
inline constexpr char CHEAT_SELECT_TEST[] = "OMF";
