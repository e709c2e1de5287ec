#pragma once

#include <string>
#include <vector>

class IData;

// Reads data documents, XML or binary. They are read at once, or on loader threads while the loading screen
// is shown.
namespace Documents {
// Makes the next Load of this path read the document on a new thread. The weight is the number of steps that
// the document's loaders will report with AdvanceProgress.
void AddThreaded(const std::string& path, int weight);

// The document's loaders can read or fill the parent object. With a parent, the document is always read at
// once.
bool Load(const std::string& path, IData* parent = nullptr, int flags = 0);
// Returns the paths of all "*.xml" and "*.xmlb" files in a folder and its subfolders, in the order in which
// to load them. Generated files, in folders named "made", come first, because handwritten documents refer to
// them. Otherwise the paths are sorted. Empty if the folder doesn't exist.
std::vector<std::string> ListFolder(const std::string& folder);
void LoadFolder(const std::string& folder);

// Loaders on a loader thread call AdvanceProgress after each step. GetProgress returns the progress of all
// loader threads, from 0 to 1.
void AdvanceProgress();
float GetProgress();

// Waits for all loader threads. The caller must not hold the loader lock.
void JoinThreads();
} // namespace Documents
