#pragma once

#include <string>

// A file of the small game that the tests play, or of the project; the path begins with a slash.
std::string TestData(const std::string& path = "");
std::string GameRoot(const std::string& path = "");

// The game's own files, but for the one that says how large the window is.
std::string LinkGame(const std::string& folder, int width, int height);
