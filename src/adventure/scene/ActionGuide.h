#pragma once

#include <optional>

class advActionBase;
class advAdventure2;
class GameLevel;

// Hints and highlights, which lead the player to the next important actions.

// Shows the next action: its zone and item, the exit that leads to it, or the way out of a close-up. While a
// tutorial waits for a click, shows where to click instead. Returns true if the action is in this scene.
// Otherwise, the hint costs nothing.
bool ShowActionHint(advAdventure2& scene);

// False at the hardest difficulty.
bool AreGlintsEnabled();
// Replaces the scene's highlights. Each zone where the player can do something now gets a highlight, if the
// difficulty allows it.
void HighlightActions(advAdventure2& scene);

// Calls `question` on the puzzle that `exit` leads to, without opening the puzzle. The result is empty if
// there is no such puzzle.
std::optional<bool> QueryMinigame(const advAdventure2& scene, const advActionBase& exit,
                                  bool (GameLevel::*question)() const);
// Marks each exit to a puzzle as important if the puzzle can be played now, otherwise as unimportant.
void RateMinigameExits(advAdventure2& scene);
