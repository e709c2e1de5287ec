#pragma once

#include <string>

// Which search of a hidden-object scene the player may do: 1 or 2, and -1 while there is none.
int GetHOStage(const std::string& location, const std::string& chapter);
void SetHOStage(const std::string& location, const std::string& chapter, int stage);
