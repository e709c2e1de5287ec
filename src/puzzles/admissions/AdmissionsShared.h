#pragma once

#include "puzzles/PuzzleTable.h"

// Flags that several puzzles of the chapter Admissions use.

// Set once the player has read the letter that says how the locker's switches must be set.
inline constexpr PuzzleFlag HARROW_LETTER_READ = {PuzzleFlag::Chapter, "Email_Owain_Harrow_Read"};
// Set once the puzzle with the cameras is solved. Its last picture shows the code of the basement's keypad.
inline constexpr PuzzleFlag BASEMENT_CODE_FOUND = {PuzzleFlag::Chapter, "admissions_basement_code_founded"};
