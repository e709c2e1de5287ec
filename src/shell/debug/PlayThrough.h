#pragma once

#include <string>

class krGameManager;

// The automatic play-through, "-testAUTO SE" for the story and "-testAUTO CE" for the bonus chapter. Scenes
// and puzzles play themselves; this is the hand that presses the buttons of the main menu.
inline constexpr char STORY_RUN[] = "SE";
inline constexpr char BONUS_RUN[] = "CE";
// With "-testAchiv All" the achievements are checked on the way.
inline constexpr char ACHIEVEMENTS_TEST[] = "-testAchiv";
inline constexpr char ALL_ACHIEVEMENTS[] = "All";

// In every frame. Its first step wipes the current player. True: nothing more is to happen in this frame.
bool DrivePlayThrough(krGameManager& manager);
// There is nothing left to do in this place, and the run ends.
void FailPlayThroughAt(const std::string& chapter, const std::string& level);
