#pragma once

#include "puzzles/PuzzleTable.h"

// What the puzzles and rooms of the twins' home know of each other.

// The rubbing shows the pose that opens the spectacle case.
inline constexpr PuzzleFlag HATCHING_FINISHED = {PuzzleFlag::Global, "sisters_hatching_finished"};
inline constexpr int CLUE_POSE = 10;
// The tiles in the yard show the setting that opens the chest.
inline constexpr int CLUE_CHEST = 3;

// Global, for the rooms, which show these boards as they were left.
inline constexpr char SNAKES_JOINED[] = "sisters_gorgona_finished";
inline constexpr char DRYER_WHOLE[] = "sisters_hairdryer_puzzle_finished";
inline constexpr char TILES_WHOLE[] = "Sisters_kitchen_puzzle_finished";
inline constexpr char LAST_TILE_IN[] = "sisters_kitchen_puzzle_part_inserted";

// The corridor shows its fuse box by these, which are local to the puzzle.
inline constexpr char BURNT_FUSE_REMOVED[] = "fuse_crash_Removed";
inline constexpr char NEW_FUSE_ADDED[] = "fuse2_Added";

// Something has found its place.
inline constexpr char SOUND_FITS[] = "Sisters_KP_Puzzle_Use";
inline constexpr char SOUND_SWITCH[] = "entrance_light_switch";
