#pragma once

#include <optional>

class advActionBase;
class advAdventure2;
class GameLevel;

// Hints and highlights, which show the player what to do next.

// Shows the next action: its zone and item, the exit that leads to it, or the way out of a close-up. While a
// tutorial waits for a click, shows where to click instead. Returns true if the hint uses up the charge of
// the hint button. A hint that only leads to another place doesn't.
bool ShowActionHint(advAdventure2& scene);

// False at the hardest difficulty. Glints attract the player's attention to places where they can do
// something.
bool AreGlintsEnabled();
// Replaces the scene's highlights, except during a search by list or shapes. Depending on the difficulty,
// highlights zones where the player can currently do something.
void HighlightActions(advAdventure2& scene);

// Calls `question` on the puzzle that `exit` leads to, without opening the puzzle. The result is empty if no
// level can be created for the puzzle.
std::optional<bool> QueryMinigame(const advAdventure2& scene, const advActionBase& exit,
                                  bool (GameLevel::*question)() const);
// Marks each exit to a puzzle as important if the player can solve the puzzle now, otherwise as unimportant.
void RateMinigameExits(advAdventure2& scene);
