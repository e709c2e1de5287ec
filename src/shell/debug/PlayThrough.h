#pragma once

#include <string>

class krGameManager;

// The automatic play-through: the switch "-testAUTO SE" plays the story, and "-testAUTO CE" the bonus
// chapter. Scenes and puzzles play themselves. DrivePlayThrough presses the buttons of the main menu.
inline constexpr char STORY_RUN[] = "SE";
inline constexpr char BONUS_RUN[] = "CE";
// "-testAchiv All" also checks the achievements during the play-through.
inline constexpr char ACHIEVEMENTS_TEST[] = "-testAchiv";
inline constexpr char ALL_ACHIEVEMENTS[] = "All";

// Performs the next step of the play-through, if the main menu is open. The first step resets the current
// player's progress. Call this once a frame. If it returns true, skip the rest of the game manager's update.
bool DrivePlayThrough(krGameManager& manager);
// Reports that the play-through can't continue, because there is nothing left to do in this place. Ends the
// play-through.
void FailPlayThroughAt(const std::string& chapter, const std::string& level);
