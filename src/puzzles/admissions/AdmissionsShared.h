#pragma once

#include "puzzles/PuzzleTable.h"

// Flags that the puzzles of the Silent Wards share.

// The player has read the letter that says how the locker's switches must be set.
inline constexpr PuzzleFlag HARROW_LETTER_READ = {PuzzleFlag::Chapter, "Email_Owain_Harrow_Read"};
// The player has seen the last picture of the cameras, which shows the code of the basement's keypad.
inline constexpr PuzzleFlag BASEMENT_CODE_FOUND = {PuzzleFlag::Chapter, "admissions_basement_code_founded"};
