#pragma once

#include "puzzles/PuzzleTable.h"

// Flags that several puzzles and scenes of the chapter Mothers use.

// Set once the music box is solved. Its knights then show the order in which the portraits must hang.
inline constexpr PuzzleFlag MUSIC_BOX_FINISHED = {PuzzleFlag::Chapter, "mothers_musicbox_finished"};
// Set once the player has found the code of Grandmother's safe. The code is in Mother's card box (the puzzle
// AtomicMemory).
inline constexpr PuzzleFlag SAFE_CODE_FOUND = {PuzzleFlag::Chapter, "safe_lock_code_found"};
// Set once the medicine cupboard is solved. The bathroom then shows it without bottles.
inline constexpr PuzzleFlag PAIRS_FINISHED = {PuzzleFlag::Chapter, "Mothers_pairs_finished"};
