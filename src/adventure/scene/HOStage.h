#pragma once

#include <string>

// A search has up to two stages, which the player plays at different times. Returns the stage that is open
// now, 1 or 2, or -1 if the search is closed.
int GetHOStage(const std::string& location, const std::string& chapter);
void SetHOStage(const std::string& location, const std::string& chapter, int stage);
