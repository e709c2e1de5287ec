#pragma once

#include "puzzles/PuzzleTable.h"

// What the puzzles of the twins' home know of each other.

// The rubbing shows the pose that opens the spectacle case.
inline constexpr PuzzleFlag HATCHING_FINISHED = {PuzzleFlag::Global, "sisters_hatching_finished"};
inline constexpr int CLUE_POSE = 10;
// The tiles in the yard show the setting that opens the chest.
inline constexpr int CLUE_CHEST = 3;

// Something has found its place.
inline constexpr char SOUND_FITS[] = "Sisters_KP_Puzzle_Use";
inline constexpr char SOUND_SWITCH[] = "entrance_light_switch";
