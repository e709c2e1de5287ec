#pragma once

#include <string>

// Return the full path of a file in tests/data, or in the project. `path` begins with a slash.
std::string TestData(const std::string& path = "");
std::string GameRoot(const std::string& path = "");

// Fills `folder` with links to the game's files, and sets the size of the game's window there. Returns
// `folder`.
std::string LinkGame(const std::string& folder, int width, int height);
