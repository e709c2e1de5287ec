#pragma once

#include <string>

// Returns which stage of the search is open now: 1 or 2, or -1 if the search is closed. A search has up to
// two stages, which the player plays at different points of the story.
int GetHOStage(const std::string& location, const std::string& chapter);
void SetHOStage(const std::string& location, const std::string& chapter, int stage);
