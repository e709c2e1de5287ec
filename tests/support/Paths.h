#pragma once

#include <string>

// Return the full path of a file in tests/data, or in the project. `path` begins with a slash.
std::string TestData(const std::string& path = "");
std::string GameRoot(const std::string& path = "");

// Makes a copy of the game out of links, but with a window of this size. Returns `folder`.
std::string LinkGame(const std::string& folder, int width, int height);
