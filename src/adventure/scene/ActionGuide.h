#pragma once

#include <optional>

class advActionBase;
class advAdventure2;
class GameLevel;

// How a scene leads the player to the actions that matter.

// Points at the zone and the item of the next action, at the way to it, or out of a close-up; while a
// tutorial waits for something, at that. True only when the action lies in this scene: to be shown the way
// costs the player no hint.
bool ShowActionHint(advAdventure2& scene);

// Not at the hardest difficulty.
bool AreGlintsWanted();
// Gives a highlight to each zone where something can be done now, as far as the difficulty allows.
void HighlightActions(advAdventure2& scene);

// Asks the puzzle to which this way leads, without opening it. Nothing where there is none.
std::optional<bool> AskMinigame(const advAdventure2& scene, const advActionBase& way,
                                bool (GameLevel::*question)() const);
// The way into a puzzle is important exactly while that puzzle can be played.
void RateWaysToMinigames(advAdventure2& scene);
