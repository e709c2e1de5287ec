#pragma once

#include <string>
#include <vector>

class IData;

// Reads data documents, XML or binary: at once, or on loader threads while the loading screen moves.
namespace Documents {
// The next Load of this path starts a thread. The weight is the number of steps that its loaders will report.
void AddThreaded(const std::string& path, int weight);

// The parent is what the document is read for; with one it is always read at once.
bool Load(const std::string& path, IData* parent = nullptr, int flags = 0);
// The paths of all "*.xml" and "*.xmlb" in a folder and below it, in the order in which to load them: that of
// the paths, but those of a folder "made" come first, since the ones written by hand build on them. A folder
// that isn't there is an empty one.
std::vector<std::string> ListFolder(const std::string& folder);
void LoadFolder(const std::string& folder);

// A loader on a thread has done one step; and how far they all are, from 0 to 1.
void AdvanceProgress();
float GetProgress();

// Waits for all loader threads; the caller must not hold the loader lock.
void JoinThreads();
} // namespace Documents
