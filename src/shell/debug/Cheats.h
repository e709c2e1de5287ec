#pragma once

#include "game/CheatNames.h"

// The names of the cheats that only the shell asks for.

// The main menu shows the button of the developer's panel, as it does with CHEAT_DEBUG.
inline constexpr char CHEAT_DEBUG_PANEL[] = "DEBUG_PANEL";
// The whole bonus section is open.
inline constexpr char CHEAT_BONUS[] = "KEVLA";
// The diary gets all its facts, or all its clues.
inline constexpr char CHEAT_ALL_FACTS[] = "MIRGO";
inline constexpr char CHEAT_ALL_CLUES[] = "TANDU";
// Opens the list of the tests whose input can be recorded.
inline constexpr char CHEAT_SELECT_TEST[] = "OMF";
