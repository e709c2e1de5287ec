#pragma once

#include "puzzles/PuzzleTable.h"

// Constants that the puzzles and scenes of the chapter Sisters share.

// HATCHING_FINISHED is set once the player has made the drawing on the notepad visible. The drawing shows the
// pose that opens the spectacle case. CLUE_POSE is the page of the diary that shows this pose.
inline constexpr PuzzleFlag HATCHING_FINISHED = {PuzzleFlag::Global, "sisters_hatching_finished"};
inline constexpr int CLUE_POSE = 10;
// The diary's page that shows how to set the sliders of the chest. The player gets this page when they solve
// the picture of tiles.
inline constexpr int CLUE_CHEST = 3;

// Global values that are set when a board is solved, or when its last piece is inserted. The scenes read them
// to show each board as the player left it.
inline constexpr char SNAKES_JOINED[] = "sisters_gorgona_finished";
inline constexpr PuzzleFlag DRYER_WHOLE = {PuzzleFlag::Global, "sisters_hairdryer_puzzle_finished"};
inline constexpr char TILES_WHOLE[] = "Sisters_kitchen_puzzle_finished";
inline constexpr char LAST_TILE_IN[] = "sisters_kitchen_puzzle_part_inserted";

// Values in the scope of the fuse-box puzzle. The corridor reads them, and shows its fuse box in the same
// state.
inline constexpr char BURNT_FUSE_REMOVED[] = "fuse_crash_Removed";
inline constexpr char NEW_FUSE_ADDED[] = "fuse2_Added";

// Played when a piece fits in its place, and when the player removes the burnt fuse.
inline constexpr char SOUND_FITS[] = "Sisters_KP_Puzzle_Use";
inline constexpr char SOUND_SWITCH[] = "entrance_light_switch";
