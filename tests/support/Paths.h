#pragma once

#include <string>

// Return the full path of a file in tests/data, or in the project. `path` begins with a slash.
std::string TestData(const std::string& path = "");
std::string GameRoot(const std::string& path = "");

// Fills `folder` with links to the game's files, and with a settings file for a window of this size. Returns
// `folder`.
std::string LinkGame(const std::string& folder, int width, int height);
