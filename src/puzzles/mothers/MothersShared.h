#pragma once

#include "puzzles/PuzzleTable.h"

// Flags that the puzzles and scenes of the upper floor share.

// The knights of the solved music box show the order of the portraits.
inline constexpr PuzzleFlag MUSIC_BOX_FINISHED = {PuzzleFlag::Chapter, "mothers_musicbox_finished"};
// Mother's card box contains the code of Grandmother's safe.
inline constexpr PuzzleFlag SAFE_CODE_FOUND = {PuzzleFlag::Chapter, "safe_lock_code_found"};
