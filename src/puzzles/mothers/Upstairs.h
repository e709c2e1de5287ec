#pragma once

#include "puzzles/PuzzleTable.h"

// What the puzzles of the upper floor know of each other.

// The knights of the music box show the order of the portraits.
inline constexpr PuzzleFlag MUSIC_BOX_FINISHED = {PuzzleFlag::Chapter, "mothers_musicbox_finished"};
