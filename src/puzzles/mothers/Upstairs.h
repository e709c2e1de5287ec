#pragma once

#include "puzzles/PuzzleTable.h"

// What the puzzles and rooms of the upper floor know of each other.

// The knights of the music box show the order of the portraits.
inline constexpr PuzzleFlag MUSIC_BOX_FINISHED = {PuzzleFlag::Chapter, "mothers_musicbox_finished"};
// Mother's card box holds the code of Grandmother's safe.
inline constexpr PuzzleFlag SAFE_CODE_FOUND = {PuzzleFlag::Chapter, "safe_lock_code_found"};
