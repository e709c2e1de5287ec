#pragma once

// Names of cheats. The application assigns the keys that switch them on and off.

// The hint and skip buttons are always ready. The right mouse button solves puzzles and searches.
inline constexpr char CHEAT_DEBUG[] = "DEBUG";
// The game plays itself.
inline constexpr char CHEAT_AUTO_PLAY[] = "VOYL";
// Single keys find objects, and charge the hint and skip buttons.
inline constexpr char CHEAT_KEYS[] = "QXJ";
// Draws frames around the listed objects of a scene, and around the zones whose actions can run now. Only
// works if CHEAT_DEBUG or CHEAT_KEYS is also on. Named after its key.
inline constexpr char CHEAT_FRAMES[] = "Tab";
// The next search lists all objects of its scene.
inline constexpr char CHEAT_LIST_ALL[] = "RUXBEL";
// Gives the player each item as soon as it is needed.
inline constexpr char CHEAT_ADD_ITEMS[] = "AddItem";
// The map shows all places, not only those that the player has visited.
inline constexpr char CHEAT_WHOLE_MAP[] = "WUV";
// Each scene lists the sounds of its actions, and the map shows all places.
inline constexpr char CHEAT_SOUND_LIST[] = "PRIMT";
