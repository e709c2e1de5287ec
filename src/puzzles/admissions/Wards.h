#pragma once

#include "puzzles/PuzzleTable.h"

// What the puzzles of the Silent Wards know of each other.

// The letter in this account tells how the locker's switches must stand.
inline constexpr PuzzleFlag HARROW_LETTER_READ = {PuzzleFlag::Chapter, "Email_Owain_Harrow_Read"};
// The cameras' last picture shows the code of the basement's keypad.
inline constexpr PuzzleFlag BASEMENT_CODE_FOUND = {PuzzleFlag::Chapter, "admissions_basement_code_founded"};
