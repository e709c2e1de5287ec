#pragma once

// The names of the cheats that levels and scenes ask for. The game gives them their keys.

// Hint and skip are always charged, and the right button solves a puzzle or a search.
inline constexpr char CHEAT_DEBUG[] = "DEBUG";
// The game plays itself.
inline constexpr char CHEAT_AUTO_PLAY[] = "VOYL";
// Single keys find objects and charge the buttons.
inline constexpr char CHEAT_KEYS[] = "QXJ";
// With one of CHEAT_DEBUG and CHEAT_KEYS: frames round all that can be clicked. It is named after its key.
inline constexpr char CHEAT_FRAMES[] = "Tab";
// The next search lists all objects of its scene.
inline constexpr char CHEAT_LIST_ALL[] = "RUXBEL";
// The player is given each item as soon as it is of use.
inline constexpr char CHEAT_ADD_ITEMS[] = "AddItem";
// The map shows all places, locked ones too.
inline constexpr char CHEAT_WHOLE_MAP[] = "WUV";
// Each scene lists the sounds of its actions, and the map shows all places.
inline constexpr char CHEAT_SOUND_LIST[] = "PRIMT";
